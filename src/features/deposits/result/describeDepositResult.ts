import type { Translate } from '@/core/l10n/translate';
import { type PaymentState, getPaymentState } from '@/features/payments/paymentResponses';
import { getRefusalText, getRefusalTitle } from '@/features/payments/refusals';
import type { DepositResponse } from './depositResultStore';

/** What became of a deposit, and what it means for the customer. */
export function describeDepositResult(
  response: DepositResponse,
  amount: string,
  translate: Translate,
  /** In words, where it repeats: then the answer says what was agreed to, not what has arrived. */
  interval?: string,
): { state: PaymentState | 'unknown'; title: string; subtitle: string } {
  if (response.resultCode === 'NotDone') {
    return { state: 'refused', title: translate('Deposit.result.not-done'), subtitle: translate('payments.sent.not-done') };
  }
  const state = response.resultCode === 'Unknown' ? 'unknown' : getPaymentState(response);
  if (state === 'refused') {
    const reason = 'refusalReason' in response ? response.refusalReason : undefined;
    return { state, title: getRefusalTitle(reason, translate), subtitle: getRefusalText(reason, translate) };
  }
  if (interval) {
    return {
      state,
      title: translate(`Deposit.result.recurring.${state}`, { amount }),
      subtitle: translate(`Deposit.result.recurring.${state}.description`, { amount, interval }),
    };
  }
  return {
    state,
    title: translate(`Deposit.result.${state}`, { amount }),
    subtitle: translate(`Deposit.result.${state}.description`, { amount }),
  };
}
