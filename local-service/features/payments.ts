import { randomUUID } from 'node:crypto';
import type { z } from 'zod';
import {
  type CardPaymentMethodType,
  type LastUsedDepositMethodSchema,
  type SavedDepositMethodSchema,
  isCardPaymentMethodType,
} from '@/core/schemas/depositMethods';
import { round } from '@/core/util/rounding';
import { Time, delay } from '@/core/util/time';
import {
  useAdyenSubmit,
  useAdyenSubmitAdditionalDetails,
  useGetAdyenInitInfo,
  useGetAdyenStoredCardInitInfo,
} from '@/features/payments/adyenEndpoints';
import type { TestCard } from '@/features/payments/cardCheckoutStandIn';
import {
  useGetAvailableDepositMethods,
  useGetLastUsedDepositMethod,
  useGetSavedDepositMethod,
  useGetSavedDepositMethods,
} from '@/features/payments/depositEndpoints';
import type { AdyenPaymentResponseSchema, PaymentResponseSchema } from '@/features/payments/paymentResponses';
import { customerWsClient } from '@/store/customer/customerWsClient';
import { type Account, type Customer } from '../customers';
import { Refusal, type Service } from '../service';

type SavedMethod = z.input<typeof SavedDepositMethodSchema>;
type Payment = { customer: Customer; account: Account; amount: number; currency: string; card: TestCard };

/** Of the acquirer of cards. */
export const CARD_PROVIDER = 1;
const OWN_MONEY_PROVIDER = 2;
const LATER = 3 * Time.SECOND;

const card = (name: string, type: CardPaymentMethodType, rest: Partial<SavedMethod> = {}): SavedMethod => ({
  providerId: CARD_PROVIDER,
  id: `card-${name}`,
  type,
  name,
  expired: false,
  hasDepositFee: true,
  ...rest,
});

const savedAtStart: Partial<Record<number, SavedMethod[]>> = {
  1: [card('4242', 'VISA'), card('3220', 'MC'), card('1881', 'VISA', { expired: true })],
  8: [card('1881', 'VISA', { expired: true })],
};
const saved = new WeakMap<Customer, SavedMethod[]>();
/** What a customer has paid in with. */
export const getSaved = (customer: Customer): SavedMethod[] => saved.get(customer) ?? savedAtStart[customer.id] ?? [];

/** Only an invest account holds cash in several currencies. */
export const getDepositCurrencies = ({ tradingType, currencyCode }: Account): string[] =>
  tradingType === 'EQUITY' ? ['GBP', 'EUR', 'USD', 'PLN'] : [currencyCode];

/** Cards, new and saved. What becomes of a payment goes by the card's last digits, which the README lists. */
export function answerPayments(service: Service): void {
  const lastUsed = new Map<number, z.input<typeof LastUsedDepositMethodSchema>>([
    [1, { type: 'VISA', providerId: CARD_PROVIDER, id: 'card-4242' }],
    [8, { type: 'VISA', providerId: CARD_PROVIDER, id: 'card-1881' }],
  ]);
  const challenged = new Map<string, Payment>();

  service.answer(useGetAvailableDepositMethods, ({ account, customer }) => {
    const cards = (['VISA', 'MC'] as const).map((name, index) => ({
      providerId: CARD_PROVIDER,
      name,
      supportedCurrencies: getDepositCurrencies(account),
      hasFee: true,
      supportsRecurring: true,
      priorityIndex: index,
    }));
    const canMoveFunds = account.type === 'LIVE' && customer.accounts.filter(({ type }) => type === 'LIVE').length > 1;
    const ownMoney = {
      providerId: OWN_MONEY_PROVIDER,
      name: 'MOVE_FUNDS' as const,
      supportedCurrencies: [account.currencyCode],
      hasFee: false,
      supportsRecurring: false,
    };
    return canMoveFunds ? [...cards, ownMoney] : cards;
  });
  service.answer(useGetSavedDepositMethods, ({ customer }) => getSaved(customer));
  service.answer(useGetSavedDepositMethod, ({ customer, path }) => {
    const method = getSaved(customer).find(({ id }) => id === path.id);
    if (!method) throw new Refusal(404, { code: 'PaymentMethodNotFound' });
    return method;
  });
  service.answer(useGetLastUsedDepositMethod, ({ customer }) => lastUsed.get(customer.id) ?? null);

  service.answer(useGetAdyenInitInfo, () => ({
    clientKey: randomUUID(),
    paymentMethods: { paymentMethods: [{ type: 'scheme', name: 'Cards' }] },
  }));
  service.answer(useGetAdyenStoredCardInitInfo, ({ customer, path }) => {
    const method = getSaved(customer).find(({ id }) => id === path.paymentMethodId);
    if (!method) throw new Refusal(404, { code: 'PaymentMethodNotFound' });
    return { clientKey: randomUUID(), data: { type: 'scheme', name: method.type, lastFour: method.name } };
  });

  function book({ customer, account, amount, currency }: Payment): void {
    service.ledger.write({ accountId: account.id, at: service.now(), kind: 'deposit', currency, cents: round(amount * 100) });
    if (account.readyToTrade) return;
    account.readyToTrade = true;
    service.socket.emitToCustomer(customer.id, customerWsClient, 'account-ready-to-trade', {
      account: { id: account.id, readyToTrade: true },
    });
  }

  function remember({ customer, card: name }: Payment): { storedPaymentMethodId: string; providerId: number } {
    const known = getSaved(customer).find((method) => method.name === name);
    const method = known ?? card(name, 'VISA');
    if (!known) saved.set(customer, [...getSaved(customer), method]);
    lastUsed.set(customer.id, { type: method.type, providerId: CARD_PROVIDER, id: method.id });
    return { storedPaymentMethodId: method.id, providerId: CARD_PROVIDER };
  }

  async function settle(payment: Payment, outcome: 'paid' | 'refused' | 'late' | 'silent' | 'lost') {
    const id = randomUUID();
    if (outcome === 'refused') return { id, resultCode: 'Refused', refusalReason: 'NOT_ENOUGH_BALANCE' } as const;
    if (outcome === 'lost') await delay(Time.DAY);
    const method = remember(payment);
    if (outcome === 'late') {
      setTimeout(() => book(payment), LATER);
      return { id, resultCode: 'Pending', ...method } as const;
    }
    book(payment);
    if (outcome === 'silent') await delay(Time.DAY);
    return { id, resultCode: 'Authorised', ...method } as const;
  }

  const outcomes = { '4242': 'paid', '0002': 'refused', '3063': 'late', '0119': 'silent', '0127': 'lost' } as const;

  service.answer(useAdyenSubmit, async ({ customer, account, body }): Promise<z.input<typeof AdyenPaymentResponseSchema>> => {
    const { amount, currency = account.currencyCode, paymentMethod, selectedRecurringDetailReference: reference } = body;
    const known = getSaved(customer).find(({ id }) => id === reference);
    const name = (known?.name ?? paymentMethod?.testCard) as TestCard | undefined;
    if (account.type !== 'LIVE' || !name || known?.expired || (known && !isCardPaymentMethodType(known.type)) || !(amount >= 0)) {
      throw new Refusal(400, { code: 'PaymentNotPossible' });
    }
    const payment = { customer, account, amount, currency, card: name };
    if (name !== '3220') return settle(payment, outcomes[name]);
    const id = randomUUID();
    challenged.set(id, payment);
    return { id, action: { type: 'threeDS2' }, resultCode: 'ChallengeShopper' };
  });

  service.answer(useAdyenSubmitAdditionalDetails, async ({ customer, body }): Promise<z.input<typeof PaymentResponseSchema>> => {
    const payment = challenged.get(body.paymentRequestId);
    challenged.delete(body.paymentRequestId);
    if (payment?.customer !== customer) throw new Refusal(404, { code: 'PaymentNotFound' });
    const { answer } = body.details;
    if (answer === 'refuse') return { resultCode: 'Refused', refusalReason: 'AUTHENTICATION_FAILED' };
    return settle(payment, answer === 'silent' ? 'silent' : 'paid');
  });
}
