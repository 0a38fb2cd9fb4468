import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { type CalendarDate, getToday, readCalendarDate } from '@/core/util/calendarDate';
import { useCustomerAccount } from '@/store/customer/customer';
import { DateRow } from '../filters/DateRow';

export type Period = { from: CalendarDate; to: CalendarDate };

/** The day on which the account was opened; before it there is nothing on paper. */
export function useFirstDay(): CalendarDate {
  const today = getToday();
  const first = readCalendarDate(useCustomerAccount()?.createdDate) ?? '2015-01-01';
  // Where the service is, it may be tomorrow already.
  return first < today ? first : today;
}

/** Its days are the customer's, and never lie after today. */
export function PeriodRows({ period: { from, to }, onChange }: { period: Period; onChange: (period: Period) => void }) {
  const t = useTranslate();
  const first = useFirstDay();
  return (
    <CoreView>
      <DateRow
        title={t('history.export.from')}
        date={from}
        minDate={first}
        maxDate={to}
        onDateSelected={(date) => onChange({ from: date, to })}
        bottomSeparator
        testID="period-from"
      />
      <DateRow
        title={t('history.export.to')}
        date={to}
        minDate={from}
        maxDate={getToday()}
        onDateSelected={(date) => onChange({ from, to: date })}
        testID="period-to"
      />
    </CoreView>
  );
}
