import { getOpenTradeScreenLoader } from '@/core/centralStore/loaders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { continuePress } from '@/core/util/unansweredPresses';
import { getAccountTradingType } from '@/store/customer/customer';
import { getTradedCategory } from './instrumentFacts';

/** Opens the ticket of the account on display, when the press comes. Its code loads then. */
export async function openTradeTicket(direction: TradingDirection, ticker: string, sourceUI: string): Promise<void> {
  const params = { direction, ticker, sourceUI, loaderName: getOpenTradeScreenLoader(direction) };
  switch (getTradedCategory(getAccountTradingType())) {
    case 'CFD': {
      const { openCfdTradeScreen } = await continuePress(import('@/features/cfd-trading/openCfdTradeScreen'));
      return openCfdTradeScreen({ mode: 'create', tab: 'ORDER', ...params });
    }
    case 'EQUITY': {
      const { openEquityTradeScreen } = await continuePress(import('@/features/trading/openEquityTradeScreen'));
      return openEquityTradeScreen(params);
    }
    case 'CRYPTO': {
      const { cryptoTradeScreen } = await continuePress(import('@/features/trading/cryptoTradeScreen'));
      return cryptoTradeScreen.open(params);
    }
  }
}
