import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { ensureHasInstruments, getIsInstrumentVisibleByTicker } from '@/features/instruments/instrumentsStore';
import { getCustomerAccount } from '@/store/customer/customer';
import type { WatchlistsResponse } from '../watchlistSchemas';
import { getActiveWatchlistIdLocalStorageValue } from '../watchlistsStorage';
import { getActiveWatchlistId, setInitialState } from '../watchlistsStore';
import { mergeInstruments } from './unconfirmedChanges';

/** Shows a new answer of the service. The active list stays, if it still exists. */
export async function receiveWatchlists(response: WatchlistsResponse): Promise<void> {
  // Only what the catalogue has is listed.
  void fetchInstrumentsByTickers(response.lists.flatMap(({ instrumentSet }) => instrumentSet.instruments));
  const current = getActiveWatchlistId();
  if (response.lists.some(({ id }) => id === current)) return show(response, current);
  const stamp = getSessionStamp();
  const account = getCustomerAccount();
  const storedId = account && getActiveWatchlistIdLocalStorageValue({ accountId: account.id, subSystem: account.type });
  const activeId = await pickActiveWatchlistId(response, storedId);
  if (isCurrentSession(stamp)) show(response, activeId);
}

const show = (response: WatchlistsResponse, activeId: number | undefined) =>
  setInitialState({
    activeId,
    response: {
      ...response,
      lists: response.lists.map((list) => ({
        ...list,
        instrumentSet: { ...list.instrumentSet, instruments: [...mergeInstruments(list.id, list.instrumentSet.instruments)] },
      })),
    },
  });

/** The one shown last, unless nothing of it can be shown. What is stored may also be the id of an instrument set. */
export async function pickActiveWatchlistId({ lists }: WatchlistsResponse, storedId: number | undefined): Promise<number | undefined> {
  await ensureHasInstruments();
  const stored = lists.find(({ id }) => id === storedId) ?? lists.find(({ instrumentSet }) => instrumentSet.id === storedId);
  const candidates = stored ? [stored, ...lists] : lists;
  const showable = candidates.find(({ instrumentSet }) => instrumentSet.instruments.some(getIsInstrumentVisibleByTicker));
  return (showable ?? lists[0])?.id;
}
