import { getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getIsAccountReadyToTrade } from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import { editWatchlistScreen } from './edit-watchlist/editWatchlistScreen';
import {
  type AddInstrumentToWatchlistParams,
  addInstrumentToWatchlistFlyout,
  createWatchlistFlyout,
  listSettingsFlyout,
} from './watchlistFlyouts';
import { _addInstrumentToWatchlist, _removeInstrumentFromWatchlist, maybeFetchWatchlists } from './watchlistOperations';
import { getAreWatchlistsLoaded, getIsWatchlistPinned } from './watchlistsStore';

// What customers do with watchlists outside of the lists. Who isn't ready to trade is led to what is missing.

type InstrumentOfList = { watchlistId: number; instrument: string };

export function addInstrumentToWatchlist(change: InstrumentOfList): void {
  if (ensureIsCustomerReadyToTrade('add-to-watchlist')) _addInstrumentToWatchlist(change);
}

export function removeInstrumentFromWatchlist(change: InstrumentOfList): void {
  if (ensureIsCustomerReadyToTrade('remove-from-watchlist')) _removeInstrumentFromWatchlist(change);
}

export function openCreateWatchlistFlyout({ shouldAvoidKeyboard, ...params }: { type: 'new'; shouldAvoidKeyboard: boolean }): void {
  if (ensureIsCustomerReadyToTrade('create-watchlist')) void createWatchlistFlyout.open(params, { shouldAvoidKeyboard });
}

/** Lets the customer put an instrument on lists, and take it off. */
export async function openAddToWatchlistFlyout({
  shouldAvoidKeyboard,
  ...params
}: AddInstrumentToWatchlistParams & { shouldAvoidKeyboard: boolean }): Promise<void> {
  if (!getAreWatchlistsLoaded()) {
    const session = getSessionStamp();
    const result = await withLoader(getGlobalLoader('without-mask'), maybeFetchWatchlists);
    if (!isCurrentSession(session)) return;
    if (!result.ok) return result.error.handle();
  }
  await addInstrumentToWatchlistFlyout.open(params, { shouldAvoidKeyboard });
}

export function openWatchlistSettings(watchlistId: number): void {
  if (!getIsAccountReadyToTrade()) return void accountProgress.open({ sourceUI: 'edit-watchlist', forceOpen: true });
  if (getIsWatchlistPinned(watchlistId)) return void listSettingsFlyout.open({ watchlistId });
  void editWatchlistScreen.open({ watchlistId });
}
