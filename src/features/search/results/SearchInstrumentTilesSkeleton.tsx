/*
 * Fills the height of the container with placeholder tiles, each with a circle and a bar above a
 * second, shorter bar.
 */
import { useContainerDimensions } from '@/core/layout/container';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { range } from '@/core/util/collections';

/**
 * Sets both the height of a placeholder and their number: 816 of container height gives 816 / 102
 * = 8.
 */
const HEIGHT = 102;

export function SearchInstrumentTilesSkeleton() {
  const { height } = useContainerDimensions();
  return range(0, height / HEIGHT).map((index) => (
    <Skeleton.Col key={index} height={HEIGHT} paddingHorizontal={DefaultScrollViewPadding} gap={10}>
      <Skeleton.Row gap={20}>
        <Skeleton.Skull diameter={32} />
        <Skeleton.Wurst width="55%" height={18} />
      </Skeleton.Row>
      <Skeleton.Wurst width="40%" height={14} />
    </Skeleton.Col>
  ));
}
