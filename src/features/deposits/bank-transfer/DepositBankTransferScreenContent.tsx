import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { BankTransfer } from '@/features/payments/BankTransfer';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { useDepositAmount, useDepositCurrency } from '../paying/depositFlowStore';
import { useShowDepositWarning } from '../sippDepositWarning';
import { type BankTransferParams, depositBankTransferAddBankAccountScreen } from './moreDepositScreens';

export function DepositBankTransferScreenContent({ currency: chosenCurrency, isAmountOpen }: ScreenProps<BankTransferParams>) {
  const depositCurrency = useDepositCurrency();
  const amount = useDepositAmount();
  useShowDepositWarning('bank-transfer');
  const translate = useTranslate();
  const addAccount = depositBankTransferAddBankAccountScreen.useOpen();
  const currency = chosenCurrency ?? depositCurrency ?? getAccountCurrencyCode();
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 10 }}>
      {currency && <BankTransfer currency={currency} transferAmount={currency === depositCurrency && !isAmountOpen ? amount : undefined} />}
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
