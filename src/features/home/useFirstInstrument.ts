import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useHasInstruments, useInstrument } from '@/features/instruments/instrumentsStore';
import { useActiveWatchlistId, useWatchlistInstruments } from '@/features/watchlists/watchlistsStore';
import { useAccountTradingType } from '@/store/customer/customer';

/** What stands beside home before the customer has picked anything: what they last looked at, or the first of their list. */
export function useFirstInstrument(): string | undefined {
  const tradingType = useAccountTradingType();
  const last = tradingType && appLocalStorage.get('homeStandardModeLastOpenedInstrumentByTradingType')[tradingType];
  const [first] = useWatchlistInstruments(useActiveWatchlistId()) ?? [];
  const hasLast = useInstrument(last ?? '') !== undefined;
  const ticker = hasLast ? last : first;
  return useHasInstruments() ? ticker : undefined;
}
