import { type Draft, produce } from 'immer';
import { useCallback, useEffect, useSyncExternalStore } from 'react';
import { z } from 'zod';
import { useEventCallback } from '@/core/util/hooks';
import { localStorageEngine } from './localStorageEngine';

export type LocalStorageEntry<Value> = {
  /** "secure" for secrets, "own-file" for large values, "cache-dir" for what the platform may delete. */
  location: 'document-dir' | 'cache-dir' | 'own-file' | 'secure';
  schema: z.ZodType<Value>;
  defaultValue: Value;
};

type KeyOf<Values> = keyof Values & string;
type Listener<Value> = (value: Value, previousValue: Value) => void;

export function createLocalStorageEntry<Value>(
  entry: Omit<LocalStorageEntry<Value>, 'defaultValue'> & { defaultValue: NoInfer<Value> },
): LocalStorageEntry<Value> {
  return entry;
}

/** One value for each account, customer or whatever the keys name; none to begin with. */
export const createLocalStorageMap = <Value>(
  location: LocalStorageEntry<Value>['location'],
  schema: z.ZodType<Value>,
): LocalStorageEntry<Record<string, Value>> => ({ location, schema: z.record(z.string(), schema), defaultValue: {} });

/** Typed access to entries that survive a restart. Keys are unique in the whole app; `LocalStorageArea` takes those made while it runs. */
export class LocalStorageClient<Values extends object> {
  constructor(
    entries: { [Key in keyof Values]: LocalStorageEntry<Values[Key]> },
    private readonly engine = localStorageEngine,
  ) {
    for (const key in entries) engine.addEntry(key, entries[key]);
  }

  /** The default until the stored value is loaded. Treat it as immutable. */
  readonly get = <Key extends KeyOf<Values>>(key: Key): Values[Key] => this.engine.get(key) as Values[Key];

  /** True while nothing is stored. */
  readonly getIsDefaultValue = (key: KeyOf<Values>): boolean => this.engine.getIsDefaultValue(key);

  /** `get` gives the new value at once. Settles when it is stored; nobody has to catch a rejection. */
  readonly set = <Key extends KeyOf<Values>>(key: Key, value: Values[Key]): Promise<void> => this.engine.set(key, value);

  /** The recipe changes `draft.value` in place. Before the stored value is loaded, it runs a second time, on that value. */
  readonly update = <Key extends KeyOf<Values>>(key: Key, recipe: (draft: Draft<{ value: Values[Key] }>) => void): Promise<void> =>
    this.engine.change(key, (value) => produce({ value: value as Values[Key] }, (draft) => void recipe(draft)).value);

  readonly resetToDefault = (key: KeyOf<Values>): Promise<void> => this.engine.resetToDefault(key);

  /** A browser's other tabs write too: until this settles, `get` gives what this one knew. Never rejects. */
  readonly reload = (key: KeyOf<Values>): Promise<void> => this.engine.reload(key);

  /** Calls the listener after every later change, the loading of the stored value included. */
  readonly subscribe = <Key extends KeyOf<Values>>(key: Key, listener: Listener<Values[Key]>): (() => void) =>
    this.engine.subscribe(key, listener as Listener<unknown>);
}

/** Loads all stored values. Nothing is read or written before. */
export const initLocalStorage = (): Promise<void> => localStorageEngine.init();

/** Never rejects. */
export const waitForLocalStorageInit = (): Promise<void> => localStorageEngine.waitForInit();

/** Settles once a device has answered that was too slow for the start. Absent when all is read. */
export const getUnreadStorage = (): Promise<void> | undefined => localStorageEngine.getUnread();

/** Moves a stored value, unchanged, to another key of the same client. */
export function migrateLocalStorageEntry<Values extends object, OldKey extends KeyOf<Values>, NewKey extends KeyOf<Values>>(
  client: LocalStorageClient<Values>,
  oldKey: OldKey,
  newKey: Values[OldKey] extends Values[NewKey] ? NewKey : never,
): Promise<void> {
  return convertLocalStorageEntry(client, oldKey, newKey, (value: unknown) => value as Values[NewKey]);
}

/** Never rejects: what fails is reported, stays under the old key, and can be tried again at the next start. */
export async function convertLocalStorageEntry<Values extends object, OldKey extends KeyOf<Values>, NewKey extends KeyOf<Values>>(
  client: LocalStorageClient<Values>,
  oldKey: OldKey,
  newKey: NewKey,
  convert: (value: Values[OldKey]) => Values[NewKey],
): Promise<void> {
  if (client.getIsDefaultValue(oldKey)) return;
  try {
    await client.set(newKey, convert(client.get(oldKey)));
    await client.resetToDefault(oldKey);
  } catch {
    // Reported where it failed.
  }
}

export function useLocalStorageValue<Values extends object, Key extends KeyOf<Values>>(
  client: LocalStorageClient<Values>,
  key: Key,
): Values[Key] {
  const subscribe = useCallback((onChange: () => void) => client.subscribe(key, onChange), [client, key]);
  return useSyncExternalStore(subscribe, () => client.get(key));
}

export function useLocalStorageListener<Values extends object, Key extends KeyOf<Values>>(
  client: LocalStorageClient<Values>,
  key: Key,
  listener: Listener<Values[Key]>,
): void {
  const call = useEventCallback(listener);
  useEffect(() => client.subscribe(key, call), [client, key, call]);
}
