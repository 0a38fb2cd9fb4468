import { hashKey } from '@tanstack/query-core';
import type { z } from 'zod';
import { parseSafely } from '@/core/schemas/tolerant';
import { LocalStorageArea } from '@/core/storage/localStorageArea';
import { reportError } from '@/core/util/reportError';
import { isSessionResetting } from '@/core/util/session';

export type PersistenceOptions = {
  /** A function gives whose answers they are: the customer's or the account's id. */
  key: string | (() => string | number | null | undefined);
  /** "secure" for answers that may hold account or card numbers. Their payload is no secret. */
  location?: keyof typeof endpointPersistenceStorage;
};
type Payload = Record<string, unknown>;

/** Holds answers as JSON texts, each in a file of its own. */
const endpointPersistenceStorage = {
  'cache-dir': new LocalStorageArea('endpointAnswers', 'cache-dir'),
  secure: new LocalStorageArea('secureEndpointAnswers', 'secure'),
};

/** For a real log-out, in the same turn as the end of the session; not for a renewal or a change of account. */
export async function deletePersistedAnswers(): Promise<void> {
  await Promise.all(Object.values(endpointPersistenceStorage).flatMap((area) => area.keys().map((key) => area.delete(key))));
}

/** Keeps an endpoint's last answers on the device, each under a key that tells whose it is. */
export class EndpointPersistence {
  private readonly storage: LocalStorageArea;

  constructor(
    private readonly endpointId: string,
    private readonly options: PersistenceOptions,
    private readonly schema?: z.ZodType,
  ) {
    this.storage = endpointPersistenceStorage[options.location ?? 'cache-dir'];
  }

  getPersistenceKey(payload: Payload): string {
    return JSON.stringify(Object.keys(payload).length > 0 ? [this.getKey(), payload] : [this.getKey()]);
  }

  /** Without a key, while nobody is logged in, nothing is kept. */
  persistData(payload: Payload, data: unknown): Promise<void> {
    if (this.getKey() === null) return Promise.resolve();
    const text = JSON.stringify(data);
    if (__DEV__ && this.accept(parse(text)) === undefined) {
      reportError(new Error('The answer is kept for nothing: its own schema refuses or changes it'), this.endpointId);
    }
    return this.storage.set(this.getStorageKey(payload), text);
  }

  getData(payload: Payload): unknown {
    // The key may still be that of the one who leaves, and the answer would stay for the next.
    if (isSessionResetting()) return undefined;
    const key = this.getStorageKey(payload);
    const text = this.storage.get(key);
    if (typeof text !== 'string') return undefined;
    const stored = parse(text);
    if (stored !== undefined) return this.accept(stored);
    reportError(new Error('The kept answer is damaged'), this.endpointId);
    void this.storage.delete(key);
  }

  /** A predicate is asked about every payload, whoever's answer it is; without an argument all go. */
  resetData(target: Payload | ((payload: Payload) => boolean) = () => true): void {
    if (typeof target !== 'function') return void this.storage.delete(this.getStorageKey(target));
    const prefix = `${this.endpointId} `;
    for (const key of this.storage.keys()) {
      if (!key.startsWith(prefix)) continue;
      const owner = parse(key.slice(prefix.length)) as [unknown, Payload?] | undefined;
      if (!owner || target(owner[1] ?? {})) void this.storage.delete(key);
    }
  }

  private getStorageKey(payload: Payload): string {
    return `${this.endpointId} ${this.getPersistenceKey(payload)}`;
  }

  private getKey(): string | number | null {
    const { key } = this.options;
    return (typeof key === 'function' ? key() : key) ?? null;
  }

  /** Nothing unless the schema still accepts the answer and leaves it as it is: one that divides by 100 would do so twice. */
  private accept(stored: unknown): unknown {
    if (stored === null) return null;
    if (!this.schema) return stored;
    const result = parseSafely(this.schema, stored);
    return result.success && hashKey([result.data]) === hashKey([stored]) ? result.data : undefined;
  }
}

/** Nothing for what was cut short. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
