/*
 * Sends one analytics event that describes the trade screen as it opens, from the ticket's state
 * in the store and the facts of its instrument.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { createExchangeBaseLoggingProps } from '@/features/instruments/exchangeLoggingProps';
import { extractInstrumentBaseLoggingProps } from '@/features/instruments/instrumentFacts';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import {
  getEquityTradeOrderCurrency,
  getEquityTradeOrderDirection,
  getEquityTradeOrderTicker,
  getEquityTradeSourceUI,
} from '../equityTradeSelectors';
import type { EquityOrderType } from './equityTicket';

export function logTradeScreenOpened(initialTab: EquityOrderType): void {
  // These are single reads at the time of the call, not subscriptions, so the ticket has to be in
  // the store before this runs.
  const instrument = getInstrument(getReduxState(getEquityTradeOrderTicker));
  const direction = getReduxState(getEquityTradeOrderDirection);
  const sourceUI = getReduxState(getEquityTradeSourceUI);
  // Without an instrument, direction or source nothing is logged, rather than an event with gaps.
  if (!instrument || !direction || !sourceUI) return;
  AmplitudeLogger.logEvent('trade-screen-opened', {
    ...createExchangeBaseLoggingProps(instrument.exchangeId),
    ...extractInstrumentBaseLoggingProps(instrument),
    direction,
    sourceUI,
    initialTab,
    mode: 'equity-create',
    orderCurrency: getReduxState(getEquityTradeOrderCurrency),
  });
}
