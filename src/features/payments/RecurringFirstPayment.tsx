import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { type CalendarDate, isTomorrow } from '@/core/util/calendarDate';
import { useDebouncedLoader } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { type NextPaymentParams, useNextPayment } from './useNextPayment';

type Props = NextPaymentParams & {
  /** Another deposit, made with it, is today's payment. */
  isTodayPaid?: boolean;
  /** Nothing is paid in after it. */
  lastDay?: CalendarDate;
};

/** When a payment of that interval first falls, or next where there have been some. Nothing on a day whose payment has come already. */
export function RecurringFirstPayment({ isTodayPaid = false, ...props }: Props) {
  const translate = useTranslate();
  const format = useDateFormatter('1 Jan');
  const lastDay = props.lastDay ?? props.presentPayment?.lastDay;
  const { date, isLoading, isDue, isWaiting, isMissed, hasComeToday } = useNextPayment(props);
  // What may take money at once can't be pressed before that is known.
  const isLate = useDebouncedLoader(isLoading, 3 * Time.SECOND);
  const getText = () => {
    if (isLate) return translate('recurring.unknown');
    if (isWaiting) return translate('recurring.waits');
    if (!date || ((hasComeToday || isTodayPaid) && isDue)) return '';
    const isLast = !!lastDay && date > lastDay;
    if (isLast && !isMissed) return translate('recurring.none-left');
    const which = isMissed ? 'missed' : props.presentPayment ? 'next' : 'first';
    if (isDue || isLast) return translate(`recurring.${which}-payment.today`);
    return isTomorrow(date) && which !== 'missed'
      ? translate(`recurring.${which}-payment.tomorrow`)
      : translate(`recurring.${which}-payment.date`, { date: format(date) });
  };
  return (
    <CoreView minHeight={18} justifyContent="center" alignItems="center" aria-live="polite">
      {isLoading && !isLate ? (
        <Skeleton.Bone width={140} height={12} />
      ) : (
        <CoreText.FinePrint color="text2" textAlign="center" lineHeight="compact" testID="recurring-first-payment">
          {getText()}
        </CoreText.FinePrint>
      )}
    </CoreView>
  );
}
