import { useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import type { DepositMethodChoice } from '@/features/payments/depositMethodChoice';
import { type InitialDepositOutcome, type PieDeposit, payInitialDeposit } from './payInitialDeposit';

/** `success` also stands for money that is on its way. Without an outcome, another payment was under way. */
export function useExecuteInitialPieDeposit() {
  const [loadingMethodId, setLoadingMethodId] = useState<string>();
  const execute = useEventCallback(
    async (deposit: PieDeposit, method: DepositMethodChoice): Promise<{ success: boolean; outcome?: InitialDepositOutcome }> => {
      let isOurs = false;
      const onPaying = (methodId: string) => {
        isOurs = true;
        setLoadingMethodId(methodId);
      };
      try {
        const outcome = await payInitialDeposit(deposit, method, { onPaying });
        return { success: outcome === 'paid' || outcome === 'pending', outcome };
      } finally {
        if (isOurs) setLoadingMethodId(undefined);
      }
    },
  );
  return { execute, loadingMethodId };
}
