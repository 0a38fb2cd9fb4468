import type { ComponentType } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import type { FontWeight } from '@/core/ui/fonts';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';

type Props = {
  instrumentTicker: string;
  /** How much of it is bought or sold. */
  rightText: string;
  onPress?: CoreViewProps['onPress'];
  /** Beneath the name, which then has one line. */
  BottomLeftContent?: ComponentType;
  instrumentNameLineHeight?: number;
  instrumentNameWeight?: FontWeight;
};

/** What a pie's order does with one of its instruments. */
export function PieOrderItem({
  instrumentTicker: ticker,
  rightText,
  onPress,
  BottomLeftContent,
  instrumentNameLineHeight = 20,
  instrumentNameWeight = 350,
}: Props) {
  const instrument = useInstrument(ticker);
  const isTextLarge = useIsTextLarge();
  const value = (
    <CoreText.ContentTitle plain monospacedDigits numberOfLines={isTextLarge ? undefined : 1}>
      {rightText}
    </CoreText.ContentTitle>
  );
  return (
    <CoreRow gap={10} paddingVertical={10} paddingHorizontal={20} onPress={onPress} testID={`pie-order-item-${ticker}`}>
      <InstrumentAvatarWithMarketStatus ticker={ticker} size={50} />
      <CoreView flex={1}>
        <CoreText.DescriptionRegular
          plain
          numberOfLines={BottomLeftContent ? 1 : 2}
          lineHeight={instrumentNameLineHeight}
          weight={instrumentNameWeight}
        >
          {instrument?.fullName ?? ticker}
        </CoreText.DescriptionRegular>
        {BottomLeftContent && <BottomLeftContent />}
        {isTextLarge && value}
      </CoreView>
      {!isTextLarge && value}
    </CoreRow>
  );
}
