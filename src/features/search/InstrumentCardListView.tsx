/*
 * Draws a row of instrument cards, or what stands in for it. The list picks one of three in a
 * fixed order: a retry box, a skeleton while the first tickers load, or the cards with an optional
 * footer. The presets for one `size` give the retry box and the skeleton the same height, so the
 * place they take doesn't jump between the two.
 */
import type { ComponentType } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';
import {
  InstrumentCard,
  InstrumentCardListPresets,
  InstrumentCardPresets,
  type InstrumentCardSize,
  useInstrumentCardWidth,
} from './start-page/InstrumentCard';

/** As many as fit. */
export function InstrumentCardListSkeleton({
  size,
  ...margins
}: { size: InstrumentCardSize } & Pick<CoreViewProps, 'marginTop' | 'marginHorizontal'>) {
  const { width: containerWidth } = useContainerDimensions();
  const { height, borderRadius } = InstrumentCardPresets[size];
  // The number of bones is the container's width over this one, rounded up: 400 over 150 gives 3,
  // and the hidden overflow cuts off what sticks out.
  const width = useInstrumentCardWidth(size);
  return (
    <Skeleton.Row gap={InstrumentCardListPresets[size]} overflow="hidden" {...margins}>
      {range(0, Math.ceil(containerWidth / width)).map((index) => (
        <CoreView key={index} flexShrink={0}>
          <Skeleton.Bone width={width} height={height} borderRadius={borderRadius} />
        </CoreView>
      ))}
    </Skeleton.Row>
  );
}

type Props = {
  size: InstrumentCardSize;
  tickers: readonly string[];
  onInstrumentCardPress: (ticker: string, index: number) => unknown;
  isLoading?: boolean;
  shouldShowRetry?: boolean;
  retry?: () => void;
  paddingHorizontal?: number;
  /** After the last card. */
  ListFooterComponent?: ComponentType;
  testID?: string;
};

/** Instruments as cards in a row that scrolls sideways. */
export function InstrumentCardListView({
  size,
  tickers,
  onInstrumentCardPress,
  isLoading,
  shouldShowRetry,
  retry,
  paddingHorizontal = DefaultScrollViewPadding,
  ListFooterComponent,
  testID,
}: Props) {
  const { height } = InstrumentCardPresets[size];
  const Card = InstrumentCard[size];
  // Without a `retry` to call, this falls through to the other cases. A retry under way keeps the
  // box on display, as it is tested before the skeleton.
  if (shouldShowRetry && retry) return <Retry flex="unset" height={height} onRetry={retry} isLoading={isLoading} />;
  // Once there are tickers, a reload leaves the cards where they are. An empty list that isn't
  // loading gives an empty row with its footer.
  if (isLoading && tickers.length === 0) return <InstrumentCardListSkeleton size={size} marginHorizontal={paddingHorizontal} />;
  return (
    <CoreScrollView horizontal contentContainerStyle={{ paddingHorizontal, gap: InstrumentCardListPresets[size] }} testID={testID}>
      {tickers.map((ticker, index) => (
        <Card key={ticker} ticker={ticker} index={index} onPress={onInstrumentCardPress} />
      ))}
      {ListFooterComponent && <ListFooterComponent />}
    </CoreScrollView>
  );
}
