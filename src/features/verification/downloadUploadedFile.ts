import { getBaseURL } from '@/core/api/apiConfiguration';
import { fetchFile, readContent } from '@/core/storage/files';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';

/** A private copy of what the customer has sent before, by the name that the service gave it. `owner` deletes it. */
export async function downloadUploadedFile(fileName: string, owner = 'uploaded-documents'): Promise<string> {
  const stamp = getSessionStamp();
  const url = `${getBaseURL()}/rest/v1/customer-documents/uploads/${encodeURIComponent(fileName)}`;
  const content = await fetchFile(url, readContent);
  // Nothing of a customer arrives after they have left.
  if (!isCurrentSession(stamp)) throw new Error('The session has ended');
  return PrivateFiles.keep(owner, fileName, content);
}
