import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { getAccountNameByTradingType } from '@/core/l10n/specificTranslate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { isTradingTypeIsa } from '@/store/customer/customer';
import { useLogDepositStep } from '../logging/depositLogging';
import type { DepositMoveFundsSuccessParams } from './depositMoveFundsScreens';

export function DepositMoveFundsSuccessScreenContent({
  from,
  to,
  currency,
  amount,
  navigation,
}: ScreenProps<DepositMoveFundsSuccessParams>) {
  const t = useTranslate();
  const format = useCurrencyFormatter('monetary-precision', currency);
  useLogDepositStep('move-funds-success', { from, to, movedAmountCurrency: currency, movedAmount: amount });
  const moved = t('deposit.move-funds.success', {
    fromAccount: getAccountNameByTradingType(from),
    toAccount: getAccountNameByTradingType(to),
    currencyAmount: format(amount),
  });
  const hasLeftIsa = isTradingTypeIsa(from) && !isTradingTypeIsa(to);
  return (
    <CoreScrollView
      testID="deposit-move-funds-success"
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: { text: t('UIControls.done'), onPress: () => navigation?.close(), testID: 'done-button' } }}
    >
      <PresentationView
        ImageComponent={NewPositiveImage}
        title={t('payments.deposit.success.title')}
        subtitle={hasLeftIsa ? `${moved} ${t('isa.money-left')}` : moved}
      />
    </CoreScrollView>
  );
}
