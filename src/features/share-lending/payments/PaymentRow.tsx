/*
 * Provides the two parts of a payment list that depend on the payment date: the month header above
 * a group and the row for a single day. Both run the date through readCalendarDate first and show
 * no date text if that yields nothing.
 */
import { useCallback } from 'react';
import { useAccountCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import type { GetSectionHeaderText } from '@/core/ui/components/useSections';
import { ListItem } from '@/core/ui/ListItem';
import { readCalendarDate } from '@/core/util/calendarDate';

type Payment = { paymentDate: string; interest: number };

/** "December 2026" */
export function useMonthHeader(): GetSectionHeaderText<Payment> {
  const { format } = useDateFormatter('custom', { month: 'long', year: 'numeric' });
  return useCallback(
    (previous, { paymentDate }) => {
      const date = readCalendarDate(paymentDate);
      // The first seven characters are year and month. After 2026-12-01 comes 2026-11-30:
      // "2026-11" differs from "2026-12", so a header is returned. Two December days give
      // undefined, and the first row, having no previous one, gets its header.
      return date && date.slice(0, 7) !== previous?.paymentDate.slice(0, 7) ? format(date) : undefined;
    },
    [format],
  );
}

type Props = { payment: Payment; isLast: boolean; onPress: () => void; testID: string };

/** What was paid for a day. */
export function PaymentRow({ payment: { paymentDate, interest }, isLast, onPress, testID }: Props) {
  const format = useAccountCurrencyFormatter('precision-2', 'exceptZero');
  const { format: formatDay } = useDateFormatter('custom', { weekday: 'long', day: 'numeric' });
  const date = readCalendarDate(paymentDate);
  return (
    <ListItem.RightArrow
      title={date ? formatDay(date) : ''}
      rightText={format(interest)}
      rightTextColor="positive"
      rightTextMonospacedDigits
      bottomSeparator={!isLast}
      onPress={onPress}
      style={{ minHeight: 60 }}
      testID={testID}
    />
  );
}
