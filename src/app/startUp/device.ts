import { randomUUID } from 'expo-crypto';
import { deviceName } from 'expo-device';
import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';

const storage = new LocalStorageClient({
  installationId: createLocalStorageEntry({ location: 'document-dir', schema: z.string().nullable(), defaultValue: null }),
});

/** By which the service knows this installation: the same at every start. Call it once storage is ready. */
export function getInstallation(): { id: string; userAgent: string; model: string } {
  let id = storage.get('installationId');
  if (!id) {
    id = randomUUID();
    void storage.set('installationId', id);
  }
  return { id, userAgent: globalThis.navigator?.userAgent ?? '', model: deviceName ?? '' };
}
