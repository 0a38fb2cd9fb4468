/*
 * Lays out pie slices in a row that scrolls sideways, each with an avatar, a short name and its
 * share. The list hands every tile its position, and the tile picks its dot colour by it, so the
 * order of the data decides the colours. A press only reports the ticker; what happens then is up
 * to the caller.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import type { SocialPieSlice } from '@/core/schemas/socialPies';
import { usePieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { ColoredInstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';

type Props = {
  mode: 'pie-slices';
  data: readonly SocialPieSlice[];
  onTilePress: (ticker: string) => void;
  containerStyle?: StyleProp<ViewStyle>;
};

/** A small tile for each slice, in one row. */
export const HorizontalInstrumentMiniTileList = ({ data, onTilePress, containerStyle }: Props) => (
  <CoreScrollView
    horizontal
    horizontalScrollArrowsProps={{ small: true, gradient: true }}
    style={containerStyle}
    contentContainerStyle={{ gap: 15, alignItems: 'center' }}
  >
    {data.map((slice, index) => (
      <Tile key={slice.ticker} slice={slice} index={index} onPress={onTilePress} />
    ))}
  </CoreScrollView>
);

/**
 * A component of its own because it calls hooks for one slice. Called inside the list's map, their
 * number would change with the number of slices, which React forbids.
 */
function Tile({ slice: { ticker, share }, index, onPress }: { slice: SocialPieSlice; index: number; onPress: (ticker: string) => void }) {
  const format = usePercentFormatter('range-precision', 0, 2);
  // The ticker stands in for both names while no instrument is found, and also for a single name
  // that is undefined.
  const { shortName = ticker, fullName = ticker } = useInstrument(ticker) ?? {};
  return (
    <CoreRow
      gap={8}
      hitSlop={8}
      aria-label={`${fullName}, ${format(share)}`}
      onPress={() => onPress(ticker)}
      testID={`pie-slice-${ticker}`}
    >
      <ColoredInstrumentAvatar ticker={ticker} size={32} dotColor={usePieChartColor(index)} />
      <CoreView>
        <CoreText.Caption plain lineHeight="compact">
          {shortName}
        </CoreText.Caption>
        <CoreText.Caption plain monospacedDigits lineHeight="compact" color="text2">
          {format(share)}
        </CoreText.Caption>
      </CoreView>
    </CoreRow>
  );
}
