import { createContext, useContext, useMemo, useSyncExternalStore } from 'react';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { type CustomerFacts, getCustomerFacts, subscribeToCustomerFacts, useCustomerFact } from '@/core/util/customerFacts';
import { round } from '@/core/util/rounding';
import {
  type BgnEurCurrency,
  CustomerIdsEligibleForEurBgnConversion,
  getConversionCurrency,
  maybeConvertBgnEurPair,
} from './bgnEurConversion';
import { useCurrencyFormatter } from './formatterHooks';
import { getCurrentTranslationLanguageCode } from './localisationStore';
import { type CurrencyArguments, type CurrencyPreset, type FormatNumber, NumberFormatters } from './numberFormatters';

function findEligibleConversionCurrency({ dealer, tradingType, currencyCode, customerId = 0 }: CustomerFacts): BgnEurCurrency | undefined {
  if (dealer !== 'KORA' || tradingType !== 'CFD') return undefined;
  if (currencyCode === 'BGN') return 'EUR';
  return currencyCode === 'EUR' && CustomerIdsEligibleForEurBgnConversion.has(customerId) ? 'BGN' : undefined;
}

/** The currency in which the customer may choose to see the current account. */
export const useEligibleConversionCurrency = (): BgnEurCurrency | undefined =>
  useSyncExternalStore(subscribeToCustomerFacts, () => findEligibleConversionCurrency(getCustomerFacts()));

const choices = { BGN: 'isBgnDisplayConversionEnabledByAccountId', EUR: 'isEurDisplayConversionEnabledByAccountId' } as const;

/** The currency in which the customer has chosen to see it. */
export function getDisplayConversionCurrency(): BgnEurCurrency | undefined {
  const facts = getCustomerFacts();
  const eligible = findEligibleConversionCurrency(facts);
  return eligible && appLocalStorage.get(choices[eligible])[String(facts.accountId ?? 0)] ? eligible : undefined;
}

function subscribe(listener: () => void): () => void {
  const stops = [subscribeToCustomerFacts(listener), ...Object.values(choices).map((entry) => appLocalStorage.subscribe(entry, listener))];
  return () => stops.forEach((stop) => stop());
}

export const useDisplayConversionCurrency = (): BgnEurCurrency | undefined => useSyncExternalStore(subscribe, getDisplayConversionCurrency);

/** An amount as the customer wants to see it, for components that take a value and its currency. */
export function useAmountWithBgnEurConversion<Amount extends { value?: number; currency?: string }>({ value, currency }: Amount) {
  const conversion = getConversionCurrency(currency, useDisplayConversionCurrency());
  return { value: value === undefined ? undefined : maybeConvertBgnEurPair(value, conversion), currency: conversion ?? currency };
}

/** For a field: the customer types in the currency in which they see all other amounts. */
export function useTypedAmountWithBgnEurConversion(currency: string | undefined) {
  const conversion = getConversionCurrency(currency, useDisplayConversionCurrency());
  return {
    currency: conversion ?? currency,
    toShown: (value: number) => round(maybeConvertBgnEurPair(value, conversion), 2),
    fromTyped: (amount: number) => maybeConvertBgnEurPair(amount, conversion && (conversion === 'EUR' ? 'BGN' : 'EUR')),
  };
}

/** For messages: the amount as the customer sees it everywhere else. */
export function formatWithBgnEurConversion<Preset extends Exclude<CurrencyPreset, 'custom'>>(
  value: number,
  currency: string | undefined,
  preset: Preset,
  ...args: CurrencyArguments<Preset>
): string {
  const conversion = getConversionCurrency(currency, getDisplayConversionCurrency());
  const build = NumberFormatters.localised.currency[preset] as (...args: unknown[]) => FormatNumber;
  return build(getCurrentTranslationLanguageCode(), conversion ?? currency, ...args)(maybeConvertBgnEurPair(value, conversion));
}

/** For amounts in any currency: those in others stay as they are. */
export function useConvertingFormatter<Preset extends CurrencyPreset>(
  currency: string | undefined,
  preset: Preset,
  args: CurrencyArguments<Preset>,
): FormatNumber {
  const conversion = getConversionCurrency(currency, useDisplayConversionCurrency());
  const format = useCurrencyFormatter(preset, conversion ?? currency, ...args);
  return useMemo(() => (conversion ? (value) => format(maybeConvertBgnEurPair(value, conversion)) : format), [conversion, format]);
}

/** For amounts in the currency of the current account. */
export function useAccountCurrencyFormatterWithBgnEurConversion<Preset extends CurrencyPreset>(
  preset: Preset,
  ...args: CurrencyArguments<Preset>
): FormatNumber {
  return useConvertingFormatter(useCustomerFact('currencyCode'), preset, args);
}

/** The currency of the amounts in a CFD history, which may be that of an account from before a move to another dealer. */
export const CfdHistoryCurrencyContext = createContext<string | undefined>(undefined);

export function useCfdHistoryCurrencyFormatterWithBgnEurConversion<Preset extends CurrencyPreset>(
  preset: Preset,
  ...args: CurrencyArguments<Preset>
): FormatNumber {
  return useConvertingFormatter(useContext(CfdHistoryCurrencyContext), preset, args);
}
