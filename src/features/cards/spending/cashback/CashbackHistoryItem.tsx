import { memo } from 'react';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { MerchantCategoryAvatar } from '@/core/ui/components/MerchantCategoryAvatar';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { ValueText } from '@/core/ui/ValueText';
import { readMoment } from '@/core/util/calendarDate';
import type { CardsCashback } from '../../cardSchemas';

type Props = { cashback: CardsCashback; selected?: boolean; onPress?: (id: number) => void };

export const CashbackHistoryItem = memo(function CashbackHistoryItem({ cashback, selected = false, onPress }: Props) {
  const format = useCurrencyFormatter('precision-2', cashback.currencyCode, 'always');
  const formatDate = useDateFormatter('1 January 1970');
  return (
    <CoreRow
      gap={12}
      minHeight={70}
      marginHorizontal={-12}
      paddingHorizontal={12}
      borderRadius={15}
      backgroundColor={selected ? 'highlightBrand' : 'mainBackground'}
      hoverPressBaseColor={selected ? undefined : 'hover'}
      onPress={onPress && (() => onPress(cashback.id))}
      testID={`cashback-item-${cashback.id}`}
    >
      <MerchantCategoryAvatar category="CASH" size={50} />
      <CoreText.ContentLight flex={1} numberOfLines={1} lineHeight={25}>
        {formatDate(readMoment(cashback.timeCreated) ?? NaN)}
      </CoreText.ContentLight>
      <ValueText Text={CoreText.ContentTitle} color="positive" lineHeight={25} monospacedDigits>
        {format(cashback.amount)}
      </ValueText>
    </CoreRow>
  );
});

export const CashbackHistoryItemSkeleton = () => (
  <CoreRow gap={12} minHeight={70}>
    <Skeleton.Bone width={50} height={50} borderRadius={16} />
    <CoreView flex={1}>
      <Skeleton.Bone width={120} height={25} />
    </CoreView>
    <Skeleton.Bone width={60} height={25} />
  </CoreRow>
);
