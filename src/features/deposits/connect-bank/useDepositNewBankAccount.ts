import { useState } from 'react';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import { useEventCallback } from '@/core/util/hooks';
import type { Result } from '@/core/util/result';
import { useAddBankAccount } from '@/features/payments/addBankAccountEndpoint';
import {
  addSavedDepositMethod,
  useConnectTrueLayerBankAccountForDeposit,
  useGetSavedDepositMethods,
} from '@/features/payments/depositEndpoints';
import { withSecondFactor } from '@/features/payments/secondFactor';

/** Adds a bank account that deposits come from. */
export function useDepositNewBankAccount() {
  const [running, setRunning] = useState(0);
  const run = async <Data, Failure extends { handle: () => void }>(
    send: () => Promise<Result<Data, Failure>>,
  ): Promise<Result<Data, Failure>> => {
    setRunning((count) => count + 1);
    const result = await send();
    setRunning((count) => count - 1);
    if (!result.ok) result.error.handle();
    return result;
  };
  return {
    addBankAccount: useEventCallback(async (iban: string, swiftCode?: string) => {
      const result = await run(() => withSecondFactor(() => useAddBankAccount.execute({ body: { iban, swiftCode } })));
      if (result.ok) {
        useGetSavedDepositMethods.updateData({ path: { category: 'deposit' } }, (methods) => [
          result.data,
          ...methods.filter(({ id }) => id !== result.data.id),
        ]);
      }
      return result;
    }),
    /** One that the customer's bank has let be seen. */
    connectBankAccount: useEventCallback(async (bankAccount: SavedDepositMethod) => {
      const result = await run(() => useConnectTrueLayerBankAccountForDeposit.execute({ path: { bankAccountId: bankAccount.id } }));
      if (result.ok) addSavedDepositMethod(bankAccount);
      return result;
    }),
    isLoading: running > 0,
  };
}
