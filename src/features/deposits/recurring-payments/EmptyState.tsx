import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PaymentImage } from '@/core/ui/images/moneyImages';
import { getCalendarDateParts } from '@/core/util/calendarDate';
import { getPaymentDay, usePaymentDay } from '@/features/payments/paymentDay';
import { useStartDepositFlow } from '../startDepositFlow';

export function EmptyState() {
  const translate = useTranslate();
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" padding={20} gap={20} testID="recurring-payments-empty">
      <CoreView testID="recurring-empty-state-image">
        <PaymentImage />
      </CoreView>
      <CoreText.ContentLight textAlign="center">{translate('payments.deposit-schedule.empty')}</CoreText.ContentLight>
      <SetUpButton />
    </CoreView>
  );
}

export function SetUpButton() {
  const { start, isLoading } = useStartDepositFlow();
  // Known by the time of the press.
  usePaymentDay();
  const recurringInterval = { paymentPeriodicity: 'MONTH', executionDayOfMonth: getCalendarDateParts(getPaymentDay()).day } as const;
  return (
    <CoreButton.Secondary
      text={useTranslate()('payments.deposit-schedule.start')}
      loading={isLoading}
      onPress={() => start({ sourceUI: 'recurring-payments', recurringInterval })}
      alignSelf="center"
      testID="recurring-payments-start"
    />
  );
}
