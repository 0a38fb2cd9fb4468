import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { PaymentImage } from '@/core/ui/images/moneyImages';
import { useStartDepositFlow } from '../startDepositFlow';

export function EmptyState() {
  const translate = useTranslate();
  const { start, isLoading } = useStartDepositFlow();
  return (
    <CoreView flex={1} alignItems="center" justifyContent="center" padding={20} gap={20} testID="recurring-payments-empty">
      <CoreView testID="recurring-empty-state-image">
        <PaymentImage />
      </CoreView>
      <CoreText.ContentLight textAlign="center">{translate('payments.deposit-schedule.empty')}</CoreText.ContentLight>
      <CoreButton.Secondary
        text={translate('payments.deposit-schedule.start')}
        loading={isLoading}
        onPress={() => start({ sourceUI: 'recurring-payments' })}
        testID="recurring-payments-start"
      />
    </CoreView>
  );
}
