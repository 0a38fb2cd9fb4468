import { readBrowserFile } from './browserFiles';
import type * as phone from './privateFiles';

/** By their addresses; the page holds them in memory alone, and they end with it. */
const files = new Map<string, { owner: string; name: string }>();

function keep(owner: string, name: string, content: Blob): string {
  const uri = URL.createObjectURL(content);
  files.set(uri, { owner, name });
  return uri;
}

/** Their addresses don't tell it. */
export const getPrivateFileName = (uri: string): string | undefined => files.get(uri)?.name;

export const writePrivateFile: typeof phone.writePrivateFile = async (owner, name, content) => keep(owner, name, new Blob([content]));

export const copyPrivateFile: typeof phone.copyPrivateFile = async (owner, name, from) => keep(owner, name, await readBrowserFile(from));

export const deletePrivateFile: typeof phone.deletePrivateFile = async (uri) => {
  URL.revokeObjectURL(uri);
  files.delete(uri);
};

export const deletePrivateFiles: typeof phone.deletePrivateFiles = async (owner) => {
  for (const [uri, file] of [...files]) if (owner === undefined || file.owner === owner) await deletePrivateFile(uri);
};
