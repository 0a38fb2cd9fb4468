/*
 * Compares loading 500 stored entries through the storage engine and client with just reading the
 * files in their directory. The entries are written once; then each round times the bare reading
 * and a full start in turn. A last start checks that the values really come back, after which the
 * disks are removed.
 */
import { readFile, readdir } from 'node:fs/promises';
import { z } from 'zod';
import { LocalStorageClient, type LocalStorageEntry } from '@/core/storage/localStorageClient';
import { LocalStorageEngine } from '@/core/storage/localStorageEngine';
import { createDisk, removeDisks } from '@/core/storage/testing';
import { countRounds, median } from './tools';

const ENTRIES = 500;
const ROUNDS = countRounds(30);

const schema = z.record(z.string(), z.object({ isOpen: z.boolean(), order: z.array(z.string()), openedAt: z.number() }));
const value = Object.fromEntries(
  Array.from({ length: 5 }, (_, index) => [
    `account-${index}`,
    { isOpen: index % 2 === 0, order: ['pies', 'orders', 'cash'], openedAt: index },
  ]),
);

/**
 * Sealing hands the text back unchanged, so that no encryption is part of the time.
 */
const noSecrets = async () => ({ seal: async (text: string) => text, unseal: async (text: string) => text });

/** What the stored entries add, at the start of the app, to reading their files. */
export async function run(): Promise<{ name: string; value: number; aim: number }> {
  const disk = createDisk(noSecrets);
  // Makes a new engine and client each time, so that nothing loaded earlier is at hand in memory;
  // only the disk is shared.
  const start = async () => {
    const engine = new LocalStorageEngine(disk);
    const entries: Record<string, LocalStorageEntry<typeof value>> = {};
    for (let index = 0; index < ENTRIES; index++) entries[`entry${index}`] = { location: 'document-dir', schema, defaultValue: {} };
    const client = new LocalStorageClient(entries, engine);
    await engine.init();
    return client;
  };
  const client = await start();
  await Promise.all(Array.from({ length: ENTRIES }, (_, index) => client.set(`entry${index}`, value)));

  const directory = `${disk.FileSystemDirectories.document}storage/`;
  // Reads the files at once rather than one by one, and neither parses nor checks them.
  const readBare = async () => Promise.all((await readdir(directory)).map((name) => readFile(directory + name, 'utf8')));

  const times = { bare: [] as number[], entries: [] as number[] };
  for (let round = 0; round < ROUNDS; round++) {
    times.bare.push(await measure(readBare));
    times.entries.push(await measure(start));
  }
  // An entry that wasn't loaded would give its default, an empty object, so the lookup would end
  // in undefined and not in the 4 written for `account-4`.
  if ((await start()).get('entry499')['account-4']?.openedAt !== 4) throw new Error('The entries were not loaded');
  removeDisks();
  return {
    name: `${ENTRIES} entries loaded at the start, against their files read bare`,
    value: median(times.entries) / median(times.bare),
    aim: 2,
  };
}

/**
 * Times the action until its promise resolves; if it rejects, the error goes on to the caller and
 * ends the run.
 */
async function measure(action: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await action();
  return performance.now() - start;
}
