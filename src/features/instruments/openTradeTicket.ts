import { getOpenTradeScreenLoader } from '@/core/centralStore/loaders';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { keepPress } from '@/core/util/unansweredPresses';
import { getAccountTradingType } from '@/store/customer/customer';

/** Opens the ticket of the account on display, when the press comes. Its code loads then. */
export async function openTradeTicket(direction: TradingDirection, ticker: string, sourceUI: string): Promise<void> {
  const asPart = keepPress();
  const params = { direction, ticker, sourceUI, loaderName: getOpenTradeScreenLoader(direction) };
  switch (getAccountTradingType()) {
    case 'CFD': {
      const { openCfdTradeScreen } = await import('@/features/cfd-trading/openCfdTradeScreen');
      return asPart(() => openCfdTradeScreen({ mode: 'create', tab: 'ORDER', ...params }));
    }
    case 'EQUITY':
    case 'ISA':
    case 'SIPP': {
      const { openEquityTradeScreen } = await import('@/features/trading/openEquityTradeScreen');
      return asPart(() => openEquityTradeScreen(params));
    }
    case 'CRYPTO': {
      const { cryptoTradeScreen } = await import('@/features/trading/cryptoTradeScreen');
      return asPart(() => cryptoTradeScreen.open(params));
    }
  }
}
