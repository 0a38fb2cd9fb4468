/*
 * Placeholder rows for a list that is still loading, with the same circle of 50 and gap of 15 as a
 * `NotificationTile`.
 */
import { Skeleton } from '@/core/ui/Skeleton';

/**
 * Each width is also its row's React key, so no two may be equal.
 */
const widths = ['90%', '70%', '85%', '60%', '80%', '75%'] as const;

export const NotificationsSkeleton = () => (
  <Skeleton.Container padding={20} gap={28} testID="notifications-skeleton">
    {widths.map((width) => (
      <Skeleton.Row key={width} gap={15}>
        <Skeleton.Skull diameter={50} />
        <Skeleton.Col flex={1} gap={9}>
          <Skeleton.Wurst width={width} height={14} />
          <Skeleton.Wurst width="55%" height={14} />
          <Skeleton.Wurst width={70} height={11} />
        </Skeleton.Col>
      </Skeleton.Row>
    ))}
  </Skeleton.Container>
);
