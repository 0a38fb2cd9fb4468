/*
 * Keeps two watchlist preferences on the device: the view mode, and the list last shown per
 * account. Reads return at once from the storage client, while writes return a promise. Accounts
 * are grouped by subsystem, so an id is looked up under `DEMO` or `LIVE` first.
 */
import { z } from 'zod';
import { type SubSystem, SubSystemSchema } from '@/core/schemas/accountKinds';
import { LocalStorageClient, createLocalStorageEntry, useLocalStorageValue } from '@/core/storage/localStorageClient';
import { type WatchlistsViewMode, WatchlistsViewModeSchema } from './watchlistSchemas';

const storage = new LocalStorageClient({
  watchlistsViewModePreference: createLocalStorageEntry<WatchlistsViewMode>({
    location: 'document-dir',
    schema: WatchlistsViewModeSchema,
    defaultValue: 'tiles',
  }),
  /** By account id, the list shown last. */
  activeWatchlistByAccountPreference: createLocalStorageEntry<Record<SubSystem, Record<string, number>>>({
    location: 'document-dir',
    schema: z.record(SubSystemSchema, z.record(z.string(), z.number())),
    defaultValue: { DEMO: {}, LIVE: {} },
  }),
});

/** One for the device. */
export const getWatchlistsViewMode = (): WatchlistsViewMode => storage.get('watchlistsViewModePreference');
export const setWatchlistsViewMode = (mode: WatchlistsViewMode): Promise<void> => storage.set('watchlistsViewModePreference', mode);
export const useWatchlistsViewMode = (): WatchlistsViewMode => useLocalStorageValue(storage, 'watchlistsViewModePreference');

type AccountKey = { accountId: number; subSystem: SubSystem };

/**
 * Undefined when nothing is remembered for the account. The id isn't compared with the lists that
 * exist.
 */
export const getActiveWatchlistIdLocalStorageValue = ({ accountId, subSystem }: AccountKey): number | undefined =>
  storage.get('activeWatchlistByAccountPreference')[subSystem]?.[accountId];

/**
 * Changes the stored value in place; `void` keeps the callback from returning the assigned number.
 * For account 7 in `DEMO` and list 12, `{ DEMO: {}, LIVE: {} }` becomes `{ DEMO: { 7: 12 }, LIVE:
 * {} }`.
 */
export const updateActiveWatchlistIdLocalStorageValue = ({
  accountId,
  subSystem,
  watchlistId,
}: AccountKey & { watchlistId: number }): Promise<void> =>
  storage.update('activeWatchlistByAccountPreference', ({ value }) => void ((value[subSystem] ??= {})[accountId] = watchlistId));
