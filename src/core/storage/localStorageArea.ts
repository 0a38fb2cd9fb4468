import { z } from 'zod';
import type { LocalStorageEntry } from './localStorageClient';
import { localStorageEngine } from './localStorageEngine';

/** Values under keys that are made while the app runs, each in a file of its own. Who reads one checks its shape. */
export class LocalStorageArea {
  constructor(
    private readonly name: string,
    private readonly location: LocalStorageEntry<unknown>['location'],
    private readonly engine = localStorageEngine,
  ) {}

  get(key: string): unknown {
    return this.engine.get(this.entry(key));
  }

  set(key: string, value: unknown): Promise<void> {
    return this.engine.set(this.entry(key), value);
  }

  delete(key: string): Promise<void> {
    return this.engine.resetToDefault(this.entry(key));
  }

  /** Of all that is stored, also by earlier runs. */
  keys(): string[] {
    return this.engine.getStoredKeys(`${this.name}/`).map((key) => key.slice(this.name.length + 1));
  }

  private entry(key: string): string {
    const id = `${this.name}/${key}`;
    if (!this.engine.hasEntry(id)) this.engine.addEntry(id, { location: this.location, schema: z.unknown(), defaultValue: undefined });
    return id;
  }
}
