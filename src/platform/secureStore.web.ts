import { get, update } from 'idb-keyval';
import { fromBase64, toBase64 } from '@/platform/base64';
import type * as phone from '@/platform/secureStore';

const KEY = 'storage-key';
const IV_LENGTH = 12;

export const getSharedSecureStoreEntryOptions: typeof phone.getSharedSecureStoreEntryOptions = () => ({});

/** The key lies in the page's database and can be used there, but never be read. */
export const openSecureStore: typeof phone.openSecureStore = async () => {
  const key = (await get<CryptoKey>(KEY)) ?? (await createKey());
  return {
    async seal(text) {
      const iv = crypto.getRandomValues(new Uint8Array(IV_LENGTH));
      const sealed = new Uint8Array(await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text)));
      const bytes = new Uint8Array(IV_LENGTH + sealed.length);
      bytes.set(iv);
      bytes.set(sealed, IV_LENGTH);
      return toBase64(bytes);
    },
    async unseal(text) {
      const bytes = fromBase64(text);
      const iv = bytes.subarray(0, IV_LENGTH);
      return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, bytes.subarray(IV_LENGTH)));
    },
  };
};

async function createKey(): Promise<CryptoKey> {
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  // Another tab may be starting too.
  await update<CryptoKey>(KEY, (stored) => stored ?? fresh);
  return (await get<CryptoKey>(KEY)) as CryptoKey;
}
