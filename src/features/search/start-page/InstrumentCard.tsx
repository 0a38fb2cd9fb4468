import { memo } from 'react';
import { CoreText, getLineHeight } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useFontScale, useIsTextLarge } from '@/core/ui/fontScale';
import { Skeleton } from '@/core/ui/Skeleton';
import { DeviationPercentText, DeviationPercentTextSkeleton } from '@/features/instruments/DeviationText';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { InstrumentDeviationPercentText } from '@/features/instruments/InstrumentDeviationPercentText';
import { useInstrument } from '@/features/instruments/instrumentsStore';

const shared = { borderRadius: 20, avatarSize: 40, paddingTop: 15, paddingHorizontal: 15 };
export const InstrumentCardPresets = {
  Large: { ...shared, height: 160, width: 140, paddingBottom: 13 },
  Nano: { ...shared, height: 110, width: 110, paddingBottom: 8 },
};
export type InstrumentCardSize = keyof typeof InstrumentCardPresets;

/** With room for as many letters as usual, however large they are: a card that kept its width would break names within a word. */
export function useInstrumentCardWidth(size: InstrumentCardSize): number {
  const { width, paddingHorizontal } = InstrumentCardPresets[size];
  return width + (width - 2 * paddingHorizontal) * Math.max(0, useFontScale() - 1);
}

/** Between the cards of a row. */
export const InstrumentCardListPresets: Record<InstrumentCardSize, number> = { Large: 10, Nano: 5 };

type Props = { ticker: string; index: number; onPress: (ticker: string, index: number) => unknown };

const createCard = (size: InstrumentCardSize) =>
  memo(function Card({ ticker, index, onPress }: Props) {
    const instrument = useInstrument(ticker);
    const isTextLarge = useIsTextLarge();
    const width = useInstrumentCardWidth(size);
    const { avatarSize, ...box } = InstrumentCardPresets[size];
    const isLarge = size === 'Large';
    return (
      <CoreView
        {...box}
        width={width}
        borderWidth={1}
        borderColor="stroke"
        backgroundColor="mainBackground"
        justifyContent="space-between"
        alignItems="flex-start"
        overflow="hidden"
        onPress={() => onPress(ticker, index)}
        testID={`instrument-card-item-${ticker}`}
      >
        {/* Large texts take its room. */}
        {!isTextLarge && <InstrumentAvatarWithMarketStatus ticker={ticker} size={avatarSize} />}
        <CoreView alignSelf="stretch">
          <CoreText.DescriptionRegular plain color="text1" lineHeight="compact" numberOfLines={isLarge ? 2 : 1}>
            {isLarge ? instrument?.fullName : instrument?.shortName}
          </CoreText.DescriptionRegular>
          <InstrumentDeviationPercentText
            instrument={instrument}
            DeviationPercentTextComponent={
              isLarge ? DeviationPercentText.DescriptionStrongCompact : DeviationPercentText.CaptionStrongCompact
            }
            SkeletonComponent={isLarge ? DeviationPercentTextSkeleton.DescriptionStrongCompact : NanoDeviationSkeleton}
          />
        </CoreView>
      </CoreView>
    );
  });

const NanoDeviationSkeleton = () => <Skeleton.Bone width={50} height={getLineHeight('Caption', 'compact') - 2} marginTop={2} />;

/** By the name of its size. */
export const InstrumentCard = { Large: createCard('Large'), Nano: createCard('Nano') };
