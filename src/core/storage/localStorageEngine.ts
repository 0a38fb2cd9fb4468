import { createListeners } from '@/core/util/createListeners';
import { reportError } from '@/core/util/reportError';
import { isSessionStopped } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { listenToPlatformAppState } from '@/platform/appState';
import * as files from '@/platform/files';
import { hasOtherTabs } from '@/platform/otherTabs';
import { openSecureStore } from '@/platform/secureStore';
import type { LocalStorageEntry } from './localStorageClient';
import { type StorageFiles, StoredTexts } from './storedTexts';

export type StorageDevice = StorageFiles & Pick<typeof files, 'FileSystemDirectories'> & { openSecureStore: typeof openSecureStore };

type Listener = (value: unknown, previousValue: unknown) => void;
type State = { value: unknown; isDefault: boolean };
type Change = (state: State) => State;

type Place = {
  texts: StoredTexts;
  /** Rejects while the place can't be read, and nothing is written there: only deletions are made all the same. */
  loading: Promise<void>;
  /** What no entry has asked for yet; absent until the place is read. */
  unclaimed?: Map<string, string>;
};

/** How long anybody waits for a device that may never answer. */
const PATIENCE = 4 * Time.SECOND;

/** Before a deletion that failed is made again. */
const FIRST_PAUSE: number = Time.SECOND;

const inTime = <Value>(answer: Promise<Value>): Promise<Value> =>
  Promise.race([answer, delay(PATIENCE).then(() => Promise.reject(new Error("The device doesn't answer")))]);

type Slot = {
  key: string;
  entry: LocalStorageEntry<unknown>;
  place: Place;
  state: State;
  listeners: ReturnType<typeof createListeners<Listener>>;
  /** Since the last write. They are made again on what is stored: it may not have been known yet, and other tabs write too. */
  changes: Change[];
  /** Never rejects. */
  lastWrite: Promise<void>;
  /** Hasn't begun, and will take the value of that moment. */
  nextWrite?: Promise<void>;
  /** The device still has an older value, or none. */
  isUnwritten?: boolean;
};

/** Holds every entry's value in memory and keeps the device's copy up to date. */
export class LocalStorageEngine {
  private readonly slots = new Map<string, Slot>();
  private readonly places: Record<LocalStorageEntry<unknown>['location'], Place>;
  private begin = (): void => {};
  private readonly begun = new Promise<void>((resolve) => (this.begin = resolve));
  private readonly ready: Promise<void>;
  private finishReading = (): void => {};
  private unread?: Promise<void> = new Promise((resolve) => (this.finishReading = resolve));

  constructor({ openSecureStore: openSeal, FileSystemDirectories: { document, cache }, ...device }: StorageDevice) {
    const place = (directory: string, seal?: typeof openSeal): Place => {
      const opened: Place = { texts: new StoredTexts(device, directory, seal), loading: this.begun.then(() => this.load(opened)) };
      return opened;
    };
    this.places = {
      'document-dir': place(`${document}storage/`),
      'cache-dir': place(`${cache}storage/`),
      'own-file': place(`${document}storage/large/`),
      secure: place(`${document}storage/secure/`, openSeal),
    };
    this.ready = Promise.allSettled(Object.values(this.places).map(({ loading }) => loading)).then(() => {});
  }

  /** Nothing is read or written before. */
  init(): Promise<void> {
    this.begin();
    return this.ready;
  }

  waitForInit(): Promise<void> {
    return this.ready;
  }

  /** What nobody waited for any longer: settles once it is read. Absent when nothing is missing. */
  getUnread(): Promise<void> | undefined {
    return this.unread;
  }

  addEntry(key: string, entry: LocalStorageEntry<unknown>): void {
    const existing = this.slots.get(key);
    if (existing) {
      // In development a module may be loaded again.
      if (process.env.NODE_ENV !== 'development') throw new Error(`Two storage entries are called "${key}"`);
      existing.entry = entry;
      return;
    }
    const place = this.places[entry.location];
    const state = { value: entry.defaultValue, isDefault: true };
    const listeners = createListeners<Listener>(`Following "${key}"`);
    const slot = { key, entry, place, state, listeners, changes: [], lastWrite: Promise.resolve() };
    this.slots.set(key, slot);
    if (place.unclaimed) this.takeStored(slot, place.unclaimed);
  }

  hasEntry(key: string): boolean {
    return this.slots.has(key);
  }

  /** Whether an entry has asked for them yet or not. */
  getStoredKeys(prefix: string): string[] {
    const claimed = [...this.slots.values()].filter(({ state }) => !state.isDefault).map(({ key }) => key);
    const unclaimed = Object.values(this.places).flatMap((place) => [...(place.unclaimed?.keys() ?? [])]);
    return [...claimed, ...unclaimed].filter((key) => key.startsWith(prefix));
  }

  get(key: string): unknown {
    return this.slot(key).state.value;
  }

  getIsDefaultValue(key: string): boolean {
    return this.slot(key).state.isDefault;
  }

  set(key: string, value: unknown): Promise<void> {
    return this.replace(this.slot(key), { value, isDefault: false });
  }

  /** `recipe` may run a second time, on what is stored by then. */
  change(key: string, recipe: (value: unknown) => unknown): Promise<void> {
    return this.apply(this.slot(key), ({ value }) => ({ value: recipe(value), isDefault: false }));
  }

  resetToDefault(key: string): Promise<void> {
    const slot = this.slot(key);
    return this.replace(slot, { value: slot.entry.defaultValue, isDefault: true });
  }

  /** Takes over what another tab of the browser has stored since. What can't be read leaves the value as it is. */
  async reload(key: string): Promise<void> {
    const slot = this.slot(key);
    // What is stored arrives by itself.
    if (!slot.place.unclaimed) return;
    try {
      await inTime(slot.lastWrite);
      await inTime(takeOverStored(slot));
    } catch (error) {
      reportError(error, `Reading "${key}" again`);
    }
  }

  subscribe(key: string, listener: Listener): () => void {
    return this.slot(key).listeners.add(listener);
  }

  private slot(key: string): Slot {
    const slot = this.slots.get(key);
    if (!slot) throw new Error(`There is no storage entry "${key}"`);
    return slot;
  }

  private replace(slot: Slot, state: State): Promise<void> {
    slot.isUnwritten = true;
    return this.apply(slot, () => state);
  }

  private apply(slot: Slot, change: Change): Promise<void> {
    const state = change(slot.state);
    slot.changes.push(change);
    assign(slot, state);
    return this.store(slot);
  }

  private async load(place: Place): Promise<void> {
    const read: Promise<void> = place.texts.load().then((texts) => {
      // Perhaps later than anybody waited.
      place.loading = read;
      for (const slot of this.slots.values()) if (slot.place === place) this.takeStored(slot, texts);
      place.unclaimed = texts;
      if (!Object.values(this.places).every(({ unclaimed }) => unclaimed)) return;
      this.unread = undefined;
      this.finishReading();
    });
    read.catch(() => {
      // Much can't be read before the phone is first unlocked.
      const stop = listenToPlatformAppState((status) => {
        if (status !== 'active') return;
        stop();
        place.loading = this.load(place);
        place.loading.catch(() => {});
      });
    });
    try {
      await inTime(read);
    } catch (error) {
      reportError(error, 'Reading stored values');
      throw error;
    }
  }

  private takeStored(slot: Slot, texts: Map<string, string>): void {
    const text = texts.get(slot.key);
    texts.delete(slot.key);
    const stored = text === undefined ? undefined : parse(slot, text);
    if (stored) assign(slot, slot.changes.reduce(replay, stored));
    if (slot.changes.length > 0) void this.store(slot);
  }

  /** Calls made before a write begins share it. Rejects when it fails; who doesn't care needn't catch that. */
  private store(slot: Slot, pause = FIRST_PAUSE): Promise<void> {
    if (slot.nextWrite) return slot.nextWrite;
    const written = slot.lastWrite
      .then(() => slot.place.loading)
      .catch((error: unknown) => {
        if (!slot.state.isDefault) throw error;
      })
      .finally(() => (slot.nextWrite = undefined))
      .then(() => write(slot));
    slot.nextWrite = written;
    slot.lastWrite = written.catch((error: unknown) => {
      if (pause === FIRST_PAUSE) reportError(error, `Storing "${slot.key}"`);
      // Somebody who logged out must not be logged in by the next start.
      setTimeout(() => {
        if (slot.isUnwritten && slot.state.isDefault) void this.store(slot, Math.min(2 * pause, Time.MINUTE));
      }, pause);
    });
    return written;
  }
}

async function write(slot: Slot): Promise<void> {
  if (hasOtherTabs) await takeOverStored(slot).catch((error: unknown) => reportError(error, `Reading "${slot.key}" before a change`));
  if (isSessionStopped()) return;
  const { key, state, place } = slot;
  slot.changes = [];
  slot.isUnwritten = true;
  if (state.isDefault) await place.texts.delete(key);
  else await place.texts.write(key, JSON.stringify(acceptAsStored(slot, state.value)) ?? '');
  slot.isUnwritten = false;
}

/** Leaves what was changed here since, and what was replaced as a whole or couldn't be written. */
async function takeOverStored(slot: Slot): Promise<void> {
  if (slot.isUnwritten) return;
  const { changes } = slot;
  const text = await slot.place.texts.read(slot.key);
  // A write has begun meanwhile.
  if (slot.isUnwritten || slot.changes !== changes) return;
  const stored = text === undefined ? { value: slot.entry.defaultValue, isDefault: true } : parse(slot, text);
  const state = stored && changes.reduce(replay, stored);
  if (state && JSON.stringify(state.value) !== JSON.stringify(slot.state.value)) assign(slot, state);
}

function assign(slot: Slot, state: State): void {
  const previous = slot.state.value;
  slot.state = state;
  slot.listeners.run(state.value, previous);
}

/** Nothing for what the schema refuses. It stays on the device until it is overwritten: a later version may read it again. */
function parse(slot: Slot, text: string): State | undefined {
  try {
    return { value: accept(slot, text === '' ? undefined : JSON.parse(text)), isDefault: false };
  } catch {
    reportError(new Error(`The stored value of "${slot.key}" is unreadable`), 'Reading stored values');
  }
}

/** Without the fields that the schema doesn't name: what isn't meant to be kept never reaches the device. */
function accept({ key, entry }: Slot, value: unknown): unknown {
  const result = entry.schema.safeParse(value);
  // Not the schema's own error, which may hold the value.
  if (!result.success) throw new Error(`The value of "${key}" doesn't fit its schema`);
  return result.data;
}

/** A field that is undefined won't be stored, though the schema may refuse it here. */
function acceptAsStored(slot: Slot, value: unknown): unknown {
  try {
    return accept(slot, value);
  } catch {
    return accept(slot, JSON.parse(JSON.stringify(value) ?? 'null'));
  }
}

function replay(state: State, change: Change): State {
  try {
    return change(state);
  } catch (error) {
    reportError(error, 'Changing a stored value');
    return state;
  }
}

export const localStorageEngine = new LocalStorageEngine({ ...files, openSecureStore });
