import { randomUUID } from 'node:crypto';
import type { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { Time } from '@/core/util/time';
import {
  useConnectTrueLayerBankAccountForDeposit,
  useGetAddBankAccountInputConfig,
  useGetDepositBankTransferBankDetails,
  useGetTrueLayerBankAccounts,
} from '@/features/payments/depositEndpoints';
import type { PaymentResponseSchema } from '@/features/payments/paymentResponses';
import { paymentsWsClient } from '@/features/payments/paymentsWsClient';
import {
  type TrueLayerMandateInfoSchema,
  useGetTrueLayerBankAccountRecurringLimits,
  useGetTrueLayerInitInfo,
  useGetTrueLayerMandateInfo,
  useGetTrueLayerProviders,
  useGetTrueLayerVerifyBankAccountAuthoriseUrl,
  useGetTrueLayerWithdrawalAuthoriseUrl,
  useTrueLayerAuthoriseDeposit,
  useTrueLayerSubmit,
  useTrueLayerSubmitRecurring,
  useUpdateRecurringPaymentWithTrueLayer,
} from '@/features/payments/trueLayerEndpoints';
import type { Customer } from '../customers';
import { type Fate, takeFate } from '../fates';
import { BANK_PROVIDER, type SavedMethod, book, getIsPoor, getSaved, rememberLastUsed, save } from '../savedMethods';
import { Refusal, type Service, type SessionRequest, sendPage } from '../service';
import { sendMessage } from './messages';
import { changeCollecting, findCollected, getIsCollected, startCollecting } from './recurringPayments';
import { checkSecondFactor } from './twoFactor';

/** By id: the name, and how the accounts are called that it shows. */
const banks: Record<string, { name: string; accounts: readonly string[] }> = {
  'harbour-row': { name: 'Harbour Row Bank', accounts: ['GB29HBRW60161331926819'] },
  'nine-elms': {
    name: 'Nine Elms Building Society',
    accounts: ['GB94NELM20201530093459', 'GB33NELM20201555555555', 'GB11NELM20201512340077'],
  },
  'old-mill': { name: 'Old Mill Savings', accounts: [] },
  'quay-street': { name: 'Quay Street', accounts: ['GB82QUAY12345698765432'] },
  saltmarsh: { name: 'Saltmarsh & Co', accounts: ['GB15SALT40051512345674'] },
  tidewater: { name: 'Tidewater', accounts: ['GB54TIDE30963419264821'] },
  'wren-hall': { name: 'Wren Hall Bank', accounts: ['GB60WREN20000055779911'] },
};

const LATER = 10 * Time.SECOND;

type Answer = 'approve' | 'refuse' | 'leave' | 'silent';
type Consent = {
  bankName: string;
  question: string;
  callbackUrl: string;
  state: string;
  /** What the customer's answer leads to; gives what the bank says to the app. */
  decide: (answer: Answer) => Record<string, string>;
};

const buttons: Record<Answer, string> = {
  approve: 'Approve',
  refuse: 'Refuse',
  leave: 'Go back without an answer',
  silent: 'Approve, and never go back',
};

const declare = (path: string) => createEndpoint({ access: 'read', route: { name: path, method: 'GET', path, payload: { path: {} } } });
const consentPage = declare('/bank/:id');
const consentAnswer = declare('/bank/:id/:answer');

const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
/** A page of somebody outside. */
export const drawPage = (title: string, content: string) => `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${escape(title)}</title>
<style>body{font:17px/1.5 system-ui,sans-serif;margin:0;background:#f2f3f5;color:#1c2330}
main{max-width:380px;margin:12vh auto 0;padding:28px;background:#fff;border-radius:16px}h1{font-size:22px;margin:0 0 8px}
a{display:block;margin-top:12px;padding:13px;border-radius:24px;text-align:center;text-decoration:none;color:#1c2330;background:#eceef2}
a:first-of-type{margin-top:24px;color:#fff;background:#14595a}</style><main><h1>${escape(title)}</h1>${content}</main></html>`;

const shown = new WeakMap<Customer, SavedMethod[]>();
/** What the customer's bank has let be seen. */
export const getShownAccounts = (customer: Customer): SavedMethod[] => shown.get(customer) ?? [];
const lastShowedSome = new WeakSet<Customer>();
/** When the customer was last sent there for that. */
export const getHasBankShownSome = (customer: Customer): boolean => lastShowedSome.has(customer);

/** Stands in for a customer's bank: its page asks for consent, and leads back to the app. */
export function answerBank(service: Service): void {
  const consents = new Map<string, Consent>();
  const bankOf = new Map<string, string>();
  type Mandate = z.input<typeof TrueLayerMandateInfoSchema>;
  const mandates = new Map<string, { mandate: Mandate; customer: Customer }>();

  /** The address of the page that asks. */
  function ask({ headers }: Pick<SessionRequest, 'headers'>, consent: Omit<Consent, 'state'>): string {
    const [id, state] = [randomUUID(), randomUUID()];
    consents.set(id, { ...consent, state });
    return `http://${headers.host}/live/bank/${id}?state=${state}`;
  }

  service.answerAnyone(consentPage, (request) => {
    const { id } = request.path as { id: string };
    const consent = consents.get(id);
    const links = Object.entries(buttons).map(
      // The page leaves no trace behind it, so that the tab can close itself when the app is done with it.
      ([answer, text]) =>
        `<a href="/live/bank/${id}/${answer}" id="${answer}" onclick="location.replace(this.href);return false">${text}</a>`,
    );
    const page = consent
      ? drawPage(consent.bankName, `<p>${escape(consent.question)}</p>${links.join('')}`)
      : drawPage('This page has ended', '<p>Please go back to the app.</p>');
    sendPage(request, page, consent ? 200 : 410);
  });
  service.answerAnyone(consentAnswer, (request) => {
    const { id, answer } = request.path as { id: string; answer: Answer };
    const consent = consents.get(id);
    if (!consent || !Object.hasOwn(buttons, answer)) throw new Refusal(410, { code: 'ConsentEnded' });
    // One answer each.
    consents.delete(id);
    const outcome = consent.decide(answer);
    if (answer === 'silent') return sendPage(request, drawPage('Thank you', '<p>You can close this page.</p>'));
    request.respond
      .writeHead(302, { Location: `${consent.callbackUrl}?${new URLSearchParams({ ...outcome, state: consent.state })}` })
      .end();
  });

  service.answer(useGetTrueLayerProviders, () => Object.entries(banks).map(([id, { name: displayName }]) => ({ id, displayName })));
  const showAccounts = (
    request: SessionRequest,
    { providerId = '', trueLayerCallbackUrl: callbackUrl }: { providerId?: string; trueLayerCallbackUrl: string },
  ) => {
    checkSecondFactor(service, request);
    const bank = banks[providerId];
    if (!bank) throw new Refusal(400, { code: 'UnknownProvider' });
    lastShowedSome.delete(request.customer);
    const decide = (answer: Answer): Record<string, string> => {
      if (answer === 'refuse') return { authorised: 'false', refusalReason: 'ACCESS_DENIED' };
      if (answer === 'leave') return {};
      const accounts = bank.accounts.map((name): SavedMethod => {
        const id = `${providerId}-${name.slice(-4)}`;
        bankOf.set(id, bank.name);
        return { providerId: BANK_PROVIDER, id, type: 'INSTANT_BANKING', name, expired: false, hasDepositFee: false };
      });
      shown.set(request.customer, accounts);
      if (accounts.length > 0) lastShowedSome.add(request.customer);
      return { authorised: 'true' };
    };
    return {
      redirectUrl: ask(request, {
        bankName: bank.name,
        question: 'Zelvio would like to see your accounts and their numbers.',
        callbackUrl,
        decide,
      }),
    };
  };
  service.answer(useTrueLayerAuthoriseDeposit, (request) => showAccounts(request, request.body));
  service.answer(useGetTrueLayerWithdrawalAuthoriseUrl, (request) => showAccounts(request, request.body));
  service.answer(useGetTrueLayerVerifyBankAccountAuthoriseUrl, (request) =>
    showAccounts(request as unknown as SessionRequest, request.body),
  );
  service.answer(useGetTrueLayerBankAccounts, ({ customer }) => getShownAccounts(customer));
  service.answer(useConnectTrueLayerBankAccountForDeposit, ({ customer, path }) => {
    const account = getShownAccounts(customer).find(({ id }) => id === path.bankAccountId);
    if (!account) throw new Refusal(404, { code: 'PaymentMethodNotFound' });
    save(customer, account);
  });
  service.answer(useGetTrueLayerInitInfo, ({ path }) => ({ providerDisplayName: bankOf.get(path.paymentMethodId) ?? 'Your bank' }));
  service.answer(useGetTrueLayerBankAccountRecurringLimits, ({ path }) =>
    // That of Quay Street collects nothing.
    path.bankAccountId.startsWith('quay-street')
      ? {}
      : { WEEK: { maxAmount: 250 }, MONTH: { maxAmount: 1000 }, SIX_MONTHS: { maxAmount: null } },
  );

  const findBankAccount = (customer: Customer, bankAccountId: string) => {
    const found = getSaved(customer).find(({ id, type }) => id === bankAccountId && type === 'INSTANT_BANKING');
    if (!found) throw new Refusal(404, { code: 'PaymentMethodNotFound' });
    rememberLastUsed(customer, found);
    return { bankName: bankOf.get(found.id) ?? 'Your bank', ending: found.name.slice(-4), isPoor: getIsPoor(found) };
  };

  service.answer(useTrueLayerSubmit, (request): z.input<typeof PaymentResponseSchema> => {
    const { customer, account, body } = request;
    const { amount, currency = account.currencyCode, bankAccountId, trueLayerCallbackUrl: callbackUrl } = body;
    const { bankName, ending, isPoor } = findBankAccount(customer, bankAccountId);
    if (account.type !== 'LIVE' || !(amount > 0)) throw new Refusal(400, { code: 'PaymentNotPossible' });
    const id = randomUUID();
    const tell = (key: string) => {
      const keyContext = { paymentId: id, amount: { amount, currency } };
      const isPaid = key.endsWith('executed');
      sendMessage(service, customer, key, keyContext, { accountId: account.id, type: isPaid ? 'check' : 'x', important: !isPaid });
    };
    const decide = (answer: Answer) => {
      // What was approved may still fail there.
      const fate: Partial<Fate> | undefined =
        answer === 'approve' ? (takeFate(service, 'deposit') ?? (isPoor ? {} : undefined)) : undefined;
      if (answer === 'refuse') tell('truelayer-payment.cancelled');
      else if (answer === 'leave') setTimeout(tell, LATER, 'truelayer-payment.failed.expired').unref();
      else if (fate) setTimeout(tell, fate.afterMs ?? LATER, fate.reason ?? 'truelayer-payment.failed.insufficient_funds').unref();
      else {
        setTimeout(() => {
          book(service, { customer, account, amount, currency, methodId: bankAccountId });
          if (answer === 'approve') tell('truelayer-payment.executed');
        }, Time.SECOND);
      }
      return {};
    };
    const question = `Pay ${amount.toFixed(2)} ${currency} to Zelvio from the account that ends in ${ending}?`;
    return { id, resultCode: 'Pending', url: ask(request, { bankName, question, callbackUrl, decide }) };
  });

  type Terms = { amount: number; currency?: string; bankAccountId: string; trueLayerCallbackUrl: string };
  /** Nothing is collected before the bank agrees. */
  const askForMandate = (request: Pick<SessionRequest, 'headers' | 'customer'>, terms: Terms, interval: string, agree: () => boolean) => {
    const { customer } = request;
    const { bankName, ending } = findBankAccount(customer, terms.bankAccountId);
    const mandateId = randomUUID();
    const setStatus = (status: Mandate['status']) => {
      const mandate = { mandateId, status };
      mandates.set(mandateId, { mandate, customer });
      service.socket.emitToCustomer(customer.id, paymentsWsClient, 'truelayer-mandate-updates', { mandate });
    };
    mandates.set(mandateId, { mandate: { mandateId, status: 'INITIATED' }, customer });
    const decide = (answer: Answer) => {
      if (answer === 'leave') return {};
      setStatus(answer !== 'refuse' && agree() ? 'AUTHORIZED' : 'FAILED');
      return {};
    };
    const question = `Let Zelvio collect up to ${terms.amount.toFixed(2)} ${terms.currency} (${interval}) from the account that ends in ${ending}?`;
    return { mandateId, authRedirectUrl: ask(request, { bankName, question, callbackUrl: terms.trueLayerCallbackUrl, decide }) };
  };
  service.answer(useTrueLayerSubmitRecurring, (request) => {
    const { customer, account, body } = request;
    const { amount, currency = account.currencyCode, bankAccountId: methodId } = body;
    const interval = RecurringIntervalBaseSchema.parse(body);
    const agree = () => startCollecting(service, { account, customer, amount, currency, methodId, ...interval }) > 0;
    return { ...askForMandate(request, { ...body, currency }, interval.paymentPeriodicity, agree), recurringPaymentId: 0 };
  });
  service.answer(useUpdateRecurringPaymentWithTrueLayer, (request) => {
    const { account, body, path } = request;
    const payment = findCollected(service, account, path.id);
    const { amount, currency = payment.currency, bankAccountId: methodId } = body;
    const interval = RecurringIntervalBaseSchema.parse(body);
    const agree = () => {
      // Somebody may have deleted it while the bank asked.
      if (!getIsCollected(service, payment)) return false;
      changeCollecting(service, payment, { amount, currency, methodId, ...interval });
      return true;
    };
    return { ...askForMandate(request, { ...body, currency }, interval.paymentPeriodicity, agree), recurringPaymentId: payment.id };
  });
  service.answer(useGetTrueLayerMandateInfo, ({ customer, path }) => {
    const found = mandates.get(path.mandateId);
    if (found?.customer !== customer) throw new Refusal(404, { code: 'MandateNotFound' });
    return found.mandate;
  });

  service.answer(useGetAddBankAccountInputConfig, () => ({
    bankAccountInfoDescriptors: [{ accountNumber: 'BBAN' as const, code: 'SORT' as const }, { accountNumber: 'IBAN' as const }],
    sepaCountryCodes: ['DE', 'ES', 'FR', 'GB', 'IE', 'IT', 'NL', 'PL'],
  }));
  service.answer(useGetDepositBankTransferBankDetails, () => [
    {
      id: 1,
      bankName: 'Harbour Row Bank',
      beneficiary: 'Zelvio Client Money',
      currency: 'GBP',
      beneficiaryAddress: '12 Lantern Yard, London EC2A 4XX',
      accountNumber: '6016 1331',
      sortCode: '20-04-15',
      bankAddress: '1 Harbour Row, London E1W 2AA',
    },
    {
      id: 2,
      bankName: 'Harbour Row Bank Europe',
      beneficiary: 'Zelvio Client Money',
      currency: 'EUR',
      beneficiaryAddress: '12 Lantern Yard, London EC2A 4XX',
      iban: 'DE02 1203 0000 0000 2020 51',
      bic: 'HBRWDEFF',
    },
  ]);
}
