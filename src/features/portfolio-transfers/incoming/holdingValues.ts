import { useEffect, useMemo } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { getQuote, subscribeForQuotes, useInstrumentPrice, useJoinQuotesRooms, useUsesExtendedQuotesRoom } from '@/core/socket/quotes';
import { uniq } from '@/core/util/collections';
import { useEventCallback, useForceUpdate } from '@/core/util/hooks';
import { getInstrument, useInstrument } from '@/features/instruments/instrumentsStore';
import { currencyConversionRatesSlice } from '@/store/account/currencyConversionRates';
import { getAccountCurrencyCode, useAccountCurrencyCode } from '@/store/customer/customer';
import type { IncomingTransferInstrument } from '../transferRecords';

const { fetchRates } = currencyConversionRatesSlice.actions;
type Rates = ReturnType<typeof currencyConversionRatesSlice.getInitialState>['rates'];

const findRate = (rates: Rates, from: string | undefined, to: string | undefined): number | undefined =>
  from && to ? (from === to ? 1 : rates[from]?.[to]) : undefined;

function useFetchRates(currencies: readonly (string | undefined)[]): void {
  const toCurrency = useAccountCurrencyCode();
  const wanted = uniq(currencies.filter((currency) => currency && currency !== toCurrency)).join();
  const ask = useEventCallback(() => {
    if (toCurrency && wanted) dispatch(fetchRates(wanted.split(',').map((fromCurrency) => ({ fromCurrency, toCurrency }))));
  });
  useEffect(ask, [ask, toCurrency, wanted]);
  const { rates } = useReduxState(currencyConversionRatesSlice.selectSlice);
  useFetchAgain(!!wanted && wanted.split(',').some((from) => findRate(rates, from, toCurrency) === undefined), ask);
}

/** What so much of an instrument is worth today, and what it has gained, in the account's currency. Nothing while that isn't known. */
export function useHoldingValue({ ticker, quantity, price: paid }: IncomingTransferInstrument): { value?: number; result?: number } {
  const instrument = useInstrument(ticker);
  const accountCurrency = useAccountCurrencyCode();
  const price = useInstrumentPrice(ticker);
  const rate = useReduxState((state: Parameters<typeof currencyConversionRatesSlice.selectSlice>[0]) =>
    findRate(currencyConversionRatesSlice.selectSlice(state).rates, instrument?.currency, accountCurrency),
  );
  useFetchRates([instrument?.currency]);
  if (price === undefined || rate === undefined) return {};
  return { value: price * quantity * rate, result: paid === undefined ? undefined : (price - paid) * quantity * rate };
}

/** Of all together. Its rows join the same rooms; those that are out of view are counted too. */
export function useTotalValue(instruments: readonly IncomingTransferInstrument[]): number | undefined {
  const tickers = useMemo(() => instruments.map(({ ticker }) => ticker), [instruments]);
  useJoinQuotesRooms(tickers);
  useFetchRates(tickers.map((ticker) => getInstrument(ticker)?.currency));
  // With each price, as its rows do.
  const update = useForceUpdate();
  const isExtended = useUsesExtendedQuotesRoom();
  useEffect(() => {
    const stops = tickers.map((ticker) => subscribeForQuotes(ticker, update, isExtended));
    return () => stops.forEach((stop) => stop());
  }, [tickers, isExtended, update]);
  const { rates } = useReduxState(currencyConversionRatesSlice.selectSlice);
  let total = 0;
  for (const { ticker, quantity } of instruments) {
    const price = getQuote(ticker)?.buy;
    const rate = findRate(rates, getInstrument(ticker)?.currency, getAccountCurrencyCode());
    if (price === undefined || rate === undefined) return undefined;
    total += price * quantity * rate;
  }
  return total;
}
