import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';

export const TransactionHistoryItemSkeleton = () => (
  <CoreRow gap={12} minHeight={70}>
    <Skeleton.Bone width={50} height={50} borderRadius={16} />
    <CoreView flex={1}>
      <Skeleton.Bone width={120} height={25} marginBottom={5} />
      <Skeleton.Bone width={80} height={20} />
    </CoreView>
    <CoreView>
      <Skeleton.Bone width={80} height={25} />
      <CoreView height={20} />
    </CoreView>
  </CoreRow>
);

/** Stands for payments that are on their way. */
export const TransactionsSectionSkeleton = ({ numberOfTransactions, withTitle }: { numberOfTransactions: number; withTitle?: boolean }) => (
  <CoreView>
    {withTitle && <Skeleton.Bone width={100} height={30} marginVertical={10} />}
    {Array.from({ length: numberOfTransactions }, (_, index) => (
      <TransactionHistoryItemSkeleton key={index} />
    ))}
  </CoreView>
);

/** The same for a screen of them. */
export const TransactionsSkeleton = () => (
  <CoreView paddingHorizontal={DefaultScrollViewPadding}>
    <TransactionsSectionSkeleton numberOfTransactions={8} withTitle />
  </CoreView>
);
