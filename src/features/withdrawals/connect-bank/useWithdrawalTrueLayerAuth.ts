import { useBusy, useIsMounted } from '@/core/util/hooks';
import { connectBank } from '@/features/payments/connectBank';
import { useWithdrawalNewBankAccount } from '../add-bank-account/useWithdrawalNewBankAccount';
import { withdrawalConnectBankAccountFailedScreen, withdrawalConnectBankAccountSelectScreen } from './connectBankAccountScreens';

/** Has the customer's bank let its accounts be seen, and connects the one that money goes to. */
export function useWithdrawalTrueLayerAuth(currency: string) {
  const isMounted = useIsMounted();
  const { connectBankAccount } = useWithdrawalNewBankAccount(currency);
  const [isLoading, execute] = useBusy(async (providerId: string) => {
    const outcome = await connectBank({ type: 'add-bank-account-for-withdrawal', providerId });
    // In place of the list of banks, but not of an amount that the customer has gone back to.
    const inPlace = { strategy: 'drill-or-abort', behaviour: isMounted() ? 'replace' : 'push' } as const;
    if (outcome.state === 'refused') await withdrawalConnectBankAccountFailedScreen.open({ error: outcome.reason }, inPlace);
    if (outcome.state !== 'connected') return;
    const { bankAccounts, only } = outcome;
    if (only) await connectBankAccount(only.id);
    else await withdrawalConnectBankAccountSelectScreen.open({ currency, bankAccounts }, inPlace);
  });
  return { execute, isLoading };
}
