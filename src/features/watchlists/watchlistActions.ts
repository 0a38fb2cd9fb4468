import { getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { appArch } from '@/core/util/appArch';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getIsAccountReadyToTrade } from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import { editWatchlistScreen } from './screens/editWatchlistScreen';
import type { AddInstrumentToWatchlistParams } from './watchlistFlyouts';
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

/** `openCreateWatchlistFlyout({ type: 'new', shouldAvoidKeyboard: true })` */
export function openCreateWatchlistFlyout(params: { type: 'new'; shouldAvoidKeyboard: boolean }): void {
  if (ensureIsCustomerReadyToTrade('create-watchlist')) appArch.emit('openFlyout', { name: 'createWatchlist', params });
}

/** Lets the customer put an instrument on lists, and take it off. */
export async function openAddToWatchlistFlyout(params: AddInstrumentToWatchlistParams & { shouldAvoidKeyboard: boolean }): Promise<void> {
  if (!getAreWatchlistsLoaded()) {
    const session = getSessionStamp();
    const result = await withLoader(getGlobalLoader('without-mask'), maybeFetchWatchlists);
    if (!isCurrentSession(session)) return;
    if (!result.ok) return result.error.handle();
  }
  appArch.emit('openFlyout', { name: 'addInstrumentToWatchlist', params });
}

export function openWatchlistSettings(watchlistId: number): void {
  if (!getIsAccountReadyToTrade()) return void accountProgress.open({ sourceUI: 'edit-watchlist', forceOpen: true });
  if (getIsWatchlistPinned(watchlistId)) {
    return appArch.emit('openFlyout', { name: 'listSettings', params: { shouldAvoidKeyboard: false, watchlistId } });
  }
  void editWatchlistScreen.open({ watchlistId });
}
