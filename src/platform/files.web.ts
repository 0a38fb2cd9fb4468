/*
 * Keeps files in the browser's IndexedDB, with the whole URI as the key. Texts are stored as
 * strings and bytes as Blobs, and reading converts whichever it finds to what was asked for.
 */
import { del, set } from 'idb-keyval';
import { fromBase64, toBase64 } from '@/platform/base64';
import { browserFiles, getBrowserFileSize, readBrowserFile, readContent, readTexts } from '@/platform/browserFiles';
import type * as phone from '@/platform/files';

export const FileSystemDirectories: typeof phone.FileSystemDirectories = { document: 'file:///document/', cache: 'file:///cache/' };

export const getFileInfo: typeof phone.getFileInfo = async (uri) => {
  const size = await getBrowserFileSize(uri);
  return { exists: size !== undefined, size };
};

/** A file's URI is all that there is of its directory. */
export const mkdir: typeof phone.mkdir = async () => {};

/**
 * The copy comes first: if it fails, the source is still there.
 */
export const moveFile: typeof phone.moveFile = async ({ from, to }) => {
  await copyFile({ from, to });
  await deleteFile(from);
};

/**
 * The source may also be a blob: or data: URI, whose content is thereby kept beyond the page.
 */
export const copyFile: typeof phone.copyFile = async ({ from, to }) => set(to, await readContent(from), browserFiles());

/**
 * A blob: URI has no entry in the store; revoking it lets the browser free its memory. A missing
 * file is no error here.
 */
export const deleteFile: typeof phone.deleteFile = async (uri) =>
  uri.startsWith('blob:') ? URL.revokeObjectURL(uri) : del(uri, browserFiles());

export const readFileAsString: typeof phone.readFileAsString = async (uri, { encoding } = {}) => {
  if (encoding === 'base64') return toBase64(new Uint8Array(await (await readBrowserFile(uri)).arrayBuffer()));
  const content = await readContent(uri);
  return typeof content === 'string' ? content : content.text();
};

/**
 * What comes as Base64 is stored as a Blob, so readDirectory, which returns only strings, passes
 * over it.
 */
export const writeFileAsString: typeof phone.writeFileAsString = async (uri, text, { encoding } = {}) =>
  set(uri, encoding === 'base64' ? new Blob([fromBase64(text)]) : text, browserFiles());

export const writeFileAsBytes: typeof phone.writeFileAsBytes = (uri, bytes) => set(uri, new Blob([bytes]), browserFiles());

export const readDirectory: typeof phone.readDirectory = readTexts;
