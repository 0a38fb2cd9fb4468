import { getOpenTradeScreenLoader } from '@/core/centralStore/loaders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { getAccountTradingType } from '@/store/customer/customer';

/** Opens the ticket of the account on display, when the press comes. Its code loads then. */
export async function openTradeTicket(direction: TradingDirection, ticker: string, sourceUI: string): Promise<void> {
  const params = { direction, ticker, sourceUI, loaderName: getOpenTradeScreenLoader(direction) };
  switch (getAccountTradingType()) {
    case 'CFD':
      return (await import('@/features/cfd-trading/openCfdTradeScreen')).openCfdTradeScreen({ mode: 'create', tab: 'ORDER', ...params });
    case 'EQUITY':
    case 'ISA':
    case 'SIPP':
      return (await import('@/features/trading/openEquityTradeScreen')).openEquityTradeScreen(params);
    case 'CRYPTO':
      return (await import('@/features/trading/cryptoTradeScreen')).cryptoTradeScreen.open(params);
  }
}
