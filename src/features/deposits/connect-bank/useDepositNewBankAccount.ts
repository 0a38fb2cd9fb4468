import { useState } from 'react';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { useEventCallback, useIsMounted } from '@/core/util/hooks';
import type { Result } from '@/core/util/result';
import { addBankAccount } from '@/features/payments/addBankAccount';
import { addSavedDepositMethod, useConnectTrueLayerBankAccountForDeposit } from '@/features/payments/depositEndpoints';

/** Adds a bank account that deposits come from. */
export function useDepositNewBankAccount() {
  const [running, setRunning] = useState(0);
  const isMounted = useIsMounted();
  const run = async <Sent extends Result<unknown, { handle: () => void }> | undefined>(send: () => Promise<Sent>): Promise<Sent> => {
    setRunning((count) => count + 1);
    const result = await send();
    setRunning((count) => count - 1);
    if (result?.ok === false) result.error.handle();
    return result;
  };
  return {
    addBankAccount: useEventCallback((iban: string, swiftCode?: string) => run(() => addBankAccount({ iban, swiftCode }, isMounted))),
    /** One that the customer's bank has let be seen. */
    connectBankAccount: useEventCallback(async (bankAccount: SavedDepositMethod) => {
      const result = await run(() => useConnectTrueLayerBankAccountForDeposit.execute({ path: { bankAccountId: bankAccount.id } }));
      if (result.ok) addSavedDepositMethod(bankAccount);
      return result;
    }),
    isLoading: running > 0,
  };
}
