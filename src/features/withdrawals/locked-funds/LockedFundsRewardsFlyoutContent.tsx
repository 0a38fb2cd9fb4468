/*
 * Shows each sum of locked cash beside the time until which it is locked, under a general
 * explanation. The locks are part of the same withdrawal total that the breakdown reads.
 */
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { readMoment } from '@/core/util/calendarDate';
import { useGetWithdrawalTotalCash } from '../withdrawalEndpoints';

export function LockedFundsRewardsFlyoutContent({ currency }: { currency: string }) {
  const t = useTranslate();
  const { data: total } = useGetWithdrawalTotalCash({ query: { currency } });
  const format = useCurrencyFormatter('precision-2', currency);
  const formatTime = useDateFormatter('1 Jan 1970, 00:00');
  // Without a total, or without locked cash, the list is empty and only the explanation shows. Two
  // locks may end at the same time, so the row's key has the index as well. Of three rows, the
  // first has a line above it, and the first two have one below.
  const locks = total?.lockedCash?.locks ?? [];
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <CoreText.ContentLight textAlign="center" marginVertical={10}>
        {t('LockedFunds.description')}
      </CoreText.ContentLight>
      {locks.map(({ amount, lockedUntil }, index) => (
        <KeyValueItem.Horizontal
          key={`${lockedUntil} ${index}`}
          keyVariant="light"
          keyText={format(amount)}
          valueText={formatTime(readMoment(lockedUntil) ?? 0)}
          valueColor="text2"
          topSeparator={index === 0}
          bottomSeparator={index < locks.length - 1}
        />
      ))}
    </CoreView>
  );
}
