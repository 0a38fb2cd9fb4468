import { mkdtempSync } from 'node:fs';
import { mkdir, readFile, readdir, rename, rm, stat, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { StorageDevice } from './localStorageEngine';

/** Storage on this machine's disk, for tests and measurements. Without a directory it gets a new one. */
export function createDisk(openSecureStore: StorageDevice['openSecureStore'], directory = mkdtempSync(join(tmpdir(), 'storage-'))) {
  const device: StorageDevice = {
    FileSystemDirectories: { document: `${directory}/document/`, cache: `${directory}/cache/` },
    openSecureStore,
    getFileInfo: (uri) =>
      stat(uri).then(
        ({ size }) => ({ exists: true, size }),
        () => ({ exists: false }),
      ),
    mkdir: async (uri) => void (await mkdir(uri, { recursive: true })),
    moveFile: ({ from, to }) => rename(from, to),
    deleteFile: (uri) => rm(uri),
    writeFileAsString: (uri, text) => writeFile(uri, text),
    readDirectory: async (uri) => {
      const entries = await readdir(uri, { withFileTypes: true }).catch(() => []);
      const names = entries.filter((entry) => entry.isFile()).map((entry) => entry.name);
      return Promise.all(names.map(async (name): Promise<[string, string]> => [name, await readFile(uri + name, 'utf8')]));
    },
  };
  return device;
}
