import { createContext, useContext, useMemo } from 'react';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useLocalStorageValue } from '@/core/storage/localStorageClient';
import { useCustomerFact } from '@/core/util/customerFacts';
import {
  type BgnEurCurrency,
  CustomerIdsEligibleForEurBgnConversion,
  getConversionCurrency,
  maybeConvertBgnEurPair,
} from './bgnEurConversion';
import { useCurrencyFormatter } from './formatterHooks';
import type { CurrencyArguments, CurrencyPreset, FormatNumber } from './numberFormatters';

/** The currency in which the customer may choose to see the current account. */
export function useEligibleConversionCurrency(): BgnEurCurrency | undefined {
  const dealer = useCustomerFact('dealer');
  const tradingType = useCustomerFact('tradingType');
  const accountCurrency = useCustomerFact('currencyCode');
  const customerId = useCustomerFact('customerId') ?? 0;
  if (dealer !== 'KORA' || tradingType !== 'CFD') return undefined;
  if (accountCurrency === 'BGN') return 'EUR';
  return accountCurrency === 'EUR' && CustomerIdsEligibleForEurBgnConversion.has(customerId) ? 'BGN' : undefined;
}

/** The currency in which the customer has chosen to see it. */
export function useDisplayConversionCurrency(): BgnEurCurrency | undefined {
  const eligible = useEligibleConversionCurrency();
  const accountId = String(useCustomerFact('accountId') ?? 0);
  const isEnabled = {
    BGN: useLocalStorageValue(appLocalStorage, 'isBgnDisplayConversionEnabledByAccountId')[accountId],
    EUR: useLocalStorageValue(appLocalStorage, 'isEurDisplayConversionEnabledByAccountId')[accountId],
  };
  return eligible && isEnabled[eligible] ? eligible : undefined;
}

/** An amount as the customer wants to see it, for components that take a value and its currency. */
export function useAmountWithBgnEurConversion<Amount extends { value?: number; currency?: string }>({ value, currency }: Amount) {
  const conversion = getConversionCurrency(currency, useDisplayConversionCurrency());
  return { value: value === undefined ? undefined : maybeConvertBgnEurPair(value, conversion), currency: conversion ?? currency };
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
