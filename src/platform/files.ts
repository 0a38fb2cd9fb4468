import { Directory, File, Paths } from 'expo-file-system';

export type FileInfo = { exists: boolean; size?: number };
export type FileTextOptions = { encoding?: 'utf8' | 'base64' };

/** URIs that end in a slash. The platform may empty the cache. */
export const FileSystemDirectories = { document: Paths.document.uri, cache: Paths.cache.uri };

/** File names that people chose may hold characters that mean something else in a URI. */
const fileAt = (uri: string): File =>
  new File(
    uri.startsWith('file:')
      ? uri
          .replace(/%(?![\da-f]{2})/gi, '%25')
          .replace(/\?/g, '%3F')
          .replace(/#/g, '%23')
      : uri,
  );

export async function getFileInfo(uri: string): Promise<FileInfo> {
  const { exists, size } = fileAt(uri).info();
  return { exists, size };
}

export async function mkdir(uri: string): Promise<void> {
  new Directory(uri).create({ intermediates: true, idempotent: true });
}

/** Replaces what is at `to`. */
export const moveFile = ({ from, to }: { from: string; to: string }): Promise<void> => fileAt(from).move(fileAt(to), { overwrite: true });

/** Replaces what is at `to`. */
export const copyFile = ({ from, to }: { from: string; to: string }): Promise<void> => fileAt(from).copy(fileAt(to), { overwrite: true });

/** Rejects when there is no such file. */
export async function deleteFile(uri: string): Promise<void> {
  fileAt(uri).delete();
}

export const readFileAsString = (uri: string, { encoding }: FileTextOptions = {}): Promise<string> =>
  encoding === 'base64' ? fileAt(uri).base64() : fileAt(uri).text();

export const writeFileAsString = (uri: string, text: string, options?: FileTextOptions): Promise<void> => fileAt(uri).write(text, options);

export const writeFileAsBytes = (uri: string, bytes: Uint8Array<ArrayBuffer>): Promise<void> => fileAt(uri).write(bytes);

/** The texts of a directory's files by name, null for one that can't be read; nothing when there is no such directory. */
export async function readDirectory(uri: string): Promise<[name: string, text: string | null][]> {
  const directory = new Directory(uri);
  const files = directory.exists ? directory.list().filter((entry) => entry instanceof File) : [];
  return Promise.all(files.map(async (file): Promise<[string, string | null]> => [file.name, await file.text().catch(() => null)]));
}
