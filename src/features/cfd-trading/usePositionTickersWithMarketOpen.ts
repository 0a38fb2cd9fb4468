import { replaceEqualDeep } from '@tanstack/query-core';
import { useRef } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import type { ExchangesRoot } from '@/features/instruments/exchangesSlice';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import { selectIsMarketKnownToBeClosed } from '@/features/instruments/marketStatus';
import { useHasPendingOrdersForInstrument } from '@/store/account/pendingOrders';
import { usePositionsForInstrument, usePositionsTickers } from '@/store/account/positions';

/** Those that can be traded now: another list only when one of them opens or closes. */
export function usePositionTickersWithMarketOpen(): readonly string[] {
  const tickers = usePositionsTickers();
  const instruments = useInstrumentsByTicker();
  const last = useRef<readonly string[]>([]);
  return useReduxState((state: ExchangesRoot) => {
    const open = tickers.filter((ticker) => !selectIsMarketKnownToBeClosed(state, instruments[ticker]));
    return (last.current = replaceEqualDeep(last.current, open));
  });
}

/** The same; while it is in use their results stay live. */
export function useGetSubscribeCfdOpenPositionTickersWithMarketOpen(): readonly string[] {
  const tickers = usePositionTickersWithMarketOpen();
  useJoinPositionsRoom(tickers);
  return tickers;
}

/** All of one instrument, live while there are any, or an order that may open one. */
export function usePositionsForInstrumentWithWsSubscription(ticker: string, options: { sorted: boolean }): readonly OpenPosition[] {
  const positions = usePositionsForInstrument(ticker, options);
  const hasOrders = useHasPendingOrdersForInstrument(ticker);
  useJoinPositionsRoom(positions.length > 0 || hasOrders ? [ticker] : null);
  return positions;
}
