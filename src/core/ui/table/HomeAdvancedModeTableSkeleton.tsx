import { useContainerDimensions } from '@/core/layout/container';
import { Skeleton } from '../Skeleton';

/** A table of the advanced home that has never loaded. */
export const HomeAdvancedModeTableSkeleton = () => (
  <Skeleton.Container {...useContainerDimensions()} padding={10}>
    <Skeleton.Bone flex={1} width="100%" height="100%" />
  </Skeleton.Container>
);
