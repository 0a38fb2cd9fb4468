/*
 * Draws a chart page and lays a skeleton over it until something is on screen, or puts a retry
 * view in its place when the owner says so. The page reports 'loaded' and 'drawn' through
 * `onMessage`; the container notes these two and hands every event on to its owner. Whether the
 * skeleton may show is a state of its own, apart from loading, so a later reload leaves the old
 * chart in view.
 */
import { useEffect, useState } from 'react';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { usePrevious } from '@/core/util/hooks';
import { ChartHeaderHeight } from './chartDimensions';
import type { LightweightChartEvent } from './chartProtocol';
import { useLightweightChartContainerScrollProps } from './instrument-chart/useLightweightChartContainerScrollProps';
import { LightweightChart, type LightweightChartProps } from './LightweightChart';

/** From the start, and after each failure, until something has loaded. */
export function useShouldShowChartSkeletons(isLoading: boolean, showsRetry: boolean): boolean {
  const [isArmed, setIsArmed] = useState(true);
  const wasLoading = usePrevious(isLoading);
  // What disarms is the end of loading: it must go from true to false. Loading again later doesn't
  // arm it; only `showsRetry` does.
  useEffect(() => {
    if (showsRetry) setIsArmed(true);
    else if (wasLoading && !isLoading) setIsArmed(false);
  }, [isLoading, wasLoading, showsRetry]);
  return isArmed && !showsRetry;
}

type Props = LightweightChartProps & {
  height: number;
  isLoading: boolean;
  /** Whether there is anything to draw, once it has loaded. */
  hasPoints: boolean;
  showsRetry: boolean;
  onRetry: () => void;
  rightEdgeWidth?: number;
};

/** A chart with its placeholder and its failure. */
export function LightweightChartContainer({
  height,
  isLoading,
  hasPoints,
  showsRetry,
  onRetry,
  onMessage,
  rightEdgeWidth,
  ...chart
}: Props) {
  const [pageState, setPageState] = useState<'starting' | 'loaded' | 'drawn'>('starting');
  const scrollProps = useLightweightChartContainerScrollProps(rightEdgeWidth);
  // With points, 'starting' and 'loaded' both count as loading and only 'drawn' ends it, so no
  // blank page shows in between. Without points there is no drawing to wait for, and 'loaded' is
  // enough.
  const showsSkeleton = useShouldShowChartSkeletons(
    isLoading || pageState === 'starting' || (hasPoints && pageState !== 'drawn'),
    showsRetry,
  );
  const handleMessage = (event: LightweightChartEvent) => {
    if (event.type === 'loaded' || event.type === 'drawn') setPageState(event.type);
    onMessage(event);
  };
  if (showsRetry) return <Retry onRetry={onRetry} isLoading={isLoading} flex="unset" height={height} />;
  return (
    <CoreView height={height}>
      <LightweightChart {...scrollProps} {...chart} onMessage={handleMessage} />
      {showsSkeleton && (
        <Skeleton.Container style={fillParent} marginHorizontal={20} marginBottom={5} marginTop={ChartHeaderHeight + 20}>
          <Skeleton.Bone flex={1} borderRadius={20} />
        </Skeleton.Container>
      )}
    </CoreView>
  );
}
