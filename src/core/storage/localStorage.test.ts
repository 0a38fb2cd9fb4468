/*
 * Runs the storage engine, its clients and an area against a disk made for the test or the
 * browser's database. A restart is a new engine and client on the same device, so what the second
 * one returns must have been stored by the first. Faults are made by overriding single functions
 * of the device: slow or failing writes, a locked phone, reads that don't answer. Two clients on
 * one device, each with its own engine, play two browser tabs. Errors reach a mock reporter, which
 * lets the tests count what was reported.
 */
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { waitFor } from '@testing-library/react';
import { z } from 'zod';
import { setErrorReporter } from '@/core/util/reportError';
import { hurryTimers } from '@/core/util/testing';
import * as browserFiles from '@/platform/files';
import { openSecureStore } from '@/platform/secureStore';
import { LocalStorageArea } from './localStorageArea';
import { LocalStorageClient, createLocalStorageEntry as entry, migrateLocalStorageEntry } from './localStorageClient';
import { LocalStorageEngine, type StorageDevice } from './localStorageEngine';
import { createDisk, removeDisks } from './testing';

hurryTimers();
afterAll(removeDisks);

const NumbersSchema = z.record(z.string(), z.number());
/**
 * One entry or more for each place a value can live. `nameV2` accepts both null and undefined, so
 * that a stored undefined can be told from its default, null.
 */
const entries = {
  counts: entry({ location: 'document-dir', schema: NumbersSchema, defaultValue: {} }),
  name: entry({ location: 'cache-dir', schema: z.string().optional(), defaultValue: undefined }),
  nameV2: entry({ location: 'document-dir', schema: z.string().nullish(), defaultValue: null }),
  texts: entry({ location: 'own-file', schema: z.array(z.string()), defaultValue: [] }),
  token: entry({ location: 'secure', schema: z.string().optional(), defaultValue: undefined }),
};

/** The app on `device`, started as often as it is called. */
function launch(device: StorageDevice) {
  const engine = new LocalStorageEngine(device);
  return { engine, client: new LocalStorageClient(entries, engine) };
}

/**
 * Waits for the stored values to load. Tests that need the time before that use `launch` and call
 * `init` themselves.
 */
async function start(device: StorageDevice) {
  const app = launch(device);
  await app.engine.init();
  return app.client;
}

const reports = jest.fn();
beforeEach(() => {
  reports.mockClear();
  // Errors are kept as text beside their context, and the calls are cleared before each test so
  // that the counts start at zero.
  setErrorReporter((error, context) => reports(context, String(error)));
});

/**
 * Includes subdirectories, so a value can't escape the search by lying deeper.
 */
const readAll = (directory: string): string[] =>
  readdirSync(directory, { recursive: true, withFileTypes: true })
    .filter((file) => file.isFile())
    .map((file) => readFileSync(join(file.parentPath, file.name), 'utf8'));

test('values change at once, with their listeners, and return to the default', async () => {
  const client = await start(createDisk(openSecureStore));
  const listener = jest.fn();
  const stop = client.subscribe('counts', listener);
  expect([client.get('counts'), client.getIsDefaultValue('counts')]).toEqual([{}, true]);

  // Not awaited yet: the next lines expect the change to be visible before anything is written.
  const written = client.update('counts', (draft) => {
    draft.value.a = 1;
  });
  // The arrow function returns the old number, 1, but it is the changed draft that must count.
  void client.update('counts', (draft) => draft.value.a!++);
  expect([client.get('counts'), client.getIsDefaultValue('counts')]).toEqual([{ a: 2 }, false]);
  await written;

  void client.resetToDefault('counts');
  expect(client.getIsDefaultValue('counts')).toBe(true);
  stop();
  void client.set('counts', { b: 1 });
  // Listeners get the new value, then the previous one. The last `set` came after `stop`, so there
  // is no fourth call.
  expect(listener.mock.calls).toEqual([
    [{ a: 1 }, {}],
    [{ a: 2 }, { a: 1 }],
    [{}, { a: 2 }],
  ]);
});

// Both devices are created once, when the table is built. The second is the platform's browser
// implementation itself.
test.each([
  ['files', createDisk(openSecureStore)],
  ["the browser's database", { ...browserFiles, openSecureStore }],
])('values survive a restart in %s', async (_, device) => {
  const token = 'secret'.repeat(7000);
  const client = await start(device);
  // Written together, so entries that are saved at the same moment mustn't overwrite one another.
  // `undefined` is included because JSON has no text for it, and a line break because it could
  // upset a format made of lines.
  await Promise.all([
    client.set('counts', { a: 1 }),
    client.set('name', 'Ada'),
    client.set('nameV2', undefined),
    client.set('texts', ['two\nlines']),
    client.set('token', token),
  ]);
  const again = await start(device);
  // The expected list follows the order of the keys in `entries`.
  expect(Object.keys(entries).map((key) => again.get(key as keyof typeof entries))).toEqual([
    { a: 1 },
    'Ada',
    undefined,
    ['two\nlines'],
    token,
  ]);
  // Going back to the default has to reach the device as well, or the old name would return with
  // the next start.
  await again.resetToDefault('name');
  expect((await start(device)).getIsDefaultValue('name')).toBe(true);
});

test('a secret of 40 kB is nowhere to be read', async () => {
  const disk = createDisk(openSecureStore);
  const client = await start(disk);
  await client.set('token', 'secret'.repeat(7000));
  await client.set('name', 'Ada');
  const contents = readAll(disk.FileSystemDirectories.document).concat(readAll(disk.FileSystemDirectories.cache)).join();
  // Shows that the search reads the stored contents at all; without it the two checks below could
  // pass on nothing.
  expect(contents).toContain('Ada');
  expect(contents).not.toContain('secret');
  // Six letters fill two whole base64 groups, so the repeated secret, encoded from its beginning,
  // would contain exactly this piece.
  expect(contents).not.toContain(btoa('secretsecret'));
});

test('what is changed before the stored values are loaded is changed on them', async () => {
  const disk = createDisk(openSecureStore);
  const before = await start(disk);
  await Promise.all([before.set('counts', { mine: 1, other: 5 }), before.set('name', 'Ada'), before.set('nameV2', 'Eve')]);

  // Launched without `init`: the client still has its defaults, although the disk already has
  // values.
  const { engine, client } = launch(disk);
  const [onCounts, onName] = [jest.fn(), jest.fn()];
  client.subscribe('counts', onCounts);
  client.subscribe('name', onName);
  // Applied to the default `{}` for now, which gives `{ mine: 2 }`. After loading, the same change
  // must land on `{ mine: 1, other: 5 }` and leave `other` alone.
  const written = client.update('counts', (draft) => {
    draft.value.mine = 2;
  });
  // A reset made this early counts as a change too: the stored 'Eve' must not come back with the
  // loading.
  void client.resetToDefault('nameV2');
  expect(client.get('counts')).toEqual({ mine: 2 });

  await engine.init();
  expect([client.get('counts'), client.get('nameV2')]).toEqual([{ mine: 2, other: 5 }, null]);
  // Two calls: one for the early change and one when the stored values joined it.
  expect(onCounts.mock.calls).toEqual([
    [{ mine: 2 }, {}],
    [{ mine: 2, other: 5 }, { mine: 2 }],
  ]);
  // Nobody changed this entry, so its listener hears once, when the stored value replaces the
  // default.
  expect(onName.mock.calls).toEqual([['Ada', undefined]]);
  await written;
  expect((await start(disk)).get('counts')).toEqual({ mine: 2, other: 5 });
});

test('a client that is created later has its stored values at once', async () => {
  const disk = createDisk(openSecureStore);
  // The second engine loads before any client has declared `late`, so it must keep the value until
  // one does.
  const engines = [new LocalStorageEngine(disk), new LocalStorageEngine(disk)] as const;
  const late = { late: entry({ location: 'secure', schema: NumbersSchema, defaultValue: {} }) };
  await engines[0].init();
  await new LocalStorageClient(late, engines[0]).set('late', { a: 1 });
  await engines[1].init();
  expect(new LocalStorageClient(late, engines[1]).get('late')).toEqual({ a: 1 });
  // A key belongs to one client per engine. A second claim throws and names the key.
  expect(() => new LocalStorageClient(late, engines[1])).toThrow('late');
});

test('the last value wins, however long each write takes', async () => {
  const disk = createDisk(openSecureStore);
  let delay = 30;
  const client = await start({
    ...disk,
    async writeFileAsString(uri, text) {
      // The first write is held up by 20 ms, the second by 10 and the third by 0. If they ran side
      // by side, the oldest value would arrive last and win.
      await new Promise((resolve) => setTimeout(resolve, (delay -= 10)));
      await disk.writeFileAsString(uri, text);
    },
  });
  const writes = [];
  for (const name of ['first', 'second', 'third']) {
    writes.push(client.set('name', name));
    // Lets a write begin before the next value is set, so that the values aren't simply joined
    // into one write.
    await new Promise((resolve) => setTimeout(resolve, 1));
  }
  await Promise.all(writes);
  expect((await start(disk)).get('name')).toBe('third');
});

test.each([
  ['before the old file is gone', false, 'old'],
  ['when the old file is gone', true, 'new'],
])('the app ends between writing a file and replacing the old one, %s', async (_, isOldGone, expected) => {
  const disk = createDisk(openSecureStore);
  await (await start(disk)).set('name', 'old');
  const client = await start({
    ...disk,
    // Stops the replacement halfway: the new content has been written, but not moved to its place.
    // Depending on the row, the old file still stands or is already deleted.
    async moveFile({ to }) {
      if (isOldGone) await disk.deleteFile(to);
      throw new Error('The app ended');
    },
  });
  await expect(client.set('name', 'new')).rejects.toThrow('The app ended');

  const again = await start(disk);
  // While the old file exists it counts. Once it is gone, the start must recover the value from
  // the file that was waiting to be moved.
  expect(again.get('name')).toBe(expected);
  // The reset must also remove what the interrupted write left behind, or the next start would
  // recover it again.
  await again.resetToDefault('name');
  expect((await start(disk)).get('name')).toBeUndefined();
});

test('a damaged file is set aside and reported, and costs no other entry', async () => {
  const disk = createDisk(openSecureStore);
  const client = await start(disk);
  await Promise.all([client.set('counts', { a: 1 }), client.set('nameV2', 'Eve'), client.set('token', 'T')]);
  const directory = `${disk.FileSystemDirectories.document}storage/`;
  // The length is tested first, so that entries with other names, which may be directories, aren't
  // read.
  const file = readdirSync(directory).find((name) => name.length === 64 && readFileSync(directory + name, 'utf8').includes('Eve'))!;
  // Cutting off the last three characters imitates a write that ended too early.
  writeFileSync(directory + file, readFileSync(directory + file, 'utf8').slice(0, -3));

  const again = await start(disk);
  // `counts` shares the directory with the damaged entry and still loads; `nameV2` falls back to
  // its default.
  expect([again.get('counts'), again.get('nameV2'), again.get('token')]).toEqual([{ a: 1 }, null, 'T']);
  // The damaged file keeps its name and is moved, not deleted.
  expect(readdirSync(`${directory}damaged`)).toEqual([file]);
  expect(reports).toHaveBeenCalledTimes(1);
});

test('a value that its schema no longer accepts is never handed out', async () => {
  const disk = createDisk(openSecureStore);
  await (await start(disk)).set('counts', { a: 1 });
  const engine = new LocalStorageEngine(disk);
  // The same key as before, now declared as a list of strings, while the disk still has `{ a: 1
  // }`. The client must give the default and report the mismatch once.
  const client = new LocalStorageClient(
    { counts: entry({ location: 'document-dir', schema: z.array(z.string()), defaultValue: [] }) },
    engine,
  );
  await engine.init();
  expect([client.get('counts'), client.getIsDefaultValue('counts')]).toEqual([[], true]);
  expect(reports).toHaveBeenCalledTimes(1);
});

test('what a locked phone withholds arrives when the app comes to the front, and is not overwritten', async () => {
  const disk = createDisk(openSecureStore);
  const before = await start(disk);
  await Promise.all([before.set('token', 'T'), before.set('counts', { mine: 1, other: 5 })]);

  let isLocked = true;
  // The page counts as hidden while the phone is locked, so that unlocking can be announced by the
  // event below.
  jest.spyOn(document, 'visibilityState', 'get').mockImplementation(() => (isLocked ? 'hidden' : 'visible'));
  const client = await start({
    ...disk,
    openSecureStore: () => (isLocked ? Promise.reject(new Error('Locked')) : openSecureStore()),
    // The files are listed, but without their text: the engine can tell a file it may not read yet
    // from one that doesn't exist.
    readDirectory: async (uri) => (await disk.readDirectory(uri)).map(([name, text]) => [name, isLocked ? null : text]),
  });
  expect([client.get('token'), client.get('counts')]).toEqual([undefined, {}]);
  const changes = [
    client.update('token', (draft) => void (draft.value += '!')),
    client.update('counts', (draft) => void (draft.value.mine = 2)),
  ];
  // The callers are told that nothing was stored, but the changes stay pending in the client.
  expect((await Promise.allSettled(changes)).map(({ status }) => status)).toEqual(['rejected', 'rejected']);

  isLocked = false;
  // Subscribed before the event is sent, so that the loading can't be missed. Each promise
  // resolves with the new value, the listener's first argument.
  const loaded = (['token', 'counts'] as const).map((key) => new Promise((resolve) => client.subscribe(key, resolve)));
  document.dispatchEvent(new Event('visibilitychange'));
  expect(await Promise.all(loaded)).toEqual(['T!', { mine: 2, other: 5 }]);
  // Changes nothing: awaiting these updates gives the pending writes time to finish before the
  // restart reads the disk.
  await Promise.all([client.update('token', () => {}), client.update('counts', () => {})]);
  const again = await start(disk);
  expect([again.get('token'), again.get('counts')]).toEqual(['T!', { mine: 2, other: 5 }]);
});

describe('a log-out deletes the token', () => {
  let failure: Error | undefined;
  /** Fails as long as there is a failure. */
  const breakable = <Args extends unknown[]>(call: (...args: Args) => Promise<void>) =>
    jest.fn((...args: Args) => (failure ? Promise.reject(failure) : call(...args)));
  const createBreakableDisk = () => {
    const disk = createDisk(openSecureStore);
    // Writing and deleting fail together while `failure` is set. Reading still works, so a restart
    // can look at what is really stored.
    return { ...disk, writeFileAsString: breakable(disk.writeFileAsString), deleteFile: breakable(disk.deleteFile) };
  };
  afterEach(() => {
    // Cleared even when a test ends early, or the next one would start with a disk that refuses
    // everything.
    failure = undefined;
    jest.restoreAllMocks();
  });

  test('after a write that failed, and whose report did too', async () => {
    const disk = createBreakableDisk();
    const client = await start(disk);
    await client.set('token', 'T');
    // Even the reporter throws, which must not keep the later deletion from running.
    setErrorReporter(() => {
      throw new Error('The report');
    });
    jest.spyOn(console, 'warn').mockImplementation();
    failure = new DOMException('The disk is full', 'QuotaExceededError');
    await expect(client.set('token', 'T2')).rejects.toThrow('The disk is full');
    failure = undefined;
    // 'T' was stored and 'T2' was not. The reset has to remove the stored one although the write
    // before it failed.
    await client.resetToDefault('token');
    expect((await start(disk)).get('token')).toBeUndefined();
  });

  test.each([
    ['a disk', createBreakableDisk()],
    ["the browser's database", { ...browserFiles, openSecureStore }],
  ])('later, when %s refuses it at first, and says so', async (_, device) => {
    const client = await start(device);
    await client.set('token', 'T');
    failure = new Error('Busy');
    // `failure` doesn't reach the browser's database, so its reads are made to throw as well. In
    // the disk's row this spy has nothing to do with the refusal.
    const get = jest.spyOn(IDBObjectStore.prototype, 'get').mockImplementation(() => {
      throw failure;
    });
    // The caller must learn that the token is still there, and the failure is reported once.
    await expect(client.resetToDefault('token')).rejects.toThrow('Busy');
    expect(reports).toHaveBeenCalledTimes(1);
    failure = undefined;
    get.mockRestore();
    // The test doesn't ask again: the client itself has to repeat the deletion. Each attempt
    // starts a new app, so it sees the device and not the client's memory.
    await waitFor(async () => expect((await start(device)).get('token')).toBeUndefined());
  });

  test('though nothing could be read at the start', async () => {
    const disk = createDisk(openSecureStore);
    await (await start(disk)).set('token', 'T');
    // The token can't be read without the secure store, so this client doesn't know that one is
    // stored. Deleting must work regardless.
    const client = await start({ ...disk, openSecureStore: () => Promise.reject(new Error('No key')) });
    await client.resetToDefault('token');
    expect((await start(disk)).get('token')).toBeUndefined();
  });
});

test('a device that never answers holds up neither the start nor who waits for a value; what it answers late is taken over', async () => {
  const disk = createDisk(openSecureStore);
  await (await start(disk)).set('counts', { mine: 1, other: 5 });
  let answer = () => {};
  const answered = new Promise<void>((resolve) => (answer = resolve));
  // The directory stays unanswered until `answer` is called, and yet `start` has to return.
  const client = await start({ ...disk, readDirectory: (uri) => answered.then(() => disk.readDirectory(uri)) });
  expect(client.get('counts')).toEqual({});
  await client.reload('counts');
  // Rejected because nothing could be stored, but the change is kept, as the late answer shows:
  // `mine` becomes 2 on top of the stored values.
  await expect(client.update('counts', ({ value }) => void (value.mine = 2))).rejects.toThrow("doesn't answer");

  answer();
  await waitFor(() => expect(client.get('counts')).toEqual({ mine: 2, other: 5 }));
  // An empty change, awaited so that the merged value is on the disk before the restart.
  await client.update('counts', () => {});
  expect((await start(disk)).get('counts')).toEqual({ mine: 2, other: 5 });
});

test('a stored value moves to its new key, and stays where it is when that fails', async () => {
  const disk = createDisk(openSecureStore);
  const client = await start(disk);
  // Nothing is stored under the old key, so the new one must stay at its default and not receive
  // an undefined.
  await migrateLocalStorageEntry(client, 'name', 'nameV2');
  expect(client.getIsDefaultValue('nameV2')).toBe(true);

  await client.set('name', 'Ada');
  // Reads work but writes fail. The migration still resolves, and the old key must keep the value,
  // since it would otherwise be lost.
  const full = await start({ ...disk, writeFileAsString: () => Promise.reject(new Error('The disk is full')) });
  await migrateLocalStorageEntry(full, 'name', 'nameV2');
  const again = await start(disk);
  expect([again.get('name'), again.get('nameV2')]).toEqual(['Ada', null]);

  await migrateLocalStorageEntry(again, 'name', 'nameV2');
  expect([again.getIsDefaultValue('name'), again.get('nameV2')]).toEqual([true, 'Ada']);
});

test('an area finds and deletes what an earlier run left', async () => {
  const disk = createDisk(openSecureStore);
  const restart = async () => {
    const engine = new LocalStorageEngine(disk);
    await engine.init();
    return new LocalStorageArea('answers', 'cache-dir', engine);
  };
  // Quotes, slashes and 300 letters of two bytes each in UTF-8: more than common file systems
  // accept as a name, so the key can't simply be the file's name.
  const key = `7/getOrders["all",{"query":"${'é'.repeat(300)}/"}]`;
  const area = await restart();
  await Promise.all([area.set(key, { items: [1] }), area.set('8/getCash', null)]);

  const again = await restart();
  expect(again.keys().toSorted()).toEqual([key, '8/getCash']);
  // A stored null is a value; undefined means that nothing is stored under the key.
  expect([again.get(key), again.get('8/getCash'), again.get('9/getCash')]).toEqual([{ items: [1] }, null, undefined]);
  // The keys come from a fresh start, so deleting relies on what was found on the disk and not on
  // what this run has written.
  await Promise.all((await restart()).keys().map((stored) => again.delete(stored)));
  expect((await restart()).keys()).toEqual([]);
});

test('what another tab has stored since is there after a reload, unless this one has something newer', async () => {
  // A copy whose write function can be replaced further down while both tabs keep using it.
  const disk = { ...createDisk(openSecureStore) };
  const [tab, other] = [await start(disk), await start(disk)];
  await other.set('token', 'new');
  // The other tab's write isn't noticed by itself; it takes the reload.
  expect(tab.get('token')).toBeUndefined();
  await tab.reload('token');
  expect(tab.get('token')).toBe('new');

  await other.resetToDefault('token');
  const reloaded = tab.reload('token');
  // Set while the reload is still under way. What the reload finds is older by then and must not
  // replace it.
  void tab.set('token', 'newest');
  await reloaded;
  expect(tab.get('token')).toBe('newest');

  disk.writeFileAsString = () => Promise.reject(new Error('The disk is full'));
  // The write fails, so the value exists in this tab's memory alone. The reload must not trade it
  // for the older one on the disk.
  await tab.set('token', 'unwritten').catch(() => {});
  await tab.reload('token');
  expect(tab.get('token')).toBe('unwritten');
});

test('two tabs change the same entry: each keeps what the other has stored', async () => {
  const disk = createDisk(openSecureStore);
  const [tab, other] = [await start(disk), await start(disk)];
  await tab.set('counts', { mine: 1, both: 1 });
  // This tab started on an empty disk and hasn't seen `mine` and `both`. Its change must be
  // applied to what is stored now, not to its own empty map.
  await other.update('counts', ({ value }) => void (value.theirs = 1));
  const written = tab.update('counts', ({ value }) => void (value.both! += 1));
  // Both increments count exactly once, from 1 to 3, even though the stored value has gained
  // `theirs` in the meantime.
  void tab.update('counts', ({ value }) => void (value.both! += 1));
  await written;
  expect([tab, await start(disk)].map((each) => each.get('counts'))).toEqual(Array(2).fill({ mine: 1, both: 3, theirs: 1 }));

  // A deleted key must go from the stored value too, while `both` keeps the 3 that the first tab
  // wrote.
  await other.update('counts', ({ value }) => void delete value.mine);
  expect((await start(disk)).get('counts')).toEqual({ both: 3, theirs: 1 });

  // What a log-out has taken away stays away.
  await tab.resetToDefault('counts');
  // This tab last saw `both` and `theirs`. Writing its own copy would bring them back, so the
  // change must start from the default.
  await other.update('counts', ({ value }) => void (value.new = 1));
  expect((await start(disk)).get('counts')).toEqual({ new: 1 });
});
