/*
 * Sorts the deposit methods on offer into groups for display, separately for each currency. The
 * hook first collects the currencies that the available methods support and puts them in order,
 * then narrows the methods to one currency at a time and groups those together with the customer's
 * saved ones and the fee rule. The result holds the ordered codes and two maps keyed by them,
 * rebuilt when one of the three arguments is a new object.
 */
import { useMemo } from 'react';
import {
  type DepositFee,
  type DepositFeesByCurrency,
  type DepositMethod,
  type SavedDepositMethod,
  isCardPaymentMethodType,
} from '@/core/schemas/depositMethods';
import { sortBy, uniq } from '@/core/util/collections';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { getDepositFeeRule } from './depositFees';
import type { DepositMethodChoice } from './depositMethodChoice';

export type DepositMethodsGroup = {
  /** The customer's own; without a fee ("recommended" where there are others too); with one. */
  category: 'your-methods' | 'recommended' | 'none' | 'other';
  currency: string;
  methods: DepositMethodChoice[];
  depositFee: DepositFee;
};

const currencyOrder = ['USD', 'EUR', 'GBP', 'CAD', 'CHF', 'SEK', 'NOK', 'DKK', 'PLN', 'HUF', 'CZK', 'RON', 'BGN'];
/**
 * Codes missing from the list share place 14, behind BGN at 12; a bare indexOf would give -1 and
 * put them before USD.
 */
const getPlace = (code: string) => (currencyOrder.includes(code) ? currencyOrder.indexOf(code) : currencyOrder.length + 1);

/** The account's own first, each once. */
export function sortCurrencies(codes: readonly string[]): string[] {
  const own = getAccountCurrencyCode();
  // With GBP as the account's currency, EUR, USD and GBP become GBP, USD, EUR.
  return uniq([...(own ? [own] : []), ...sortBy(codes, getPlace)]);
}

function groupMethods(
  currency: string,
  available: readonly DepositMethod[],
  saved: readonly SavedDepositMethod[],
  fees: DepositFeesByCurrency,
): DepositMethodsGroup[] {
  const depositFee = getDepositFeeRule(fees, currency);
  // A saved method counts only if its type is the name of a method available in this currency.
  const ownMethods = saved
    .filter(({ type }) => available.some(({ name }) => name === type))
    .map((method) => ({
      type: 'saved' as const,
      method,
      supportsRecurring: available.some(({ name, supportsRecurring }) => name === method.type && supportsRecurring),
    }));
  // Card types are left out of the new ones, so in these groups a card appears only once it is
  // saved.
  const newMethods = available.filter(({ name }) => !isCardPaymentMethodType(name)).map((method) => ({ type: 'new' as const, method }));
  const free = newMethods.filter(({ method }) => !method.hasFee);
  const charged = newMethods.filter(({ method }) => method.hasFee);
  const create = (category: DepositMethodsGroup['category'], methods: DepositMethodChoice[]) => ({
    category,
    currency,
    methods,
    depositFee,
  });
  const own = ownMethods.length > 0 ? [create('your-methods', ownMethods)] : [];
  // With nothing charged, one group takes the free ones, and is called 'none' when no saved
  // methods stand above it.
  if (charged.length === 0) return [...own, create(own.length > 0 ? 'recommended' : 'none', free)];
  // Two free methods and a charged one, with nothing saved, give 'recommended' and then 'other'.
  return [...own, ...(free.length > 0 ? [create('recommended', free)] : []), create('other', charged)];
}

/** By currency: what can pay in it, and how that is shown. */
export const useDepositMethodsGrouping = (
  availableMethods: readonly DepositMethod[],
  savedMethods: readonly SavedDepositMethod[],
  depositFees: DepositFeesByCurrency,
) =>
  useMemo(() => {
    const depositCurrencies = sortCurrencies(availableMethods.flatMap(({ supportedCurrencies }) => supportedCurrencies));
    const availableMethodsByCurrency = new Map<string, DepositMethod[]>();
    const depositMethodsGroupsByCurrency = new Map<string, DepositMethodsGroup[]>();
    for (const currency of depositCurrencies) {
      const methods = availableMethods.filter(({ supportedCurrencies }) => supportedCurrencies.includes(currency));
      // The account's own currency is listed even if no method supports it. It then has no entry
      // in either map, so a lookup by a listed code can give undefined.
      if (methods.length === 0) continue;
      availableMethodsByCurrency.set(currency, methods);
      depositMethodsGroupsByCurrency.set(currency, groupMethods(currency, methods, savedMethods, depositFees));
    }
    return { depositCurrencies, availableMethodsByCurrency, depositMethodsGroupsByCurrency };
  }, [availableMethods, savedMethods, depositFees]);
