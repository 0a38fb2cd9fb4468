import { appArch } from '@/core/util/appArch';
import { type DepositStart, depositArch } from '../depositArch';
import { type DepositResponse, getRecord, useDepositResultStore } from '../result/depositResultStore';
import { type DepositFlowState, initDepositFlow } from './depositFlowStore';

/** The deposit on display, or that was last. */
let current: { response?: DepositResponse } | undefined;

/** Gives what ends it, which is called once, however it ended. Of one that never opened nobody hears. */
export function beginDeposit(config: DepositStart, state: DepositFlowState): (how?: { hasOpened: boolean }) => void {
  const result = useDepositResultStore.getState();
  // An earlier one may still be closing.
  if (current) current.response = result.response;
  const deposit: typeof current = {};
  current = deposit;
  result.reset();
  const endFlow = initDepositFlow(state);
  return ({ hasOpened } = { hasOpened: true }) => {
    endFlow();
    if (!hasOpened) return;
    if (current === deposit) {
      current = undefined;
      deposit.response = useDepositResultStore.getState().response;
    }
    const { response } = deposit;
    const failed = [undefined, 'NotDone', 'Refused', 'Error'];
    const mayBePaid = !failed.includes(response?.resultCode) && !getRecord(response)?.lastPaymentError;
    const isSuccess = mayBePaid && response?.resultCode === 'Authorised';
    depositArch.emit('depositClosed', { config, isSuccess, mayBePaid });
    appArch.emit('onDepositFundsFlowClosed', { paymentResponse: isSuccess ? response : undefined });
  };
}
