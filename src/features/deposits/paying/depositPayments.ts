import { formatMoney } from '@/core/l10n/formatMoney';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import {
  type RecurringInterval,
  type RecurringPayment,
  type RecurringPaymentId,
  getIsSameInterval,
} from '@/core/schemas/recurringPayments';
import { readLastWord } from '@/features/payments/lastWord';
import { type PaymentResponse, getPaymentState, readPayment } from '@/features/payments/paymentResponses';
import { getLocalizedRecurringInterval } from '@/features/payments/recurringIntervals';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { explainUnpaid } from '@/features/payments/updateRecurringPayment';
import { findCashMovements } from '@/store/account/cashMovements';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { createIntent } from '@/store/intents/createIntent';
import type { Trace } from '@/store/intents/evidence';
import type { DepositRequest } from '../result/depositResultStore';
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

/** Of what repeats the answer says that it was agreed to. What became of the first payment, its record says. */
export type DepositAnswer = PaymentResponse & { recurringPaymentId?: RecurringPaymentId };

const lastWords = { paid: 'done', refused: 'not-done', pending: undefined } as const;

/** Money that is paid into the account, once or from now on. */
export const depositPayments = createIntent<SentDeposit, DepositAnswer>({
  name: 'deposit',
  describe: describeDeposit,
  findTraces: async ({ amount, currency, recurringInterval }, { since }) =>
    (await (recurringInterval ? findRecurringPayments(recurringInterval) : findDeposits(since)))?.flatMap(({ trace, ...found }) => {
      if (found.currency === currency) return found.amount === amount ? trace : [];
      // An account that holds its own currency alone books what came in another one as that: nobody knows as how much.
      return !recurringInterval && found.currency === getAccountCurrencyCode() ? { ...trace, says: 'perhaps' } : [];
    }),
  readAnswer: readPayment,
  isOnlyBegun: ({ recurringInterval }) => recurringInterval !== undefined,
  readLastWord: async (id) => lastWords[getPaymentState(await readLastWord({ id, resultCode: 'Pending' }))],
  onTold: forgetDepositAmount,
  hasWaitingPage: true,
});

type Candidate = { amount?: number; currency?: string; trace: Trace<DepositAnswer> };

/** What else comes in, from another account of theirs for one, may be just as much. */
async function findDeposits(since: number): Promise<Candidate[] | undefined> {
  const movements = await findCashMovements(since);
  return movements?.flatMap(({ kind, amount, currency, id, says, at }) =>
    kind === 'deposit'
      ? { amount, currency, trace: { id, says, at, found: { resultCode: says === 'done' ? 'Authorised' : 'Pending' } } }
      : [],
  );
}

async function findRecurringPayments(interval: RecurringInterval): Promise<Candidate[] | undefined> {
  const payments = await useGetRecurringPayments.execute({}, { staleAfterMs: 0 });
  if (!payments.ok) return undefined;
  return payments.data.flatMap((payment) => {
    const { id, amount, currency, paymentPeriodicity } = payment;
    if (paymentPeriodicity !== interval.paymentPeriodicity) return [];
    const found = { resultCode: 'Authorised', recurringPaymentId: id } as const;
    return {
      amount,
      currency,
      trace: { id: String(id), says: getIsSameInterval(payment, interval) ? 'done' : 'perhaps', found, reason: explainRecord(payment) },
    };
  });
}

/** For who has left. */
export const explainRecord = (payment: RecurringPayment): string =>
  explainUnpaid(payment) ??
  translate('Deposit.result.recurring.paid.description', {
    interval: getLocalizedRecurringInterval(payment, getCurrentTranslationLanguageCode(), translate),
  });

/** Adds the record of what repeats, once it is agreed to and can be read. */
export async function findRecord(
  answer: PaymentResponse,
  { recurringInterval, paymentMethodType }: Pick<DepositRequest, 'recurringInterval' | 'paymentMethodType'>,
): Promise<DepositAnswer> {
  if (!recurringInterval || getPaymentState(answer) !== 'paid') return answer;
  // A bank may take long, and others may have been agreed to meanwhile.
  return { ...answer, ...(await depositPayments.findProof(paymentMethodType === 'INSTANT_BANKING' ? answer.id : undefined)) };
}
