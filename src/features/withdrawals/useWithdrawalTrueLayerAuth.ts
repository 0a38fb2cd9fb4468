import { useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { connectBank } from '@/features/payments/connectBank';
import { withdrawalConnectBankAccountFailedScreen, withdrawalConnectBankAccountSelectScreen } from './connectBankAccountScreens';
import { useWithdrawalNewBankAccount } from './useWithdrawalNewBankAccount';

const inPlace = { strategy: 'drill-or-abort', behaviour: 'replace' } as const;

/** Has the customer's bank let its accounts be seen, and connects the one that money goes to. */
export function useWithdrawalTrueLayerAuth(currency: string) {
  const [isLoading, setIsLoading] = useState(false);
  const { connectBankAccount } = useWithdrawalNewBankAccount(currency);
  const execute = useEventCallback(async (providerId: string) => {
    if (isLoading) return;
    setIsLoading(true);
    try {
      const outcome = await connectBank({ type: 'add-bank-account-for-withdrawal', providerId });
      if (outcome.state === 'refused') await withdrawalConnectBankAccountFailedScreen.open({ error: outcome.reason }, inPlace);
      if (outcome.state !== 'connected') return;
      const [only, ...others] = outcome.bankAccounts;
      if (others.length === 0) await connectBankAccount(only.id);
      else await withdrawalConnectBankAccountSelectScreen.open({ currency, bankAccounts: outcome.bankAccounts }, inPlace);
    } finally {
      setIsLoading(false);
    }
  });
  return { execute, isLoading };
}
