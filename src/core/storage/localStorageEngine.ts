import type { LocalStorageEntry } from './localStorageClient';

type Listener = (value: unknown, previousValue: unknown) => void;

type Slot = {
  entry: LocalStorageEntry<unknown>;
  value: unknown;
  isDefault: boolean;
  listeners: Set<Listener>;
};

const slots = new Map<string, Slot>();

export function addEntry(key: string, entry: LocalStorageEntry<unknown>): void {
  if (slots.has(key)) throw new Error(`Two storage entries are called "${key}"`);
  slots.set(key, { entry, value: entry.defaultValue, isDefault: true, listeners: new Set() });
}

export const get = (key: string): unknown => slotOf(key).value;

export const getIsDefaultValue = (key: string): boolean => slotOf(key).isDefault;

export function change(key: string, recipe: (value: unknown) => unknown): Promise<void> {
  const slot = slotOf(key);
  assign(slot, recipe(slot.value), false);
  return Promise.resolve();
}

export function resetToDefault(key: string): Promise<void> {
  const slot = slotOf(key);
  assign(slot, slot.entry.defaultValue, true);
  return Promise.resolve();
}

export function subscribe(key: string, listener: Listener): () => void {
  const { listeners } = slotOf(key);
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export async function init(): Promise<void> {}

export const waitForInit = (): Promise<void> => Promise.resolve();

function assign(slot: Slot, value: unknown, isDefault: boolean): void {
  const previous = slot.value;
  slot.value = value;
  slot.isDefault = isDefault;
  for (const listener of [...slot.listeners]) listener(value, previous);
}

function slotOf(key: string): Slot {
  const slot = slots.get(key);
  if (!slot) throw new Error(`There is no storage entry "${key}"`);
  return slot;
}
