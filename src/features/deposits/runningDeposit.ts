import { appArch } from '@/core/util/appArch';
import { type DepositStart, depositArch } from './depositArch';
import { type DepositFlowState, initDepositFlow, resetDepositFlow } from './depositFlowStore';
import { useDepositResultStore } from './depositResultStore';

/** The deposit on display, or that was last. */
let current: DepositStart | undefined;

/** Gives what ends it, which is called once, however it ended. */
export function beginDeposit(config: DepositStart, state: DepositFlowState): () => void {
  current = config;
  useDepositResultStore.getState().reset();
  initDepositFlow(state);
  return () => {
    if (current === config) {
      current = undefined;
      resetDepositFlow();
    }
    const { response } = useDepositResultStore.getState();
    const paymentResponse = response?.resultCode === 'Unknown' ? undefined : response;
    depositArch.emit('depositClosed', { config, isSuccess: response?.resultCode === 'Authorised' });
    appArch.emit('onDepositFundsFlowClosed', { paymentResponse });
  };
}
