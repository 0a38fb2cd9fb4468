import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useHasInstruments, useInstrument } from '@/features/instruments/instrumentsStore';
import {
  useActiveWatchlistId,
  useAreWatchlistsLoaded,
  useWatchlistInstrumentSetsById,
  useWatchlistsOrder,
} from '@/features/watchlists/watchlistsStore';
import { useAccountTradingType } from '@/store/customer/customer';

/**
 * What stands beside home before the customer has picked anything: what they last looked at, or the first of their list, or of the next
 * one that isn't empty. Null when there is none.
 */
export function useFirstInstrument(): string | null | undefined {
  const tradingType = useAccountTradingType();
  const last = tradingType && appLocalStorage.get('homeStandardModeLastOpenedInstrumentByTradingType')[tradingType];
  const ids = [useActiveWatchlistId(), ...useWatchlistsOrder()];
  const setsById = useWatchlistInstrumentSetsById();
  const isLoaded = useAreWatchlistsLoaded();
  const [first] = ids.flatMap((id) => (id === undefined ? [] : (setsById[id]?.instruments ?? [])));
  const hasLast = useInstrument(last ?? '') !== undefined;
  const ticker = hasLast ? last : (first ?? (isLoaded ? null : undefined));
  return useHasInstruments() ? ticker : undefined;
}
