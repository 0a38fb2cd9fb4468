/*
 * Decides when the company figures take the place of their loading skeletons, and builds those
 * skeletons. The content reports through a callback once it is mounted; until then, and while the
 * summary or the first rows are loading, the gate stays shut. Shortly after that report it opens
 * for good, and later loading is left to the content itself.
 */
import { useCallback, useRef, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';
import { useDebouncedValue } from '@/core/util/hooks';
import { CompanyDetailsRowItemPresets } from './CompanyDetailsRowItem';
import { CompanyDetailsSummaryContent } from './CompanyDetailsSummaryContent';
import type { CompanyDetailsSummaryProps } from './companySummary';
import { CompanyDetailsBarChartPresets, CompanyDetailsSummaryContentPresets } from './companySummaryPresets';

/**
 * True up to the first render that has data, then false for the life of the component, even if the
 * data goes away again. A ref is enough, because the value is read in the same render that changes
 * it.
 */
function useIsMoreDataLoadingForFirstTime(hasMoreData: boolean): boolean {
  const isFirst = useRef(true);
  if (hasMoreData) isFirst.current = false;
  return isFirst.current;
}

/** Once it has been on display, it shows by itself what is still loading. */
export function CompanyDetailsSummaryContentWrapper(props: CompanyDetailsSummaryProps) {
  const [isReady, setIsReady] = useState(false);
  const onReadyForPresentation = useCallback(() => setIsReady(true), []);
  // Follows `isReady` after a delay, and `isReady` never returns to false. Within the delay
  // `isWaiting` alone decides; after it the content shows even if the first rows are still
  // loading.
  const hasBeenReady = useDebouncedValue(isReady, 500);
  const isFirstTime = useIsMoreDataLoadingForFirstTime(!!props.moreData);
  const isWaiting = !isReady || props.isLoading || !props.summary || (props.isMoreDataLoading && isFirstTime);
  // The content is created only with a summary, so `isReady` can't become true before one has
  // arrived.
  return (
    <CoreAnimations.FadeInOut
      flex={1}
      condition={hasBeenReady || !isWaiting}
      fadeOutDuration={0}
      FalseComponent={CompanyDetailsSummaryContentSkeletons}
    >
      {props.summary && <CompanyDetailsSummaryContent {...props} onReadyForPresentation={onReadyForPresentation} />}
    </CoreAnimations.FadeInOut>
  );
}

export function CompanyDetailsRowItemSkeleton({ isLast }: { isLast?: boolean }) {
  // Uses the threshold from the row's own presets, so the placeholder changes its shape at the
  // width given there.
  const isWide = useContainerDimensions().width >= CompanyDetailsRowItemPresets.horizontalLayoutMinWidth;
  return <Skeleton.Wurst height={isWide ? 20 : 44} marginTop={isWide ? 12 : 14} marginBottom={isLast ? 11 : 12} />;
}

export function CompanyDetailsBarChartItemSkeleton({ marginTop }: { marginTop?: number }) {
  const { Height, Gap, LegendItemHeight } = CompanyDetailsBarChartPresets;
  return (
    <CoreView marginTop={marginTop} gap={Gap}>
      <Skeleton.Bone height={Height} />
      <CoreView flexDirection="row" gap={15}>
        <Skeleton.Wurst width={80} height={LegendItemHeight} />
        <Skeleton.Wurst width={80} height={LegendItemHeight} />
      </CoreView>
    </CoreView>
  );
}

/** Above the rows. */
const HEAD_HEIGHT = 359;
/**
 * Serves only to estimate how many skeleton rows to draw; the placeholders set their own heights.
 */
const ROW_HEIGHT = 55;

export function CompanyDetailsSummaryContentSkeletons() {
  const { width, height } = useContainerDimensions();
  const { PeriodTagWidth, MarginBetweenPeriodTags, PeriodsVerticalPadding, SegmentTag } = CompanyDetailsSummaryContentPresets;
  // Rounded up so that a partly visible row is drawn too, with the excess cut off by the
  // container. A height of 800 gives 441 / 55, a little over 8, so 9 rows. At 359 or less the
  // result is 0 instead of a negative count.
  const rows = Math.max(0, Math.ceil((height - HEAD_HEIGHT) / ROW_HEIGHT));
  return (
    <Skeleton.Container flex={1} overflow="hidden" paddingHorizontal={20}>
      <Skeleton.Bone height={SegmentTag.Height} marginTop={SegmentTag.ContainerPaddingTop} />
      <CompanyDetailsBarChartItemSkeleton marginTop={SegmentTag.ContainerPaddingBottom} />
      <CoreView
        flexDirection="row"
        justifyContent="flex-end"
        overflow="hidden"
        gap={MarginBetweenPeriodTags}
        marginVertical={PeriodsVerticalPadding}
      >
        {range(0, Math.ceil(width / (PeriodTagWidth + MarginBetweenPeriodTags))).map((index) => (
          <CoreView key={index} flexShrink={0}>
            <Skeleton.Wurst width={PeriodTagWidth} height={40} />
          </CoreView>
        ))}
      </CoreView>
      {range(0, rows).map((index) => (
        <CompanyDetailsRowItemSkeleton key={index} isLast={index === rows - 1} />
      ))}
    </Skeleton.Container>
  );
}
