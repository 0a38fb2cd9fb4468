import { File as PhoneFile } from 'expo-file-system';
import { fromBase64 } from '@/platform/base64';

/** A file or data URI as a part of a form. Rejects when it can't be read. Without `mimeType` the file tells its own. */
export async function readFormFile(uri: string, getName: (type: string) => string, mimeType?: string): Promise<Blob> {
  const isData = uri.startsWith('data:');
  const file = isData ? undefined : new PhoneFile(uri);
  const bytes = file ? await file.bytes() : fromBase64(uri.slice(uri.indexOf(',') + 1));
  const type = mimeType ?? file?.type ?? '';
  // React Native makes no blobs of bytes; the phone's fetch takes whatever has `bytes`.
  return { name: getName(type), type, bytes: async () => bytes } as unknown as Blob;
}
