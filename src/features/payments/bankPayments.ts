import type { RecurringInterval, RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { forgetBankPayment, forgetBankVisit, rememberBankVisit } from './bankVisit';
import { handlePaymentsRedirectAction } from './instant-banking/handlePaymentsRedirectAction';
import { isTrueLayerPaymentCallbackUrl } from './instant-banking/trueLayerReturn';
import { readLastWord } from './lastWord';
import type { PaymentResponse } from './paymentResponses';
import { type BankSteps, type PaymentOutcome, type PaymentPress, runPayment } from './runPayment';
import {
  type TrueLayerMandateStatus,
  useGetTrueLayerInitInfo,
  useGetTrueLayerMandateInfo,
  useTrueLayerSubmit,
  useTrueLayerSubmitRecurring,
  useUpdateRecurringPaymentWithTrueLayer,
} from './trueLayerEndpoints';

type Bank = { id: string; providerLogoUrl?: string | null };
type Terms = { amount: number; currency: string; recurringInterval?: RecurringInterval };

const results: Record<TrueLayerMandateStatus, PaymentResponse['resultCode']> = {
  INITIATED: 'Pending',
  AUTHORIZED: 'Authorised',
  FAILED: 'Refused',
  REVOKED: 'Refused',
  REMITTER_CHANGED: 'Refused',
};

/** Whether the bank lets be collected what was asked of it. Without an answer all is as it was. */
async function readMandate(payment: PaymentResponse): Promise<PaymentResponse> {
  const mandate = await useGetTrueLayerMandateInfo.execute({ path: { mandateId: payment.id ?? '' } }, { staleAfterMs: 0 });
  return mandate.ok ? ({ ...payment, resultCode: results[mandate.data.status] } as PaymentResponse) : payment;
}

/** What the service knows of a payment that the customer's bank was asked for. */
export const readBankPayment = (payment: PaymentResponse, { recurringInterval }: Pick<Terms, 'recurringInterval'>) =>
  recurringInterval ? readMandate(payment) : readLastWord(payment);

/** Pays from an account that the customer has connected; with an interval, lets it be collected from there from then on. */
export function payFromBank(bank: Bank, terms: Terms, press: PaymentPress): Promise<PaymentOutcome> {
  const { amount, currency, recurringInterval } = terms;
  const body = { amount, currency, bankAccountId: bank.id };
  const steps = {
    order: () =>
      recurringInterval
        ? mapMandate(useTrueLayerSubmitRecurring.execute({ body: { ...body, ...recurringInterval } }))
        : useTrueLayerSubmit.execute({ body }),
    onDidLeave: (id: string) => rememberBankVisit({ purpose: 'payment', id, methodId: bank.id, ...terms }),
  };
  return payAtBank(bank, terms, steps, press);
}

/** The bank agreed to other terms: it is asked again before anything changes. */
export const changeRecurringPaymentAtBank = (
  recurringPaymentId: RecurringPaymentId,
  bank: Bank,
  { amount, currency, recurringInterval }: Required<Terms>,
  press: PaymentPress,
): Promise<PaymentOutcome> =>
  payAtBank(
    bank,
    { amount, currency, recurringInterval },
    {
      order: () =>
        mapMandate(
          useUpdateRecurringPaymentWithTrueLayer.execute({
            path: { id: recurringPaymentId },
            body: { amount, currency, bankAccountId: bank.id, ...recurringInterval },
          }),
        ),
      onDidLeave: (id) =>
        rememberBankVisit({ purpose: 'payment', id, methodId: bank.id, recurringPaymentId, amount, currency, recurringInterval }),
    },
    press,
  );

type MandateAnswer = ReturnType<typeof useTrueLayerSubmitRecurring.execute | typeof useUpdateRecurringPaymentWithTrueLayer.execute>;

async function mapMandate(answer: MandateAnswer): ReturnType<BankSteps['order']> {
  const result = await answer;
  return result.ok ? ok({ id: result.data.mandateId, url: result.data.authRedirectUrl, resultCode: 'Pending' as const }) : result;
}

async function payAtBank(
  { id: methodId, providerLogoUrl }: Bank,
  terms: Terms,
  { order, onDidLeave }: { order: BankSteps['order']; onDidLeave: (id: string) => void },
  press: PaymentPress,
): Promise<PaymentOutcome> {
  const bank = useGetTrueLayerInitInfo.execute({ path: { paymentMethodId: methodId } });
  const steps: BankSteps = {
    kind: terms.recurringInterval ? 'recurring bank' : 'bank',
    order,
    async visitBank(url, { id }) {
      const info = await bank;
      let hasLeft = false;
      const outcome = await handlePaymentsRedirectAction(
        { url },
        {
          paymentProviderName: info.ok ? info.data.providerDisplayName : undefined,
          paymentProviderLogoUrl: providerLogoUrl ?? undefined,
          isCallbackUrl: isTrueLayerPaymentCallbackUrl,
          onDidLeave() {
            hasLeft = true;
            if (id) onDidLeave(id);
          },
          onDidStay() {
            hasLeft = false;
            forgetBankVisit();
          },
        },
      );
      // Who closed the question may still come back from there.
      return outcome.ok ? 'returned' : hasLeft ? 'lost' : 'left';
    },
    readOutcome: (payment) => readBankPayment(payment, terms),
  };
  const stamp = getSessionStamp();
  const outcome = await runPayment(steps, press);
  // Whoever is in another account by now hears of it when they are back.
  if ('response' in outcome && isCurrentSession(stamp)) forgetBankPayment(outcome.response.id, { isPending: outcome.state === 'pending' });
  return outcome;
}
