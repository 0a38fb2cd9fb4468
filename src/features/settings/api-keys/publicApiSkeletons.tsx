import { CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { PublicApiBorderedView } from './PublicApiBorderedView';

/** In place of a copy field. */
export const InputFieldSkeleton = () => (
  <CoreView gap={5}>
    <Skeleton.Bone width={80} height={14} />
    <Skeleton.Bone height={44} />
  </CoreView>
);

export function PublicApiTokenTableSkeleton({ rows, isCompact = false }: { rows: number; isCompact?: boolean }) {
  const bars = Array.from({ length: rows }, (_, row) => (
    <CoreView key={row} height={isCompact ? 44 : 56} justifyContent="center" paddingHorizontal={20}>
      {(row > 0 || !isCompact) && <HorizontalSeparator position="absolute" top={0} left={20} right={0} />}
      <Skeleton.Bone width="60%" height={isCompact ? 14 : 20} />
    </CoreView>
  ));
  return isCompact ? <PublicApiBorderedView>{bars}</PublicApiBorderedView> : bars;
}
