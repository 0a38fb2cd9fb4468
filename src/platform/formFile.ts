import { File as PhoneFile } from 'expo-file-system';

/** A file or data URI as a part of a form. Rejects when it can't be read. Without `mimeType` the file tells its own. */
export async function readFormFile(uri: string, name: string, mimeType?: string): Promise<Blob> {
  const isData = uri.startsWith('data:');
  const file = isData ? undefined : new PhoneFile(uri);
  const bytes = file ? await file.bytes() : decode(uri.slice(uri.indexOf(',') + 1));
  const type = mimeType ?? file?.type ?? '';
  // React Native makes no blobs of bytes; the phone's fetch takes whatever has `bytes`.
  return { name, type, bytes: async () => bytes } as unknown as Blob;
}

function decode(base64: string): Uint8Array {
  const text = atob(base64);
  const bytes = new Uint8Array(text.length);
  for (let index = 0; index < text.length; index++) bytes[index] = text.charCodeAt(index);
  return bytes;
}
