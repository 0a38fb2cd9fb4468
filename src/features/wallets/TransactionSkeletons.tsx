import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';

export const TransactionHistoryItemSkeleton = () => (
  <CoreView flexDirection="row" alignItems="center" gap={12} minHeight={70}>
    <Skeleton.Bone width={50} height={50} borderRadius={16} />
    <CoreView flex={1}>
      <Skeleton.Bone width={120} height={25} marginBottom={5} />
      <Skeleton.Bone width={80} height={20} />
    </CoreView>
    <CoreView>
      <Skeleton.Bone width={80} height={25} />
      <CoreView height={20} />
    </CoreView>
  </CoreView>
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
