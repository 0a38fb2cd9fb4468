/*
 * Backs the storage engine with real files, giving every created disk its own temporary directory,
 * which is remembered here until all are removed together.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { mkdir, readFile, readdir, rename, rm, stat, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { StorageDevice } from './localStorageEngine';

const directories: string[] = [];

/** To be called in the end. */
export function removeDisks(): void {
  // Emptying the list while reading it keeps a second call from going over the same directories.
  for (const directory of directories.splice(0)) rmSync(directory, { recursive: true, force: true });
}

/** Storage in a new directory of this machine's disk, for tests and measurements. */
export function createDisk(openSecureStore: StorageDevice['openSecureStore']): StorageDevice {
  const directory = mkdtempSync(join(tmpdir(), 'storage-'));
  directories.push(directory);
  return {
    FileSystemDirectories: { document: `${directory}/document/`, cache: `${directory}/cache/` },
    openSecureStore,
    // Any failure of stat counts as absence, not just a missing file.
    getFileInfo: (uri) =>
      stat(uri).then(
        ({ size }) => ({ exists: true, size }),
        () => ({ exists: false }),
      ),
    mkdir: async (uri) => void (await mkdir(uri, { recursive: true })),
    // Replaces an existing target, which StoredTexts relies on when it overwrites a value.
    moveFile: ({ from, to }) => rename(from, to),
    deleteFile: (uri) => rm(uri),
    readFileAsString: (uri) => readFile(uri, 'utf8'),
    writeFileAsString: (uri, text) => writeFile(uri, text),
    readDirectory: async (uri) => {
      // A directory that can't be listed, such as one not yet made, reads as empty.
      const entries = await readdir(uri, { withFileTypes: true }).catch(() => []);
      // Skips subdirectories: storage/ also holds large/ and secure/, which are loaded as places
      // of their own.
      const names = entries.filter((entry) => entry.isFile()).map((entry) => entry.name);
      return Promise.all(names.map(async (name): Promise<[string, string]> => [name, await readFile(uri + name, 'utf8')]));
    },
  };
}
