import type { ComponentType } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import type { Instrument } from '@/features/instruments/instrument';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieSize } from '@/features/pies/pieSizes';

export const SuggestedPiesForInstrumentCardDimensions = { width: 170, height: 150 };
/** How far the ring stands out of the card. */
export const RING_OVERLAP = 20;

type Props = {
  index: number;
  id: number;
  instrument: Instrument;
  /** In per cent, as is the instrument's share. A young pie has none yet. */
  avgAnnualReturn: number | undefined;
  /** Over which time. */
  returnText?: string;
  percentHoldings: number;
  slices: readonly { ticker: string; percent: number }[];
  title?: string;
  ImageComponent: ComponentType;
  onPress: () => void;
};

/** One pie: how much of the instrument is in it, and what it has returned. */
export function SuggestedPiesForInstrumentCard({
  index,
  instrument,
  avgAnnualReturn,
  returnText,
  percentHoldings,
  slices,
  title,
  ImageComponent,
  onPress,
}: Props) {
  const translate = useTranslate();
  const formatShare = usePercentFormatter('range-precision', 0, 1);
  const formatReturn = usePercentFormatter('const-precision', 1, 'exceptZero');
  return (
    <CoreView paddingTop={RING_OVERLAP}>
      <PressableCard
        {...SuggestedPiesForInstrumentCardDimensions}
        borderWidth={1}
        borderRadius={20}
        borderColor="stroke"
        onPress={onPress}
        testID={`suggested-pie-card-${index}`}
      >
        <CoreView flex={1} paddingHorizontal={15} paddingTop={30} paddingBottom={12}>
          <PressableCardTitle>
            <CoreText.ContentTitle plain numberOfLines={1} lineHeight="compact">
              {title}
            </CoreText.ContentTitle>
          </PressableCardTitle>
          <CoreText.Caption color="text2" numberOfLines={1} lineHeight="compact" marginTop={4}>
            {translate('instrument.related-pies.share', { share: formatShare(percentHoldings / 100), instrument: instrument.shortName })}
          </CoreText.Caption>
          <CoreView flex={1} />
          {avgAnnualReturn !== undefined && (
            <>
              <CoreText.Subheading
                plain
                monospacedDigits
                lineHeight="compact"
                color={getThemeColorNameForNumber(avgAnnualReturn, 1, 'text1')}
              >
                {formatReturn(avgAnnualReturn / 100)}
              </CoreText.Subheading>
              <CoreText.Caption color="text2" lineHeight="compact">
                {returnText}
              </CoreText.Caption>
            </>
          )}
        </CoreView>
      </PressableCard>
      <CoreView position="absolute" top={0} left={15} borderRadius={20} backgroundColor="mainBackground" pointerEvents="none" aria-hidden>
        <PieCompositionOverview
          slices={slices.map(({ ticker, percent }) => ({ ticker, expectedShare: percent, currentShare: 0 }))}
          size={PieSize.ExtraSmall}
          renderAllSlicesAsBalanced
        >
          <ImageComponent />
        </PieCompositionOverview>
      </CoreView>
    </CoreView>
  );
}
