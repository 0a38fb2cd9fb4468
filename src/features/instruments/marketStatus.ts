import { useReduxState } from '@/core/centralStore/centralStore';
import type { CandleSession } from '@/core/schemas/priceSessions';
import { useUsesExtendedQuotesRoom } from '@/core/socket/quotes';
import type { ColorName } from '@/core/ui/palettes';
import { readMoment } from '@/core/util/calendarDate';
import { type ChartPeriod, getChartPeriodSupportsEomh } from './candles';
import { type Exchange, type ExchangesRoot, getExchangeForInstrument } from './exchangesSlice';
import type { Instrument } from './instrument';
import type { MarketStatus } from './workingSchedules';

type MaybeInstrument = Instrument | null | undefined;

/** Outside the regular hours a market is closed to who doesn't see, or can't have, the prices of then. */
export function extractMarketStatusForExchange(
  { status, extendedHours }: Pick<Exchange, 'status' | 'extendedHours'>,
  extendedHoursPricesEnabled: boolean,
): MarketStatus {
  return status === 'OPEN' || (extendedHours && extendedHoursPricesEnabled) ? status : 'CLOSED';
}

export function getMarketStatusForInstrument(
  state: ExchangesRoot,
  instrument: MaybeInstrument,
  extendedHoursPricesEnabled: boolean,
): MarketStatus | undefined {
  const exchange = getExchangeForInstrument(state, instrument);
  return exchange && extractMarketStatusForExchange(exchange, extendedHoursPricesEnabled);
}

export function useMarketStatusForInstrument(instrument: MaybeInstrument): MarketStatus | undefined {
  const isEnabled = useUsesExtendedQuotesRoom();
  return useReduxState((state: ExchangesRoot) => getMarketStatusForInstrument(state, instrument, isEnabled));
}

/** Whether prices outside the regular hours count for it. */
export const selectIsInstrumentEligibleForExtendedHoursPrices = (
  state: ExchangesRoot,
  instrument: MaybeInstrument,
  extendedHoursPricesEnabled: boolean,
): boolean => extendedHoursPricesEnabled && (getExchangeForInstrument(state, instrument)?.extendedHours ?? false);

/** Whether its candles of that length are to have them. */
export const selectHasExtendedCandles = (
  state: ExchangesRoot,
  instrument: MaybeInstrument,
  period: ChartPeriod,
  extendedHoursPricesEnabled: boolean,
): boolean =>
  getChartPeriodSupportsEomh(period) && selectIsInstrumentEligibleForExtendedHoursPrices(state, instrument, extendedHoursPricesEnabled);

export function useIsInstrumentEligibleForExtendedHoursPrices(instrument: MaybeInstrument): boolean {
  const isEnabled = useUsesExtendedQuotesRoom();
  return useReduxState((state: ExchangesRoot) => selectIsInstrumentEligibleForExtendedHoursPrices(state, instrument, isEnabled));
}

/** Nobody trades it now, in whatever hours, or in the regular ones. Also while its market isn't known. */
export const getIsMarketClosedForInstrument = (state: ExchangesRoot, instrument: MaybeInstrument, inExtendedHours = true): boolean =>
  (getMarketStatusForInstrument(state, instrument, inExtendedHours) ?? 'CLOSED') === 'CLOSED';

/** In milliseconds; nothing while it is open. */
export const getOpenTimeForClosedExchangeByInstrument = (state: ExchangesRoot, instrument: MaybeInstrument): number | undefined =>
  getIsMarketClosedForInstrument(state, instrument)
    ? readMoment(getExchangeForInstrument(state, instrument)?.nextWorking)?.getTime()
    : undefined;

/** For who may trade where nobody knows: the service decides then. A market that is closed says when it opens. */
export const selectIsMarketKnownToBeClosed = (state: ExchangesRoot, instrument: MaybeInstrument): boolean =>
  getOpenTimeForClosedExchangeByInstrument(state, instrument) !== undefined;

const colorNames: Readonly<Record<MarketStatus, ColorName>> = {
  OPEN: 'positive',
  PRE_MARKET: 'warning',
  AFTER_HOURS: 'dusk',
  OVERNIGHT: 'overnight',
  CLOSED: 'altIcon',
};
export const getMarketStatusColorName = (status: MarketStatus): ColorName => colorNames[status];

export const getMarketStatusLocalizationKey = (status: MarketStatus) => `market.status.${status}` as const;

const statuses: Readonly<Record<CandleSession, MarketStatus | undefined>> = {
  regular: 'OPEN',
  pre: 'PRE_MARKET',
  after: 'AFTER_HOURS',
  overnight: 'OVERNIGHT',
  UNKNOWN: undefined,
};
/** In which a price was made; nothing for a session that isn't known. */
export const getMarketStatusOfSession = (session: CandleSession): MarketStatus | undefined => statuses[session];
