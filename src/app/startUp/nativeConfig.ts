import { randomUUID } from 'expo-crypto';
import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { Versioning } from '@/core/util/versioning';
import type { NativeConfig } from '@/store/customer/appSlice';
import type { NativeMigrationData } from './migrateDataFromNative';

/** What the program that hosts the app hands over when it starts it; ours hands over nothing. */
export type ShellConfig = Partial<NativeConfig> & { migrationData?: NativeMigrationData };

const storage = new LocalStorageClient({
  // A backup takes the other places to the next phone, which would be this one to the service.
  installationId: createLocalStorageEntry({ location: 'secure', schema: z.string().nullable(), defaultValue: null }),
});

/** The same at every start. */
function getInstallationId(): string {
  const id = storage.get('installationId') ?? randomUUID();
  // One that is stored and was read too late stays.
  if (storage.getIsDefaultValue('installationId')) void storage.update('installationId', (draft) => void (draft.value ??= id));
  return id;
}

/** Call it once storage is ready. */
export const getNativeConfig = (shellConfig: Partial<NativeConfig>): NativeConfig => ({
  userAgent: globalThis.navigator?.userAgent ?? '',
  storeVersion: Versioning.storeVersion,
  ...shellConfig,
  deviceId: shellConfig.deviceId || getInstallationId(),
});
