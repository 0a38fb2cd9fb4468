import { appLocalStorage } from '@/core/storage/appLocalStorage';
import {
  selectIsInstrumentVisibleByTicker,
  useHasInstruments,
  useInstrument,
  useInstrumentsStore,
} from '@/features/instruments/instrumentsStore';
import {
  useActiveWatchlistId,
  useAreWatchlistsLoaded,
  useWatchlistInstrumentSetsById,
  useWatchlistsOrder,
} from '@/features/watchlists/watchlistsStore';
import { useAccountTradingType } from '@/store/customer/customer';

/**
 * What stands beside home before the customer has picked anything: what they last looked at, or the first that their list shows, or the
 * next one that shows any. Null when there is none.
 */
export function useFirstInstrument(): string | null | undefined {
  const tradingType = useAccountTradingType();
  const last = tradingType && appLocalStorage.get('homeStandardModeLastOpenedInstrumentByTradingType')[tradingType];
  const ids = [useActiveWatchlistId(), ...useWatchlistsOrder()];
  const setsById = useWatchlistInstrumentSetsById();
  const isLoaded = useAreWatchlistsLoaded();
  const tickers = ids.flatMap((id) => (id === undefined ? [] : (setsById[id]?.instruments ?? [])));
  const first = useInstrumentsStore((state) => tickers.find((ticker) => selectIsInstrumentVisibleByTicker(state, ticker)));
  const hasLast = useInstrument(last ?? '') !== undefined;
  const ticker = hasLast ? last : (first ?? (isLoaded ? null : undefined));
  return useHasInstruments() ? ticker : undefined;
}
