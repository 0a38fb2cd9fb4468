import { dispatch } from '@/core/centralStore/centralStore';
import { continuePress } from '@/core/util/unansweredPresses';
import { ensureMayBuyAtOnce } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { getTradedCategory } from '@/features/instruments/instrumentFacts';
import { SearchCommonValidateInstrumentFn } from '@/features/search/instrumentValidations';
import { selectInstrumentFromSearch } from '@/features/search/selectInstrumentFromSearch';
import { useAccountTradingType } from '@/store/customer/customer';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import { cryptoTradeScreen } from './cryptoTradeScreen';
import { equityTradeSlice } from './equityTradeSlice';

// The customer picks what to buy, then its ticket opens.

type Open = (options: { sourceUI: string }) => void;

const openEquityTrade: Open = (options) => dispatch(equityTradeSlice.actions.openWithSearch(options));

async function openCryptoTrade({ sourceUI }: Parameters<Open>[0]): Promise<void> {
  if (!ensureIsCustomerReadyToTrade('trade') || !(await continuePress(ensureMayBuyAtOnce()))) return;
  const picked = await selectInstrumentFromSearch(sourceUI, {
    instrumentValidations: [
      SearchCommonValidateInstrumentFn.isInstrumentViewOnly,
      SearchCommonValidateInstrumentFn.isInstrumentTradable('BusinessException.instrumentDisabled'),
    ],
  });
  if (!picked.ok) return;
  cryptoTradeScreen.open({ ticker: picked.data.ticker, direction: 'buy', sourceUI: `search-${sourceUI}` });
}

export const useOpenCryptoTradeWithSearch = (): Open => openCryptoTrade;

/** For the current account's kind; nothing where nothing is bought so. */
export function useOpenAssetTradeWithSearch(): Open | undefined {
  const category = getTradedCategory(useAccountTradingType());
  if (category === 'CRYPTO') return openCryptoTrade;
  return category === 'EQUITY' ? openEquityTrade : undefined;
}
