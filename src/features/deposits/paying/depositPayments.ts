import { formatMoney } from '@/core/l10n/formatMoney';
import { translate } from '@/core/l10n/translate';
import { type RecurringInterval, getIsSameInterval } from '@/core/schemas/recurringPayments';
import { readLastWord } from '@/features/payments/lastWord';
import { type PaymentResponse, getPaymentState, readPayment } from '@/features/payments/paymentResponses';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { findCashMovements } from '@/store/account/cashMovements';
import { createIntent } from '@/store/intents/createIntent';
import { forgetDepositAmount } from './depositFlowStore';

export type SentDeposit = {
  amount: number;
  currency: string;
  recurringInterval?: RecurringInterval;
  /** A card or bank that was used before. */ from?: string;
};

export function describeDeposit({ amount, currency, recurringInterval, from }: SentDeposit): string {
  const what = translate(recurringInterval ? 'Deposit.what.recurring' : 'Deposit.what', { amount: formatMoney(amount, currency) });
  return from ? translate('Deposit.what-from', { what, from }) : what;
}

const lastWords = { paid: 'done', refused: 'not-done', pending: undefined } as const;

/** Money that is paid into the account, once or from now on. */
export const depositPayments = createIntent<SentDeposit, PaymentResponse>({
  name: 'deposit',
  describe: describeDeposit,
  async findTraces(sent, { since }) {
    const found = await (sent.recurringInterval ? findRecurringPayments(sent.recurringInterval) : findDeposits(since));
    return found
      ?.filter(({ amount, currency }) => amount === sent.amount && currency === sent.currency)
      .map(({ id, says, at }) => ({ id: String(id), says, found: { resultCode: says === 'done' ? 'Authorised' : 'Pending' }, at }));
  },
  readAnswer: readPayment,
  readLastWord: async (id) => lastWords[getPaymentState(await readLastWord({ id, resultCode: 'Pending' }))],
  onTold: forgetDepositAmount,
  hasWaitingPage: true,
});

/** What else comes in, from another account of theirs for one, may be just as much. */
const findDeposits = async (since: number) => (await findCashMovements(since))?.filter(({ kind }) => kind === 'deposit');

async function findRecurringPayments(interval: RecurringInterval) {
  const payments = await useGetRecurringPayments.execute({}, { staleAfterMs: 0 });
  if (!payments.ok) return undefined;
  return payments.data.flatMap((payment) =>
    payment.paymentPeriodicity === interval.paymentPeriodicity
      ? { ...payment, says: getIsSameInterval(payment, interval) ? ('done' as const) : ('perhaps' as const), at: undefined }
      : [],
  );
}
