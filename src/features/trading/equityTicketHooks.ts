import { useReduxState } from '@/core/centralStore/centralStore';
import { readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { useExchangeForInstrument } from '@/features/instruments/exchangesSlice';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { useOpenCloseInfoForInstrument } from '@/features/instruments/tradingHours';
import { getEquityTradeOrderTicker } from './equityTradeSelectors';
import { useIsInstrumentExtendedHoursTradingEnabled } from './extendedHoursTrading';
import { getTradingSessionIcon } from './tradingSessionIcon';

/** Of the open ticket. */
export const useEquityTradeInstrument = (): Instrument | undefined => useInstrument(useReduxState(getEquityTradeOrderTicker)) ?? undefined;

export type TradingSessionInfo = { isMarketClosed: boolean; nextTradingSessionStart?: Date };

/** Whether an order of the open ticket has to wait for its market, and until when. Before and after hours count only for who trades then. */
export function useTradingSessionInfo(): TradingSessionInfo {
  const instrument = useEquityTradeInstrument();
  const runsInAllSessions = useIsInstrumentExtendedHoursTradingEnabled(instrument);
  const exchange = useExchangeForInstrument(instrument);
  const isMarketClosed = runsInAllSessions ? exchange?.status === 'CLOSED' : exchange !== undefined && exchange.status !== 'OPEN';
  const { data } = useOpenCloseInfoForInstrument(isMarketClosed ? instrument : null);
  if (!isMarketClosed) return { isMarketClosed };
  const now = ServerTime.now();
  const next = data?.sessions.find(({ start, type }) => start.getTime() > now && (runsInAllSessions || type === 'OPEN'));
  return { isMarketClosed, nextTradingSessionStart: next?.start ?? readMoment(exchange?.nextWorking) ?? undefined };
}

/** Of the sessions in which an order of the open ticket may run; nothing for the regular one alone. */
export function useEquityTradeTradingSessionIcon(isSmall: boolean) {
  const instrument = useEquityTradeInstrument();
  const runsInAllSessions = useIsInstrumentExtendedHoursTradingEnabled(instrument);
  return getTradingSessionIcon(runsInAllSessions ? instrument?.enabledTradingSessions : undefined, isSmall);
}
