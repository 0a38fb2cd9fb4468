import { reportError } from '@/core/util/reportError';
import { onCustomerReset } from '@/core/util/session';
import { copyPrivateFile, deletePrivateFile, deletePrivateFiles, writePrivateFile } from '@/platform/privateFiles';
import { getSafeFilename } from './files';

/**
 * For photos of identity cards, statements and the like: outside of backups, and in a browser in memory alone. Whoever keeps files here
 * deletes them when their flow ends; at log-out all of them go.
 */
export const PrivateFiles = {
  /** Takes the bytes or the address of another file. `owner` names the flow. Gives the address of the copy. */
  keep(owner: string, name: string, content: Uint8Array<ArrayBuffer> | string): Promise<string> {
    const safeName = toFileName(name);
    return typeof content === 'string' ? copyPrivateFile(owner, safeName, content) : writePrivateFile(owner, safeName, content);
  },
  delete: deletePrivateFile,
  deleteAll: (owner: string): Promise<void> => deletePrivateFiles(owner),
};

/** Of a name that anybody may have given. */
function toFileName(name: string): string {
  let safe = name;
  try {
    safe = getSafeFilename(name);
  } catch {
    safe = getSafeFilename(encodeURIComponent(name));
  }
  return safe.replace(/^\.+/, '').slice(-100) || 'file';
}

onCustomerReset(() => {
  deletePrivateFiles().catch((error) => reportError(error, 'Deleting private files'));
});
