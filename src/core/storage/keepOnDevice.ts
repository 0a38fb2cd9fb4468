import { original } from 'immer';
import type { Store } from '@/core/util/stores';
import type { LocalStorageClient } from './localStorageClient';

/**
 * Lets a store's field and a stored entry follow each other, from the module's loading on. A reset of the store leaves
 * what is stored alone.
 */
export function keepOnDevice<State, Values extends object, Key extends keyof Values & string>(
  store: Store<State>,
  field: { [Name in keyof State]: [State[Name], Values[Key]] extends [Values[Key], State[Name]] ? Name : never }[keyof State],
  client: LocalStorageClient<Values>,
  key: Key,
): void {
  const load = () => store.setState({ [field]: client.get(key) } as unknown as Partial<State>);
  load();
  client.subscribe(key, load);
  store.subscribe((state, previous) => {
    const before: unknown = previous[field];
    const next: unknown = state[field];
    if (state === store.getInitialState()) load();
    else if (next !== before && next !== client.get(key)) {
      void client.update(key, (draft: { value: unknown }) => {
        if (original(draft)?.value === before) draft.value = next;
        else draft.value = merge(draft.value, before, next);
      });
    }
  });
}

/** The stored value was loaded after the store's change: of a map, only the keys that were changed count. */
function merge(stored: unknown, before: unknown, next: unknown): unknown {
  if (!isMap(stored) || !isMap(before) || !isMap(next)) return next;
  const merged = { ...stored };
  for (const key of Object.keys({ ...before, ...next })) {
    if (next[key] === before[key]) continue;
    if (key in next) merged[key] = next[key];
    else delete merged[key];
  }
  return merged;
}

const isMap = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null && !Array.isArray(value);
