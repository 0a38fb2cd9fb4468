/*
 * Tells whether the customer can pay in, as a hook for components and as a promise for other code.
 * Both accept a customer who is ready to trade or whose current step is DEPOSIT.
 */
import {
  getCustomerIsReadyToTradeWithActivationStatusCheck,
  useCustomerIsReadyToTradeWithActivationStatusCheck,
} from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { useGetCurrentAccountProgressStep } from '@/store/onboarding/useAccountProgress';

/** The first deposit is what makes an account ready. */
export function useGetCanDeposit(): boolean {
  const isReady = useCustomerIsReadyToTradeWithActivationStatusCheck();
  const { data: step } = useGetCurrentAccountProgressStep();
  return isReady || step?.name === 'DEPOSIT';
}

export async function getCanDeposit(): Promise<boolean> {
  const step = await accountProgress.getCurrentStep();
  // A step that couldn't be fetched counts as no, unless the customer is ready.
  return getCustomerIsReadyToTradeWithActivationStatusCheck() || (step.ok && step.data?.name === 'DEPOSIT');
}
