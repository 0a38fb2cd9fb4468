import { useRef, useState } from 'react';
import { useEventCallback, useIsMounted } from '@/core/util/hooks';
import { type DepositMethodChoice, getDepositMethodId } from '@/features/payments/depositMethodChoice';
import { type InitialDepositOutcome, type PieDeposit, payInitialDeposit } from './payInitialDeposit';

/** `success` also stands for money that is on its way. Another press meanwhile does nothing, and has no outcome. */
export function useExecuteInitialPieDeposit(onLateOutcome: (outcome: InitialDepositOutcome) => void) {
  const [loadingMethodId, setLoadingMethodId] = useState<string>();
  const isPaying = useRef(false);
  const isHere = useIsMounted();
  const execute = useEventCallback(
    async (deposit: PieDeposit, method: DepositMethodChoice): Promise<{ success: boolean; outcome?: InitialDepositOutcome }> => {
      if (isPaying.current) return { success: false };
      isPaying.current = true;
      setLoadingMethodId(getDepositMethodId(method));
      try {
        const outcome = await payInitialDeposit(deposit, method, { isHere, onLateOutcome });
        return { success: outcome === 'paid' || outcome === 'pending', outcome };
      } finally {
        isPaying.current = false;
        setLoadingMethodId(undefined);
      }
    },
  );
  return { execute, loadingMethodId };
}
