import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { BankTransfer } from '@/features/payments/BankTransfer';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { useDepositAmount, useDepositCurrency } from '../depositFlowStore';

export function DepositBankTransferScreen({ currency: chosenCurrency }: ScreenProps<{ currency?: string }>) {
  const depositCurrency = useDepositCurrency();
  const amount = useDepositAmount();
  const currency = chosenCurrency ?? depositCurrency ?? getAccountCurrencyCode();
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 10 }}>
      {currency && <BankTransfer currency={currency} transferAmount={currency === depositCurrency ? amount : undefined} />}
    </CoreScrollView>
  );
}
