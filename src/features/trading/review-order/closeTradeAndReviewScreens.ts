import { getTradedCategory } from '@/features/instruments/instrumentFacts';
import { getAccountTradingType } from '@/store/customer/customer';
import { reviewCryptoOrderScreen } from '../crypto/reviewCryptoOrderScreen';
import { cryptoTradeScreen } from '../cryptoTradeScreen';
import { equityTradeScreen } from '../equityTradeScreen';
import { reviewEquityOrderScreen } from './reviewEquityOrderScreen';

/** The order is with the service: nothing is left to do in its ticket. */
export function closeTradeAndReviewScreens(): void {
  const category = getTradedCategory(getAccountTradingType());
  const screens =
    category === 'EQUITY'
      ? [reviewEquityOrderScreen, equityTradeScreen]
      : category === 'CRYPTO'
        ? [reviewCryptoOrderScreen, cryptoTradeScreen]
        : [];
  for (const screen of screens) screen.closeAllModals();
}
