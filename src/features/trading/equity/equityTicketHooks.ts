import { useReduxState } from '@/core/centralStore/centralStore';
import { readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { useExchangeForInstrument } from '@/features/instruments/exchangesSlice';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useOpenCloseInfoForInstrument } from '@/features/instruments/tradingHours';
import type { MarketStatus } from '@/features/instruments/workingSchedules';
import { getEquityTradeOrderTicker } from '../equityTradeSelectors';
import { useIsInstrumentExtendedHoursTradingEnabled } from '../extendedHoursTrading';
import { getTradingSessionIcon } from '../tradingSessionIcon';

/** Of the open ticket. */
export const useEquityTradeInstrument = (): Instrument | undefined => useInstrument(useReduxState(getEquityTradeOrderTicker)) ?? undefined;

export type TradingSessionInfo = { isMarketClosed: boolean; nextTradingSessionStart?: Date };

/** Whether an order of the open ticket has to wait for its market, and until when. Before and after hours count only for who trades then. */
export function useTradingSessionInfo(): TradingSessionInfo {
  const instrument = useEquityTradeInstrument();
  const runsInAllSessions = useIsInstrumentExtendedHoursTradingEnabled(instrument);
  const exchange = useExchangeForInstrument(instrument);
  // Not all that is traded before and after hours is traded at night.
  const runsAtNight = runsInAllSessions && instrument?.enabledTradingSessions === 'REGULAR_EXTENDED_OVERNIGHT';
  const runsIn = (session: MarketStatus) =>
    session === 'OPEN' || (session === 'OVERNIGHT' ? runsAtNight : session !== 'CLOSED' && runsInAllSessions);
  const isMarketClosed = exchange !== undefined && !runsIn(exchange.status);
  const { data } = useOpenCloseInfoForInstrument(isMarketClosed ? instrument : null);
  if (!isMarketClosed) return { isMarketClosed };
  const now = ServerTime.now();
  const next = data?.sessions.find(({ start, type }) => start.getTime() > now && runsIn(type));
  return { isMarketClosed, nextTradingSessionStart: next?.start ?? readMoment(exchange?.nextWorking) ?? undefined };
}

/** Of the sessions in which an order of the open ticket may run; nothing for the regular one alone. */
export function useEquityTradeTradingSessionIcon(isSmall: boolean) {
  const instrument = useEquityTradeInstrument();
  const runsInAllSessions = useIsInstrumentExtendedHoursTradingEnabled(instrument);
  return getTradingSessionIcon(runsInAllSessions ? instrument?.enabledTradingSessions : undefined, isSmall);
}
