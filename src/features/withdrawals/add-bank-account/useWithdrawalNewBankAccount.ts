/*
 * Runs the two ways of adding a payout account through one shared sequence: send, mark the
 * withdrawal methods as outdated, reload them, then navigate back. Both ways share one loading
 * flag, and the result is returned to the caller.
 */
import { useState } from 'react';
import { useScreenProps } from '@/core/layout/screenProps';
import { useEventCallback, useIsMounted } from '@/core/util/hooks';
import type { Result } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { awaitBriefly } from '@/core/util/time';
import { addBankAccount } from '@/features/payments/addBankAccount';
import { useGetWithdrawalMethods } from '@/features/payments/withdrawalMethods';
import { useConnectTrueLayerBankAccountForWithdrawal } from '../addBankAccountOptions';

/** Adds a payout account, and leads back to the withdrawal, where it can be chosen. */
export function useWithdrawalNewBankAccount(currency: string) {
  const { navigation } = useScreenProps();
  const [isLoading, setIsLoading] = useState(false);
  const isMounted = useIsMounted();
  // `onAdded` runs only after a success, before the navigation. The result can be undefined, in
  // which case no error is handled and the screen stays.
  const add = async (send: () => Promise<Result<unknown, { handle: () => void }> | undefined>, onAdded?: () => void) => {
    const session = getSessionStamp();
    setIsLoading(true);
    try {
      const result = await send();
      // If the session changed during the request, the methods, messages and navigation of the new
      // session are left alone. The `finally` block still ends the loading state.
      if (!isCurrentSession(session)) return result;
      // Without an answer it may be there all the same.
      useGetWithdrawalMethods.invalidate(() => true);
      if (!result?.ok) {
        result?.error.handle();
        return result;
      }
      // Gives the new account a chance to be in the list before the withdrawal shows again. The
      // outcome isn't looked at, so a failed reload doesn't hold the customer back.
      await awaitBriefly(useGetWithdrawalMethods.execute({ query: { currency } }));
      onAdded?.();
      navigation?.goBack('max');
      return result;
    } finally {
      setIsLoading(false);
    }
  };
  return {
    addBankAccount: useEventCallback((iban: string, swiftCode?: string, onAdded?: () => void) =>
      add(() => addBankAccount({ iban, swiftCode }, isMounted), onAdded),
    ),
    /** One that the customer's bank has let be seen. */
    connectBankAccount: useEventCallback((bankAccountId: string) =>
      add(() => useConnectTrueLayerBankAccountForWithdrawal.execute({ path: { bankAccountId } })),
    ),
    isLoading,
  };
}
