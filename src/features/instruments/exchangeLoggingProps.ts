import { notBuilt } from '@/core/util/notBuilt';

type ExchangeBaseLoggingProps = { marketStatus?: 'OPEN' | 'PRE_MARKET' | 'AFTER_HOURS' | 'OVERNIGHT' | 'CLOSED' };

/** What events about an exchange's instruments carry: its market status, with the account's extended-hours prices setting. */
export const createExchangeBaseLoggingProps = (_exchangeId: number): ExchangeBaseLoggingProps =>
  notBuilt('the market status of an exchange', {});

/** Without a status for a ticker that isn't in the catalogue. */
export const createExchangeBaseLoggingPropsForInstrument = (_ticker: string): ExchangeBaseLoggingProps =>
  notBuilt("the market status of an instrument's exchange", {});
