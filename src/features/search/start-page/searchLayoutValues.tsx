import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { Skeleton } from '@/core/ui/Skeleton';

/** Lower headers leave the content half of what they lack. */
export const useSearchSpacerHeight = (): number => Math.max(0, (60 - (useScreenHeaderHeight() - useContainerSafeAreaInsets().top)) / 2);

/** When something in a list of the search counts as seen. */
export const SearchListsViewabilityConfig = { minimumViewTime: 500, viewAreaCoveragePercentThreshold: 0, waitForInteraction: false };

export function SearchListsColumnSkeleton() {
  const { height } = useContainerDimensions();
  return (
    <Skeleton.Container paddingHorizontal={20} paddingTop={20}>
      <Skeleton.Bone height={height} />
    </Skeleton.Container>
  );
}
