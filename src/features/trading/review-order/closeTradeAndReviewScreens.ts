import { getAccountTradingType } from '@/store/customer/customer';
import { reviewCryptoOrderScreen } from '../crypto/reviewCryptoOrderScreen';
import { cryptoTradeScreen } from '../cryptoTradeScreen';
import { equityTradeScreen } from '../equityTradeScreen';
import { reviewEquityOrderScreen } from './reviewEquityOrderScreen';

/** The order is with the service: nothing is left to do in its ticket. */
export function closeTradeAndReviewScreens(): void {
  const tradingType = getAccountTradingType();
  const isEquity = tradingType === 'EQUITY' || tradingType === 'ISA' || tradingType === 'SIPP';
  const screens = isEquity
    ? [reviewEquityOrderScreen, equityTradeScreen]
    : tradingType === 'CRYPTO'
      ? [reviewCryptoOrderScreen, cryptoTradeScreen]
      : [];
  for (const screen of screens) screen.closeAllModals();
}
