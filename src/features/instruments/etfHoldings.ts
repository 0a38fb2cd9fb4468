import { useEffect, useMemo, useState } from 'react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import { getCurrencyAvatarUrl } from '@/core/ui/RemoteAvatar';
import { settings } from '@/core/util/buildSettings';
import { useSettledQuery } from '@/core/util/hooks';
import { fold } from '@/core/util/text';
import { type EtfHolding, type EtfRegion, useGetEtfFundamentalsAllHoldingsEndpoint } from './etfFundamentals';
import type { ExchangesRoot } from './exchangesSlice';
import { getInstrument } from './instrumentsStore';
import { getInstrumentMatchesQuery } from './instrumentTexts';

const CASH_CURRENCIES = new Set(
  (
    'USD JPY GBP EUR HKD AUD CAD NZD CHF SGD ILS SEK NOK DKK MXN RON PEN CNY HUF THB PLN KRW MYR CZK IDR COP CLP TRY INR BRL ' +
    'TWD AED KWD PHP QAR ZAR EGP RUB CNH ARS'
  ).split(' '),
);

/** Not an instrument of the catalogue. */
export const isExternalHolding = ({ externalName }: EtfHolding): boolean => typeof externalName === 'string';

export function extractEtfHoldingCurrencyAvatarUrl({ ticker, externalName }: EtfHolding): string | undefined {
  const code = ticker.toUpperCase();
  const isCash = CASH_CURRENCIES.has(code) && externalName?.toUpperCase() === `${code} CASH`;
  return isCash ? getCurrencyAvatarUrl({ currencyCode: ticker }) : undefined;
}

export const extractEtfHoldingKey = ({ ticker }: EtfHolding, index: number): string => ticker || String(index);

export const getHoldingName = (holding: EtfHolding): string | undefined => holding.externalName ?? getInstrument(holding.ticker)?.fullName;

export const getEtfAssetAllocationRegionAvatarUrlByCountryCode = (code: string): string =>
  settings.imageHostUrl && `${settings.imageHostUrl}/Countries-${encodeURIComponent(code)}.png`;

export const getEtfAssetAllocationRegionAvatarUrl = ({ countryCode }: EtfRegion): string =>
  countryCode ? getEtfAssetAllocationRegionAvatarUrlByCountryCode(countryCode) : '';

/** What the other holdings leave, as far as it shows. */
export function getOtherRegions(regions: readonly EtfRegion[]): EtfRegion | undefined {
  const percentage = Math.round((100 - regions.reduce((sum, region) => sum + region.percentage, 0)) * 100) / 100;
  return percentage > 0 ? { percentage, countryCode: 'WW', name: translate('etf-fundamentals.asset-allocation.other') ?? '' } : undefined;
}

function getHoldingMatchesQuery(holding: EtfHolding, query: string): boolean {
  const instrument = getInstrument(holding.ticker);
  if (instrument) {
    const exchange = getReduxState(({ exchanges }: ExchangesRoot) => exchanges.exchangesByExchangeId[instrument.exchangeId]);
    return getInstrumentMatchesQuery(instrument, exchange, query);
  }
  const text = fold(query.trim());
  return [holding.externalName ?? '', holding.ticker].some((name) => fold(name).includes(text));
}

const none: EtfHolding[] = [];

export function useEtfAssetAllocationAllHoldings(ticker: string, query: string) {
  const { data, ...state } = useGetEtfFundamentalsAllHoldingsEndpoint({ query: { ticker } });
  const settled = useSettledQuery(query, 150);
  const holdings = useMemo(
    () => (settled && data ? data.filter((holding) => getHoldingMatchesQuery(holding, settled)) : (data ?? none)),
    [data, settled],
  );
  // A failed refresh leaves them on display.
  return { ...state, error: data ? null : state.error, holdings, settled };
}

export function useEtfAllHoldingsPaginated(ticker: string, query: string, pageSize: number) {
  const { holdings, settled, ...state } = useEtfAssetAllocationAllHoldings(ticker, query);
  const [pages, setPages] = useState(1);
  // The same list, read again, stays as long as it was: somebody reads on in it.
  useEffect(() => setPages(1), [ticker, settled]);
  const data = useMemo(() => holdings.slice(0, pages * pageSize), [holdings, pages, pageSize]);
  return { ...state, data, count: holdings.length, getNextPage: () => data.length < holdings.length && setPages(pages + 1) };
}
