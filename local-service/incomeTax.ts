import type { TaxExemptionData } from '@/core/schemas/tax';
import { round } from '@/core/util/rounding';
import { convert } from './currencies';
import type { Account, Customer } from './customers';
import type { LedgerEntry } from './ledger';
import type { Service } from './service';

/** What is kept of income, by the country where the customer lives. */
const rates: Partial<Record<string, number>> = { DE: 0.26375 };
export const getTaxRate = ({ countryCode }: Pick<Customer, 'countryCode'>): number => rates[countryCode] ?? 0;

/** By year: up to what income nothing is kept. */
export const exemptionOrders = new WeakMap<Customer, Record<string, TaxExemptionData>>();

/** Dividends, interest, and what a closed CFD has won. What a night costs is no income. */
const isIncome = ({ kind, positionId, quantity }: LedgerEntry): boolean =>
  kind === 'dividend' || kind === 'interest' || kind === 'lending' || (positionId !== undefined && quantity !== undefined);

/** Of a year, before tax, in hundredths of a euro. Practice money is none. */
export const getIncome = ({ ledger }: Pick<Service, 'ledger'>, { accounts }: Customer, year: number): number =>
  accounts
    .flatMap(({ id, type }) => (type === 'LIVE' ? ledger.entries(id) : []))
    .filter((entry) => isIncome(entry) && new Date(entry.at).getUTCFullYear() === year)
    .reduce((sum, { cents, tax = 0, currency }) => sum + convert(Math.max(0, cents + tax), currency, 'EUR'), 0);

/** What is booked of an income now. */
export function withholdTax(
  service: Pick<Service, 'ledger' | 'customers' | 'now'>,
  account: Account,
  gross: number,
  currency = account.currencyCode,
) {
  const customer = service.customers.find(({ id }) => id === account.customerId);
  const rate = customer && account.type === 'LIVE' ? getTaxRate(customer) : 0;
  if (!customer || rate === 0 || gross <= 0) return { cents: gross };
  const year = new Date(service.now()).getUTCFullYear();
  const exempt = round((exemptionOrders.get(customer)?.[year]?.currentExemptionLimit ?? 0) * 100);
  const free = convert(Math.max(0, exempt - getIncome(service, customer, year)), 'EUR', currency);
  const tax = round(Math.max(0, gross - free) * rate);
  return tax > 0 ? { cents: gross - tax, tax } : { cents: gross };
}
