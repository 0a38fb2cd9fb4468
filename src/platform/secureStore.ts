import { AESEncryptionKey, AESSealedData, aesDecryptAsync, aesEncryptAsync } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';

export type Seal = {
  seal: (text: string) => Promise<string>;
  /** Rejects for a text that another key sealed, or that was changed. */
  unseal: (sealed: string) => Promise<string>;
};

const KEY = 'storage-key';

/** Readable from the first unlock after a restart, also while the phone is locked again. No backup takes it to another phone. */
export const getSharedSecureStoreEntryOptions = (): SecureStore.SecureStoreOptions => ({
  keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
});

/**
 * Protects texts of any length: the platform's key store may refuse large values, so it holds only the key.
 * Rejects while the key store can't be read.
 */
export async function openSecureStore(): Promise<Seal> {
  const options = getSharedSecureStoreEntryOptions();
  const stored = await SecureStore.getItemAsync(KEY, options);
  const key = stored ? await AESEncryptionKey.import(stored, 'base64') : await AESEncryptionKey.generate();
  if (!stored) await SecureStore.setItemAsync(KEY, await key.encoded('base64'), options);
  return {
    seal: async (text) => (await aesEncryptAsync(new TextEncoder().encode(text), key)).combined('base64') as Promise<string>,
    unseal: async (sealed) => new TextDecoder().decode(await aesDecryptAsync(AESSealedData.fromCombined(sealed), key)),
  };
}
