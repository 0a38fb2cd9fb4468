import { getReduxState } from '@/core/centralStore/centralStore';
import { getUsesExtendedQuotesRoom } from '@/core/socket/quotes';
import { type ExchangesRoot, getExchange } from './exchangesSlice';
import { getInstrument } from './instrumentsStore';
import { extractMarketStatusForExchange } from './marketStatus';
import type { MarketStatus } from './workingSchedules';

type ExchangeBaseLoggingProps = { marketStatus?: MarketStatus };

/** What events about an exchange's instruments carry: its market status, with the account's extended-hours prices setting. */
export function createExchangeBaseLoggingProps(exchangeId: number | undefined): ExchangeBaseLoggingProps {
  const exchange = getReduxState((state: ExchangesRoot) => getExchange(state, exchangeId));
  return { marketStatus: exchange && extractMarketStatusForExchange(exchange, getUsesExtendedQuotesRoom()) };
}

/** Without a status for a ticker that isn't in the catalogue. */
export const createExchangeBaseLoggingPropsForInstrument = (ticker: string): ExchangeBaseLoggingProps =>
  createExchangeBaseLoggingProps(getInstrument(ticker)?.exchangeId);
