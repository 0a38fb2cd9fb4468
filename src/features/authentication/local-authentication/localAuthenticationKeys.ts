import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { caesar } from '@/core/util/text';
import { identifyEnrolledBiometrics } from '@/platform/biometrics';
import type { KeyPair } from '@/platform/createSigner';
import { useGetAuthorizationChallengeEndpoint, useSetBiometricRSAPublicKeyEndpoint } from '../localAuthenticationEndpoints';

/** One pair a customer. The private key never leaves the device. */
export const localAuthenticationStorage = new LocalStorageClient({
  usedDeviceIdForKeys: createLocalStorageEntry<string | undefined>({
    location: 'document-dir',
    schema: z.string().optional(),
    defaultValue: undefined,
  }),
  biometricsRsaPublicKeyByCustomerId: createLocalStorageMap('secure', z.string().optional()),
  biometricsRsaPrivateKeyByCustomerId: createLocalStorageMap('secure', z.string().optional()),
  /** The fingers and faces that were on the phone when the password was last typed there. */
  knownBiometricsByCustomerId: createLocalStorageMap('secure', z.string().optional()),
});
const { get, set, update, resetToDefault } = localAuthenticationStorage;

export const getKnownBiometrics = (customerId: string): string | undefined => get('knownBiometricsByCustomerId')[customerId];

export async function trustBiometrics(customerId: string): Promise<void> {
  const present = await identifyEnrolledBiometrics();
  if (present) await update('knownBiometricsByCustomerId', ({ value }) => void (value[customerId] = present));
}

/** The service knows a key by its device. */
export function dropKeysOfOtherDevice(deviceId: string): void {
  if (get('usedDeviceIdForKeys') === deviceId) return;
  void set('usedDeviceIdForKeys', deviceId);
  void resetToDefault('biometricsRsaPublicKeyByCustomerId');
  void resetToDefault('biometricsRsaPrivateKeyByCustomerId');
}

/** A new pair counts once the service has its public key. */
export async function generateOrGetBiometricRsaKeys(customerId: string, isNewWanted: boolean): Promise<KeyPair | undefined> {
  const stored = {
    public: get('biometricsRsaPublicKeyByCustomerId')[customerId],
    private: get('biometricsRsaPrivateKeyByCustomerId')[customerId],
  };
  if (!isNewWanted && stored.public && stored.private) return stored as KeyPair;
  const stamp = getSessionStamp();
  const keys = await import('@/platform/signingKeys').then(({ generateKeyPair }) => generateKeyPair());
  // The service would take it for somebody else's.
  if (!isCurrentSession(stamp)) return undefined;
  const result = await useSetBiometricRSAPublicKeyEndpoint.execute({ body: { publicKey: keys.public } });
  if (!result.ok) return void result.error.handle();
  await Promise.all([
    update('biometricsRsaPublicKeyByCustomerId', ({ value }) => void (value[customerId] = keys.public)),
    update('biometricsRsaPrivateKeyByCustomerId', ({ value }) => void (value[customerId] = keys.private)),
  ]);
  return keys;
}

/** The service does the same with its challenge, and checks the signature against that. */
export async function getAuthorizationChallenge(): Promise<string | undefined> {
  const result = await useGetAuthorizationChallengeEndpoint.execute({});
  if (!result.ok) return undefined;
  const { text, shift } = settings.authorisationChallenge;
  const { md5 } = await import('@noble/hashes/legacy.js');
  return bytesToHex(md5(utf8ToBytes(caesar(result.data.value + text, shift))));
}

export async function signChallenge(privateKey: string, message: string): Promise<string> {
  const { sign } = await import('@/platform/signingKeys');
  return sign(privateKey.trim(), message);
}
