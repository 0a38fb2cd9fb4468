import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type RecurringInterval, RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { type CalendarDate, isTomorrow } from '@/core/util/calendarDate';
import { useToday } from '@/core/util/timers';
import { useGetRecurringPaymentNextExecution } from './recurringPaymentEndpoints';

/** What is collected already, before it is changed. */
export type PresentPayment = RecurringInterval & { lastPaymentError?: string | null };

type Props = { recurringInterval?: RecurringInterval; presentPayment?: PresentPayment };

/** When a payment of that interval first falls, or next where there have been some. Nothing on a day whose payment has come already. */
export function RecurringFirstPayment({ recurringInterval, presentPayment }: Props) {
  const { text2 } = useColors();
  const translate = useTranslate();
  const format = useDateFormatter('1 Jan');
  const { data, isLoadingWithNoData } = useGetRecurringPaymentNextExecution(recurringInterval ? { body: recurringInterval } : null);
  const date = data?.nextExecutionDate;
  const present = useGetRecurringPaymentNextExecution(presentPayment ? { body: RecurringIntervalBaseSchema.parse(presentPayment) } : null);
  const presentDate = present.data?.nextExecutionDate;
  const today = useToday();
  // Where the service is, it may still be yesterday.
  const isDue = (day: CalendarDate) => day <= today;
  // What had failed is collected with the change.
  const isPaidToday = !presentPayment?.lastPaymentError && presentDate !== undefined && isDue(presentDate);
  const getText = () => {
    if (!date || (isPaidToday && isDue(date)) || present.isLoadingWithNoData) return '';
    const which = presentPayment ? 'next' : 'first';
    if (isDue(date)) return translate(`recurring.${which}-payment.today`);
    return isTomorrow(date)
      ? translate(`recurring.${which}-payment.tomorrow`)
      : translate(`recurring.${which}-payment.date`, { date: format(date) });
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
