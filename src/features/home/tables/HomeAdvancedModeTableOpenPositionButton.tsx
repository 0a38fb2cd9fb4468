/*
 * Draws the button that starts a new position and, when pressed, opens the trade flow that fits
 * the account's category. Equity goes through a store action, while CFD and crypto go through
 * functions that hooks prepare during render.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOpenCfdTradeWithSearch } from '@/features/cfd-trading/openCfdTradeWithSearch';
import { getTradedCategory } from '@/features/instruments/instrumentFacts';
import { equityTradeSlice } from '@/features/trading/equityTradeSlice';
import { NewMarketOrderButton } from '@/features/trading/NewMarketOrderButton';
import { useOpenCryptoTradeWithSearch } from '@/features/trading/openTradeWithSearch';
import { getAccountTradingType } from '@/store/customer/customer';

const assetSourceUI = 'home-advanced-mode-table-equity-investments-header';

/** In the header of the positions' table. */
export function HomeAdvancedModeTableOpenPositionButton() {
  // Hooks can't run inside a press handler, so both openers are obtained on each render, though a
  // press uses at most one.
  const openCfdTrade = useOpenCfdTradeWithSearch();
  const openCryptoTrade = useOpenCryptoTradeWithSearch();
  const press = () => {
    // The trading type is read at the moment of the press, not of the last render. A category
    // without a case opens nothing.
    switch (getTradedCategory(getAccountTradingType())) {
      case 'EQUITY':
        return dispatch(equityTradeSlice.actions.openWithSearch({ sourceUI: assetSourceUI }));
      case 'CFD':
        return openCfdTrade({ tab: 'ORDER', sourceUI: 'home-advanced-mode-table-cfd-open-positions-header' });
      case 'CRYPTO':
        return openCryptoTrade({ sourceUI: assetSourceUI });
    }
  };
  return (
    <NewMarketOrderButton
      size={28}
      containerSize={50}
      borderRadius={0}
      backgroundColorName="mainBackground"
      mainColor="icon"
      circleColor="brand"
      plusColor="white"
      aria-label={useTranslate()('home.table.new-position')}
      onPress={press}
      testID="new-position-button"
    />
  );
}
