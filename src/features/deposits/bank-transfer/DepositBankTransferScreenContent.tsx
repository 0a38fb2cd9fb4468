import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { useDepositAmount, useDepositCurrency } from '../paying/depositFlowStore';
import { useShowDepositWarning } from '../sippDepositWarning';
import { DepositBankTransfer } from './DepositBankTransfer';
import { type BankTransferParams, depositBankTransferAddBankAccountScreen } from './moreDepositScreens';

export function DepositBankTransferScreenContent({ currency: chosenCurrency, isAmountOpen }: ScreenProps<BankTransferParams>) {
  const depositCurrency = useDepositCurrency();
  const depositAmount = useDepositAmount();
  const translate = useTranslate();
  const addAccount = depositBankTransferAddBankAccountScreen.useOpen();
  const currency = chosenCurrency ?? depositCurrency ?? getAccountCurrencyCode();
  const amount = currency === depositCurrency && !isAmountOpen ? depositAmount : undefined;
  useShowDepositWarning('bank-transfer', { currency, amount });
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 10 }}>
      {currency && <DepositBankTransfer currency={currency} amount={amount} />}
      <CoreButton.Outlined
        marginTop={20}
        marginHorizontal={20}
        text={translate('NewBankAccount.subtitle')}
        onPress={addAccount}
        testID="add-bank-account-button"
      />
    </CoreScrollView>
  );
}
