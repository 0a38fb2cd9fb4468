import { hashKey } from '@tanstack/react-query';
import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry, waitForLocalStorageInit } from '@/core/storage/localStorageClient';
import { reportError } from '@/core/util/reportError';

export type PersistenceKey = string | (() => string | number | null | undefined);
type Payload = Record<string, unknown>;

const ENTRY = 'persistedEndpointAnswers';

export const endpointPersistenceStorage = new LocalStorageClient({
  /** By endpoint and persistence key, as JSON texts. */
  [ENTRY]: createLocalStorageEntry({
    location: 'cache-dir',
    schema: z.record(z.string(), z.record(z.string(), z.string())),
    defaultValue: {},
  }),
});

/** Until then `getData` doesn't see them. */
export const waitForEndpointPersistenceInit = waitForLocalStorageInit;

/** For a real log-out, in the same turn as the end of the session; not for a renewal or a change of account. */
export const deletePersistedAnswers = (): Promise<void> => endpointPersistenceStorage.resetToDefault(ENTRY);

/** Keeps an endpoint's last answers on the device, each under a key that tells whose it is. */
export class EndpointPersistence {
  constructor(
    private readonly endpointId: string,
    private readonly options: { key: PersistenceKey },
    private readonly schema: z.ZodType = z.unknown(),
  ) {}

  getPersistenceKey(payload: Payload): string {
    return JSON.stringify(Object.keys(payload).length > 0 ? [this.getKey(), payload] : [this.getKey()]);
  }

  /** Without a key, while nobody is logged in, nothing is kept. */
  persistData(payload: Payload, data: unknown): Promise<void> {
    if (this.getKey() === null) return Promise.resolve();
    const key = this.getPersistenceKey(payload);
    const text = JSON.stringify(data);
    if (__DEV__ && this.read(text) === undefined) {
      reportError(new Error('The answer is kept for nothing: its own schema refuses or changes it'), this.endpointId);
    }
    return endpointPersistenceStorage.update(ENTRY, (draft) => {
      (draft.value[this.endpointId] ??= {})[key] = text;
    });
  }

  getData(payload: Payload): unknown {
    const text = endpointPersistenceStorage.get(ENTRY)[this.endpointId]?.[this.getPersistenceKey(payload)];
    return text === undefined ? undefined : this.read(text);
  }

  /** A predicate is asked about every payload, whoever's answer it is; without an argument all go. */
  resetData(target: Payload | ((payload: Payload) => boolean) = () => true): void {
    const isMatch =
      typeof target === 'function'
        ? (key: string) => target((JSON.parse(key) as [unknown, Payload?])[1] ?? {})
        : (key: string) => key === this.getPersistenceKey(target);
    const keys = Object.keys(endpointPersistenceStorage.get(ENTRY)[this.endpointId] ?? {}).filter(isMatch);
    if (keys.length === 0) return;
    void endpointPersistenceStorage.update(ENTRY, ({ value }) => {
      for (const key of keys) delete value[this.endpointId]?.[key];
    });
  }

  private getKey(): string | number | null {
    const { key } = this.options;
    return (typeof key === 'function' ? key() : key) ?? null;
  }

  /** Nothing unless the schema still accepts the answer and leaves it as it is: one that divides by 100 would do so twice. */
  private read(text: string): unknown {
    const stored: unknown = JSON.parse(text);
    if (stored === null) return null;
    const result = this.schema.safeParse(stored);
    return result.success && hashKey([result.data]) === hashKey([stored]) ? result.data : undefined;
  }
}
