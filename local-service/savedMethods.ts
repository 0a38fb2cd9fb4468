import type { z } from 'zod';
import type {
  CardPaymentMethodType,
  DepositFeesByCurrency,
  LastUsedDepositMethodSchema,
  SavedDepositMethodSchema,
} from '@/core/schemas/depositMethods';
import { round } from '@/core/util/rounding';
import { calculateDepositFee, getDepositFeeRule } from '@/features/payments/depositFees';
import { customerWsClient } from '@/store/customer/customerWsClient';
import type { Account, Customer } from './customers';
import type { Service } from './service';

/** Of the acquirer of cards. */
export const CARD_PROVIDER = 1;
export const OWN_MONEY_PROVIDER = 2;
/** Of the customers' own banks. */
export const BANK_PROVIDER = 3;

export type SavedMethod = z.input<typeof SavedDepositMethodSchema>;

export const card = (name: string, type: CardPaymentMethodType, rest: Partial<SavedMethod> = {}): SavedMethod => ({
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
  21: [card('1881', 'VISA', { expired: true }), card('4242', 'VISA')],
};
const saved = new WeakMap<Customer, SavedMethod[]>();
/** What a customer has paid in with. */
export const getSaved = (customer: Customer): SavedMethod[] => saved.get(customer) ?? savedAtStart[customer.id] ?? [];
/** The customer may pay in with it from now on. */
export const save = (customer: Customer, method: SavedMethod): void =>
  void saved.set(customer, [...getSaved(customer).filter(({ id }) => id !== method.id), method]);

export const forget = (customer: Customer, { providerId, id }: Pick<SavedMethod, 'providerId' | 'id'>): void =>
  void saved.set(
    customer,
    getSaved(customer).filter((method) => method.id !== id || method.providerId !== providerId),
  );

/** It agrees to be collected from, and has too little money for it. */
export const getIsPoor = ({ id, name }: Pick<SavedMethod, 'id' | 'name'>): boolean => name === '9995' || id.startsWith('saltmarsh');

type LastUsed = z.input<typeof LastUsedDepositMethodSchema>;
const usedLastAtStart: Partial<Record<number, LastUsed>> = {
  1: { type: 'VISA', providerId: CARD_PROVIDER, id: 'card-4242' },
  8: { type: 'VISA', providerId: CARD_PROVIDER, id: 'card-1881' },
};
const usedLast = new WeakMap<Customer, LastUsed>();
export function getLastUsed(customer: Customer): LastUsed | null {
  const last = usedLast.get(customer) ?? usedLastAtStart[customer.id];
  return last && getSaved(customer).some(({ id }) => id === last.id) ? last : null;
}
export const rememberLastUsed = (customer: Customer, { type, providerId, id }: SavedMethod): void =>
  void usedLast.set(customer, { type, providerId, id });

/** So much is free with the methods that have a fee. */
const FREE = { GBP: 2000, EUR: 2000 };
const FEE = 0.007;

export function getDepositFees({ ledger }: Pick<Service, 'ledger'>, { id }: Account): DepositFeesByCurrency {
  const getPaidIn = (currency: string) =>
    ledger.entries(id).reduce((sum, entry) => sum + (entry.depositFee !== undefined && entry.currency === currency ? entry.cents : 0), 0) /
    100;
  const toRule = ([currency, threshold]: [string, number]) => [
    currency,
    { fee: FEE, threshold, used: Math.min(threshold, getPaidIn(currency)) },
  ];
  return Object.fromEntries(Object.entries(FREE).map(toRule));
}

/** A card is named by its last digits. */
export const writeMethodName = (name: string): string => name.replace(/^(?=\d{4}$)/, '•• ');

type Paid = { customer: Customer; account: Account; amount: number; currency: string; methodId?: string };

/** Money that arrives from outside. The first of it makes an account ready. */
export function book(service: Service, { customer, account, amount, currency, methodId }: Paid): void {
  if (amount === 0) return;
  const method = getSaved(customer).find(({ id }) => id === methodId);
  const fee = calculateDepositFee(amount, getDepositFeeRule(getDepositFees(service, account), currency));
  service.ledger.write({
    ...{ accountId: account.id, at: service.now(), kind: 'deposit', currency, cents: round(amount * 100) },
    paidWith: method && writeMethodName(method.name),
    depositFee: method?.hasDepositFee ? round((fee ?? 0) * 100) : undefined,
  });
  if (account.readyToTrade) return;
  account.readyToTrade = true;
  service.socket.emitToCustomer(customer.id, customerWsClient, 'account-ready-to-trade', {
    account: { id: account.id, readyToTrade: true },
  });
}
