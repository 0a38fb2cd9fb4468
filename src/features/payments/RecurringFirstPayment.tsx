import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { isToday, isTomorrow } from '@/core/util/calendarDate';
import { useGetRecurringPaymentNextExecution } from './recurringPaymentEndpoints';

/** When a payment of that interval first falls. */
export function RecurringFirstPayment({ recurringInterval }: { recurringInterval?: RecurringInterval }) {
  const { text2 } = useColors();
  const translate = useTranslate();
  const format = useDateFormatter('1 Jan');
  const { data, isLoadingWithNoData } = useGetRecurringPaymentNextExecution(recurringInterval ? { body: recurringInterval } : null);
  const date = data?.nextExecutionDate;
  const getText = () => {
    if (!date) return '';
    if (isToday(date)) return translate('recurring.first-payment.today');
    return isTomorrow(date)
      ? translate('recurring.first-payment.tomorrow')
      : translate('recurring.first-payment.date', { date: format(date) });
  };
  return (
    <CoreView minHeight={18} justifyContent="center" alignItems="center" aria-live="polite">
      {isLoadingWithNoData ? (
        <Skeleton.Bone width={140} height={12} />
      ) : (
        <CoreText.FinePrint color={text2} textAlign="center" lineHeight="compact" testID="recurring-first-payment">
          {getText()}
        </CoreText.FinePrint>
      )}
    </CoreView>
  );
}
