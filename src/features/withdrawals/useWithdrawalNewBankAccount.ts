import { useState } from 'react';
import { useScreenProps } from '@/core/layout/screenProps';
import { useEventCallback } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { withTwoFactorAuthenticationHandling } from '@/features/authentication/twoFactorProcedure';
import { useAddBankAccount } from '@/features/payments/addBankAccountEndpoint';
import { useGetWithdrawalMethods } from '@/features/payments/withdrawalMethods';

/** Adds a payout account, and leads back to the withdrawal, where it can be chosen. */
export function useWithdrawalNewBankAccount(currency: string) {
  const { navigation } = useScreenProps();
  const [isLoading, setIsLoading] = useState(false);
  const addBankAccount = useEventCallback(async (iban: string, swiftCode?: string) => {
    const session = getSessionStamp();
    setIsLoading(true);
    try {
      const result = await withTwoFactorAuthenticationHandling(() => useAddBankAccount.execute({ body: { iban, swiftCode } }));
      if (!isCurrentSession(session)) return result;
      // Without an answer it may be there all the same.
      useGetWithdrawalMethods.invalidate(() => true);
      if (!result.ok) {
        result.error.handle();
        return result;
      }
      await useGetWithdrawalMethods.execute({ query: { currency } });
      navigation?.goBack('max');
      return result;
    } finally {
      setIsLoading(false);
    }
  });
  return { addBankAccount, isLoading };
}
