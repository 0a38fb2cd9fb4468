import { getBaseURL } from '@/core/api/apiConfiguration';
import { DOWNLOAD_TIMEOUT, fetchFile, readContent } from '@/core/storage/files';
import { PrivateFiles } from '@/core/storage/privateFiles';

/** A private copy of what the customer has sent before, by the name that the service gave it. `owner` deletes it. */
export async function downloadUploadedFile(fileName: string, owner = 'uploaded-documents'): Promise<string> {
  const url = `${getBaseURL()}/rest/v1/customer-documents/uploads/${encodeURIComponent(fileName)}`;
  // Where several are fetched at once, the last ones may have to wait for the others.
  return PrivateFiles.keep(owner, fileName, await fetchFile(url, readContent, DOWNLOAD_TIMEOUT));
}
