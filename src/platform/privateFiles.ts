import { randomUUID } from 'expo-crypto';
import { Directory, File, Paths } from 'expo-file-system';

/** Neither backups nor other apps see the cache. */
const getDirectory = (owner = ''): Directory => new Directory(Paths.cache, 'private', owner);

/** Each file lies in a directory of its own, so that it keeps its name. */
function createFile(owner: string, name: string): File {
  const directory = new Directory(getDirectory(owner), randomUUID());
  directory.create({ intermediates: true });
  return new File(directory, name);
}

export async function writePrivateFile(owner: string, name: string, content: Uint8Array<ArrayBuffer>): Promise<string> {
  const file = createFile(owner, name);
  await file.write(content);
  return file.uri;
}

export async function copyPrivateFile(owner: string, name: string, from: string): Promise<string> {
  const file = createFile(owner, name);
  await new File(from).copy(file);
  return file.uri;
}

export async function deletePrivateFile(uri: string): Promise<void> {
  const { parentDirectory } = new File(uri);
  if (parentDirectory.exists) parentDirectory.delete();
}

/** Without an owner, all that there are. */
export async function deletePrivateFiles(owner?: string): Promise<void> {
  const directory = getDirectory(owner);
  if (directory.exists) directory.delete();
}
