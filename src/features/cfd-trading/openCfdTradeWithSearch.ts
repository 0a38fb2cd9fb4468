/*
 * Runs an instrument search and opens a buy ticket for the pick, or the instrument's screen as a
 * modal when the readiness check doesn't pass. The hook returns a function that starts this
 * without waiting for it.
 */
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { SearchCommonValidateInstrumentFn } from '@/features/search/instrumentValidations';
import { selectInstrumentFromSearch } from '@/features/search/selectInstrumentFromSearch';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import { openCfdTradeScreen } from './openCfdTradeScreen';

type Options = { tab: 'ORDER'; sourceUI: string; isPendingOrder?: boolean };

async function openWithSearch({ tab, sourceUI, isPendingOrder }: Options): Promise<void> {
  const picked = await selectInstrumentFromSearch(sourceUI, {
    instrumentValidations: [
      SearchCommonValidateInstrumentFn.isInstrumentViewOnly,
      SearchCommonValidateInstrumentFn.isInstrumentTradable('BusinessException.instrumentDisabled'),
    ],
  });
  // A search that ends without a pick stops here, and neither screen opens.
  if (!picked.ok) return;
  const { ticker } = picked.data;
  // Both ways on carry the search in their source: "home" becomes "search-home".
  const source = `search-${sourceUI}`;
  if (ensureIsCustomerReadyToTrade('trade', null)) {
    // The search yields just a ticker, so the direction has to be set here.
    return openCfdTradeScreen({ mode: 'create', ticker, tab, direction: 'buy', sourceUI: source, isPendingOrder });
  }
  await instrumentScreen.open({ ticker, mode: 'trading', sourceUI: source, shouldShowEnjoyingTheApp: false }, { strategy: 'modal' });
}

/** The customer picks an instrument, then its ticket opens. */
export const useOpenCfdTradeWithSearch =
  () =>
  (options: Options): void =>
    void openWithSearch(options);
