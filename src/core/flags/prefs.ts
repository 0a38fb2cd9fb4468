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
type Change = {
  key: string;
  update: (value: never) => unknown;
  /** What became of it here, which outlives the app. */
  value: unknown;
  /** What it was; absent where that isn't known. */
  before?: { value: unknown };
};

const byKey = z.record(z.string(), z.unknown());
/** By whose they are, and key. */
const storage = new LocalStorageClient({
  unsentPrefs: createLocalStorageMap('document-dir', byKey),
  /** What they were before. */
  replacedPrefs: createLocalStorageMap('document-dir', byKey),
});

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

const isSame = (one: unknown, other: unknown): boolean => JSON.stringify(one ?? null) === JSON.stringify(other ?? null);

/** What another device has chosen since stays. */
const createChoice = (key: string, value: unknown, before: Change['before']): Change => ({
  ...{ key, value, before },
  update: (kept) => (typeof value !== 'object' && before && !isSame(kept, before.value) ? kept : merge(kept, value)),
});

/** What the service hasn't got yet, and the end of the requests so far. Replaced when the group becomes someone else's. */
function createGroup(type: KeptPrefType) {
  const owner = `${type} ${getSessionStamp()[`${type}Id`]}`;
  const replaced = storage.get('replacedPrefs')[owner] ?? {};
  const changes = Object.entries(storage.get('unsentPrefs')[owner] ?? {}).flatMap(([key, raw]): Change[] => {
    if (!Object.hasOwn(PrefConfig[type], key)) return [];
    const value: unknown = parsePrefRawValue(type, key as never, raw);
    return [createChoice(key, value, Object.hasOwn(replaced, key) ? { value: replaced[key] } : undefined)];
  });
  return { owner, changes, turn: Promise.resolve(), isRepeating: false };
}
type Group = ReturnType<typeof createGroup> & { /** Since the service has told them. */ shown?: Record<string, unknown> };
const groups: Record<KeptPrefType, Group> = { customer: createGroup('customer'), account: createGroup('account') };

/** A browser's other tabs keep theirs beside them. */
function keepUnsent({ owner, changes }: Group, keys: readonly string[]): void {
  const unsent = keys.map((key) => ({ key, own: changes.filter((change) => change.key === key) }));
  void storage.update('unsentPrefs', ({ value }) => {
    const kept = (value[owner] ??= {});
    for (const { key, own } of unsent) {
      if (own.length > 0) kept[key] = own.reduce((earlier: unknown, change) => merge(earlier, change.value), undefined);
      else delete kept[key];
    }
  });
  void storage.update('replacedPrefs', ({ value }) => {
    const kept = (value[owner] ??= {});
    for (const { key, own } of unsent) {
      if (own[0]?.before) kept[key] = own[0].before.value ?? null;
      else delete kept[key];
    }
  });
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
    const read = await get.execute({});
    if (isOvertaken() || !read.ok || !getReduxState(selectIsLoaded(type)) || group.changes.length === 0) return;
    const changes = [...group.changes];
    const values = getReduxState(selectValues(type));
    const keys = uniq(changes.map(({ key }) => key));
    const outcome = await save.execute({ body: keys.map((key) => ({ key, value: JSON.stringify(values[key]) })) });
    const isRefused = !outcome.ok && isRefusal(outcome.error) && getExceptionName(outcome.error.info) !== 'SessionEnded';
    // Whole values do no harm when they arrive twice. By then another device may have chosen, too.
    if (!outcome.ok && !isRefused) return get.invalidate({});
    group.changes.splice(0, changes.length);
    keepUnsent(group, keys);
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

const getDefault = (type: KeptPrefType, key: string) => (PrefConfig[type][key as never] as { defaultValue: unknown }).defaultValue;

/** Changes that the service hasn't got yet are made again, on what it keeps. */
export function storePrefs(entries: PrefsResponse, type: KeptPrefType): void {
  const prefs: Record<string, unknown> = {};
  for (const { key, value } of entries) {
    if (Object.hasOwn(PrefConfig[type], key)) prefs[key] = parsePrefRawValue(type, key as never, value);
  }
  for (const { key, update } of groups[type].changes) prefs[key] = update((prefs[key] ?? getDefault(type, key)) as never);
  groups[type].shown = { ...prefs };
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
  const { shown } = groups[type];
  const before = shown && { value: shown[key] ?? getDefault(type, key) };
  if (shown) shown[key] = value;
  send(type, createChoice(key, value, before));
}

function send(type: KeptPrefType, change: Change): void {
  groups[type].changes.push(change);
  keepUnsent(groups[type], [change.key]);
  void sync(type);
}

export function* prefsWorkflow() {
  yield takeEvery(prefsSlice.actions.fetch.type, fetchCustomerAndAccountPrefs);
  yield takeEvery(prefsSlice.actions.setAndPersist.type, persist);
}
