import { readBrowserFile } from './browserFiles';
import type * as phone from './privateFiles';

/** By their addresses; the page holds them in memory alone, and they end with it. */
const owners = new Map<string, string>();

function keep(owner: string, content: Blob): string {
  const uri = URL.createObjectURL(content);
  owners.set(uri, owner);
  return uri;
}

export const writePrivateFile: typeof phone.writePrivateFile = async (owner, _name, content) => keep(owner, new Blob([content]));

export const copyPrivateFile: typeof phone.copyPrivateFile = async (owner, _name, from) => keep(owner, await readBrowserFile(from));

export const deletePrivateFile: typeof phone.deletePrivateFile = async (uri) => {
  URL.revokeObjectURL(uri);
  owners.delete(uri);
};

export const deletePrivateFiles: typeof phone.deletePrivateFiles = async (owner) => {
  for (const [uri, own] of [...owners]) if (owner === undefined || own === owner) await deletePrivateFile(uri);
};
