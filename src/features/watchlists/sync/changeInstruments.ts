import { isOutcomeUnknown, runCommonErrorReaction } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { getWebSocketStatus } from '@/core/socket/connection';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { awaitBriefly } from '@/core/util/time';
import { saveBeforeLeaving } from '@/store/session/logOut';
import { useGetWatchlistsEndpoint, useSetWatchlistInstruments } from '../watchlistEndpoints';
import { getHasWatchlist, getWatchlistInstruments, setInstruments, syncWatchlistInnerIds } from '../watchlistsStore';
import { type Change, type ChangedList, type Tickers, applyChanges, changedLists, isSame } from './unconfirmedChanges';

/** On display at once. One list has one request at a time; what is changed meanwhile goes into the next. */
export function changeInstruments(watchlistId: number, change: Change): void {
  const current = getWatchlistInstruments(watchlistId);
  const next = current && change(current);
  if (!next || isSame(next, current)) return;
  setInstruments({ id: watchlistId, instruments: next });
  const list = changedLists.get(watchlistId);
  if (list) return void list.changes.push(change);
  const changed = { confirmed: current, changes: [change] };
  changedLists.set(watchlistId, changed);
  spawnSafe('Saving a watchlist', () => saveBeforeLeaving(save(watchlistId, changed)));
}

/** Two devices that change a list at once repeat what the other overwrote, but not for ever. */
const MOST_ATTEMPTS = 3;

async function save(watchlistId: number, list: ChangedList): Promise<void> {
  const session = getSessionStamp();
  // What another device has changed since was told to nobody, and would be overwritten.
  if (getWebSocketStatus() !== 'connected') {
    const told = await awaitBriefly(readInstruments(watchlistId));
    if (!isCurrentSession(session)) return;
    if (typeof told === 'object') list.confirmed = told;
  }
  let attempt = 1;
  while (list.changes.length > 0 && getHasWatchlist(watchlistId)) {
    const sent = [...list.changes];
    const body = [...applyChanges(list.confirmed, sent)];
    list.sent = body;
    list.heard = undefined;
    const result = await useSetWatchlistInstruments.execute({ path: { watchlistId }, body });
    if (!isCurrentSession(session)) return;
    if (result.ok) {
      const heard = list.heard as Tickers | undefined;
      if (heard && !isSame(applyChanges(heard, sent), body) && attempt++ < MOST_ATTEMPTS) continue;
      syncWatchlistInnerIds({ watchlist: result.data });
      list.confirmed = result.data.instrumentSet.instruments;
      outdateReads();
    } else if (getHasWatchlist(watchlistId)) {
      const found = isOutcomeUnknown(result.error) ? await findOut(watchlistId, list, sent) : 'unknown';
      if (!isCurrentSession(session)) return;
      if (found === 'unknown') {
        // Another device may have deleted the list.
        useGetWatchlistsEndpoint.invalidate({});
        result.error.handle();
      } else if (found === 'missing') runCommonErrorReaction({ text: translate('watchlist.not-saved') });
    }
    attempt = 1;
    list.changes.splice(0, sent.length);
    setInstruments({ id: watchlistId, instruments: applyChanges(list.confirmed, list.changes) });
  }
  changedLists.delete(watchlistId);
}

async function readInstruments(watchlistId: number): Promise<Tickers | 'missing' | 'unknown'> {
  const result = await useGetWatchlistsEndpoint.execute({}, { staleAfterMs: 0 });
  if (!result.ok) return 'unknown';
  return result.data?.lists.find(({ id }) => id === watchlistId)?.instrumentSet.instruments ?? 'missing';
}

/** Whether the service has the changes after all. */
async function findOut(watchlistId: number, list: ChangedList, sent: readonly Change[]): Promise<'saved' | 'missing' | 'unknown'> {
  const told = await readInstruments(watchlistId);
  if (typeof told === 'string') return told;
  list.confirmed = told;
  return isSame(told, list.sent) || isSame(applyChanges(told, sent), told) ? 'saved' : 'missing';
}

/** After a write: an answer that is under way may be from before it, and is asked for again. */
export const outdateReads = (): void => void useGetWatchlistsEndpoint.updateData({}, () => {});
