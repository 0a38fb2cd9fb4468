/*
 * Holds the contents of the three screens for connecting a bank account to withdraw to: choosing a
 * bank, choosing one of its accounts, and the failure. Each hands the customer's choice to a hook
 * or to the navigation and keeps no state of its own.
 */
import type { ScreenProps } from '@/core/layout/screenProps';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { BankNotConnected } from '@/features/payments/BankNotConnected';
import { PaymentsTrueLayerProviderSelection } from '@/features/payments/PaymentsTrueLayerProviderSelection';
import { SelectBankAccount } from '@/features/payments/SelectBankAccount';
import { useWithdrawalNewBankAccount } from '../add-bank-account/useWithdrawalNewBankAccount';
import { useWithdrawalTrueLayerAuth } from './useWithdrawalTrueLayerAuth';

export function ConnectBankAccountAuthScreenContent({ currency }: ScreenProps<{ currency: string }>) {
  const { execute, isLoading } = useWithdrawalTrueLayerAuth(currency);
  return <PaymentsTrueLayerProviderSelection isLoading={isLoading} onConnect={({ id }) => execute(id)} />;
}

export function ConnectBankAccountSelectScreenContent({
  currency,
  bankAccounts,
}: ScreenProps<{ currency: string; bankAccounts: readonly SavedDepositMethod[] }>) {
  // The same step that useWithdrawalTrueLayerAuth takes by itself where the bank gives a single
  // account.
  const { connectBankAccount, isLoading } = useWithdrawalNewBankAccount(currency);
  return <SelectBankAccount accounts={bankAccounts} isLoading={isLoading} onSelect={({ id }) => connectBankAccount(id)} />;
}

/**
 * Without a navigation the back press does nothing.
 */
export const ConnectBankAccountFailedScreenContent = ({ error, navigation }: ScreenProps<{ error: string }>) => (
  <BankNotConnected purpose="withdrawal" reason={error} onBack={() => navigation?.goBack('max')} />
);
