import { takeEvery } from 'redux-saga/effects';
import { z } from 'zod';
import { logException } from '@/core/analytics/crashReporter';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { getExceptionName, isRefusal } from '@/core/api/endpointErrors';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { uniq } from '@/core/util/collections';
import { repeatUntilDone } from '@/core/util/keepTrying';
import { getSessionStamp, onAccountReset, onCustomerReset } from '@/core/util/session';
import { PrefConfig, type Prefs, parsePrefRawValue } from './prefConfig';
import { type PrefValue, type PrefsState, prefsSlice } from './prefsSlice';

export const PrefsResponseSchema = z.array(z.object({ key: z.string(), value: z.unknown() }));
type PrefsResponse = z.infer<typeof PrefsResponseSchema>;

export const useGetCustomerPrefs = createUseEndpoint({
  endpoint: {
    route: { name: 'getCustomerPrefs', method: 'GET', path: '/frontend-data/customers/entries', response: PrefsResponseSchema },
    options: { retryAttempts: 2 },
  },
  writeTo: (entries) => storePrefs(entries, 'customer'),
  globalCacheResetLevel: 1,
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

export const useGetAccountPrefs = createUseEndpoint({
  endpoint: {
    route: { name: 'getAccountPrefs', method: 'GET', path: '/frontend-data/accounts/entries', response: PrefsResponseSchema },
    options: { retryAttempts: 2 },
  },
  writeTo: (entries) => storePrefs(entries, 'account'),
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

export const useSaveCustomerPrefs = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'saveCustomerPrefs',
      method: 'PUT',
      path: '/frontend-data/customers/entries',
      payload: { body: PrefsResponseSchema },
    },
    options: { isIdempotent: true },
  },
});

export const useSaveAccountPrefs = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'saveAccountPrefs', method: 'PUT', path: '/frontend-data/accounts/entries', payload: { body: PrefsResponseSchema } },
    options: { isIdempotent: true },
  },
});

type KeptPrefs = Prefs['customer'] & Prefs['account'];
type Change = { key: string; update: (value: never) => unknown; /** What became of it here, which outlives the app. */ value: unknown };

/** By whose they are, and key. */
const storage = new LocalStorageClient({ unsentPrefs: createLocalStorageMap('document-dir', z.record(z.string(), z.unknown())) });

const endpoints = {
  customer: { get: useGetCustomerPrefs, save: useSaveCustomerPrefs },
  account: { get: useGetAccountPrefs, save: useSaveAccountPrefs },
};
type KeptPrefType = keyof typeof endpoints;

/** Lists and maps only grow. */
function merge(earlier: unknown, value: unknown): unknown {
  if (Array.isArray(value)) return uniq([...((earlier as unknown[] | undefined) ?? []), ...value]);
  return typeof value === 'object' ? { ...(earlier as object | undefined), ...value } : value;
}

/** What the service hasn't got yet, and the end of the requests so far. Replaced when the group becomes someone else's. */
function createGroup(type: KeptPrefType) {
  const owner = `${type} ${getSessionStamp()[`${type}Id`]}`;
  const changes = Object.entries(storage.get('unsentPrefs')[owner] ?? {}).flatMap(([key, raw]): Change[] => {
    if (!Object.hasOwn(PrefConfig[type], key)) return [];
    const value: unknown = parsePrefRawValue(type, key as never, raw);
    return [{ key, value, update: (kept) => merge(kept, value) }];
  });
  return { owner, changes, turn: Promise.resolve(), isRepeating: false };
}
const groups = { customer: createGroup('customer'), account: createGroup('account') };

function keepUnsent({ owner, changes }: ReturnType<typeof createGroup>): void {
  const values: Record<string, unknown> = {};
  for (const { key, value } of changes) values[key] = merge(values[key], value);
  void storage.update('unsentPrefs', (draft) => void (draft.value[owner] = values));
}

const selectValues = (type: KeptPrefType) => (state: { prefs: PrefsState }) => state.prefs[type] as Record<string, unknown>;
const selectIsLoaded = (type: KeptPrefType) => (state: { prefs: PrefsState }) => state.prefs.downloadStateByPrefType[type] === 'succeeded';

/** Loads the group unless it is there, and only then sends what was changed: defaults never replace what the service keeps. */
function sync(type: KeptPrefType): Promise<void> {
  const group = groups[type];
  const { get, save } = endpoints[type];
  const isOvertaken = () => groups[type] !== group;
  const run = async () => {
    if (isOvertaken()) return;
    await get.execute({});
    if (isOvertaken() || !getReduxState(selectIsLoaded(type)) || group.changes.length === 0) return;
    const changes = [...group.changes];
    const values = getReduxState(selectValues(type));
    const keys = uniq(changes.map(({ key }) => key));
    const outcome = await save.execute({ body: keys.map((key) => ({ key, value: JSON.stringify(values[key]) })) });
    const isRefused = !outcome.ok && isRefusal(outcome.error) && getExceptionName(outcome.error.info) !== 'SessionEnded';
    // Whole values do no harm when they arrive twice.
    if (!outcome.ok && !isRefused) return;
    group.changes.splice(0, changes.length);
    keepUnsent(group);
    if (!isRefused || isOvertaken()) return;
    // Show what is true.
    get.invalidate({});
    await get.execute({});
  };
  group.turn = group.turn.then(run).catch((error: unknown) => logException(error, { team: 'frontend-core' }));
  void group.turn.then(() => void sendLater(type));
  return group.turn;
}

/** Until the service has what the customer sees. */
async function sendLater(type: KeptPrefType): Promise<void> {
  const group = groups[type];
  if (group.isRepeating || group.changes.length === 0) return;
  group.isRepeating = true;
  await repeatUntilDone(async () => {
    if (groups[type] === group) await sync(type);
    return groups[type] !== group || group.changes.length === 0;
  });
  group.isRepeating = false;
}

/** Changes that the service hasn't got yet are made again, on what it keeps. */
export function storePrefs(entries: PrefsResponse, type: KeptPrefType): void {
  const prefs: Record<string, unknown> = {};
  for (const { key, value } of entries) {
    if (Object.hasOwn(PrefConfig[type], key)) prefs[key] = parsePrefRawValue(type, key as never, value);
  }
  for (const { key, update } of groups[type].changes) {
    const { defaultValue } = PrefConfig[type][key as never] as { defaultValue: unknown };
    prefs[key] = update((prefs[key] ?? defaultValue) as never);
  }
  dispatch(prefsSlice.actions.setMultipleAndMergeWithInitial({ type, prefs, downloadState: 'succeeded' }));
}

/** Called once at start-up, after the store is built. */
export function startPrefs(): void {
  const empty = (type: KeptPrefType) => () => {
    groups[type] = createGroup(type);
    dispatch(prefsSlice.actions.reset(type));
  };
  onCustomerReset(empty('customer'));
  onAccountReset(empty('account'));
}

/** After each log-in and change of account. Never rejects: a group that can't be loaded stays as it is. */
export async function fetchCustomerAndAccountPrefs(): Promise<void> {
  await Promise.all([sync('customer'), sync('account')]);
}

/** The customer's preferences, loaded first when they aren't there yet. */
export async function getCustomerPrefs(): Promise<Prefs['customer']> {
  await sync('customer');
  return getReduxState(selectValues('customer')) as Prefs['customer'];
}

/** For a return to the app: another device may have switched something off that orders go by. */
export async function refreshCustomerPrefs(): Promise<void> {
  useGetCustomerPrefs.invalidate({});
  await sync('customer');
}

/** Adds to a list or a map: to the one at hand, and to the one that the service keeps when that isn't loaded yet. */
export function updateAndPersist<Key extends keyof KeptPrefs>(key: Key, update: (value: KeptPrefs[Key]) => KeptPrefs[Key]): void {
  const type = key in PrefConfig.customer ? 'customer' : 'account';
  const value = update(getReduxState(selectValues(type))[key] as KeptPrefs[Key]);
  dispatch(prefsSlice.actions.set({ type, key, value } as PrefValue));
  send(type, { key, value, update });
}

function persist({ payload: { type, key } }: ReturnType<typeof prefsSlice.actions.setAndPersist>): void {
  const value = getReduxState(selectValues(type))[key];
  send(type, { key, value, update: () => value });
}

function send(type: KeptPrefType, change: Change): void {
  groups[type].changes.push(change);
  keepUnsent(groups[type]);
  void sync(type);
}

export function* prefsWorkflow() {
  yield takeEvery(prefsSlice.actions.fetch.type, fetchCustomerAndAccountPrefs);
  yield takeEvery(prefsSlice.actions.setAndPersist.type, persist);
}
