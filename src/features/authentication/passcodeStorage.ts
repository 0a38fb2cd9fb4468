import { z } from 'zod';
import {
  LocalStorageClient,
  createLocalStorageEntry,
  createLocalStorageMap,
  useLocalStorageValue,
} from '@/core/storage/localStorageClient';
import { Time } from '@/core/util/time';
import { identifyEnrolledBiometrics } from '@/platform/biometrics';
import { hasOtherTabs } from '@/platform/otherTabs';
import { getCustomerId, useCustomerId } from '@/store/customer/customer';

export const PasscodeRequiredLength = 6;
/** Of customers who needn't have a passcode. */
export const LegacyPasscodeRequiredLength = 4;
export const PasscodeGracePeriodDefaultValue: number = Time.MINUTE;

const ConfigSchema = z.object({
  isBiometricsEnabled: z.boolean(),
  /** The fingers and faces that may unlock the app. */
  knownBiometrics: z.string().optional(),
  /** Since the last success. */
  failedAttempts: z.number(),
  gracePeriodMs: z.number().default(PasscodeGracePeriodDefaultValue),
  /** The customer left the lock to log in with their password instead. */
  isForgotten: z.boolean().optional(),
});
export type PasscodeConfig = z.infer<typeof ConfigSchema>;
const initialConfig: PasscodeConfig = { isBiometricsEnabled: false, failedAttempts: 0, gracePeriodMs: PasscodeGracePeriodDefaultValue };

/** Each customer has a passcode of their own on a device, which stays there when they log out. */
export const passcodeStorage = new LocalStorageClient({
  passcodeConfig: createLocalStorageMap('secure', ConfigSchema),
  passcodeValues: createLocalStorageMap('secure', z.string()),
  passcodeMigrationFirstPromptedByCustomerId: createLocalStorageMap('document-dir', z.number().optional()),
  passcodeMigrationLastPromptedByCustomerId: createLocalStorageMap('document-dir', z.number().optional()),
  // Of versions that had one passcode for the whole app.
  passcodeData: createLocalStorageEntry<PasscodeConfig | null>({
    location: 'document-dir',
    schema: ConfigSchema.nullable(),
    defaultValue: null,
  }),
  passcode: createLocalStorageEntry({ location: 'secure', schema: z.string(), defaultValue: '' }),
});

export function getPasscode(): string | undefined {
  const customerId = getCustomerId();
  // That of an older version counts before it has been moved.
  return customerId === undefined ? undefined : passcodeStorage.get('passcode') || passcodeStorage.get('passcodeValues')[customerId];
}
export const hasPasscode = (): boolean => Boolean(getPasscode());
export const getCurrentPasscodeLength = (): number => getPasscode()?.length ?? 0;
export const getPasscodeConfig = (): PasscodeConfig | undefined => passcodeStorage.get('passcodeConfig')[getCustomerId() ?? ''];
export const hasBiometricsEnabled = (): boolean => getPasscodeConfig()?.isBiometricsEnabled ?? false;
export const getGracePeriod = (): number => getPasscodeConfig()?.gracePeriodMs ?? PasscodeGracePeriodDefaultValue;

export const useCustomerPasscodeValue = (): string | undefined =>
  useLocalStorageValue(passcodeStorage, 'passcodeValues')[useCustomerId() ?? ''];
export const useCustomerPasscodeConfig = (): PasscodeConfig | undefined =>
  useLocalStorageValue(passcodeStorage, 'passcodeConfig')[useCustomerId() ?? ''];
export const usePasscodeGracePeriod = (): [ms: number, set: typeof setGracePeriod] => [
  useCustomerPasscodeConfig()?.gracePeriodMs ?? PasscodeGracePeriodDefaultValue,
  setGracePeriod,
];

/** Settles once it is written. Nothing is kept for nobody. */
export async function changePasscodeConfig(changes: Partial<PasscodeConfig>, customerId = getCustomerId()): Promise<void> {
  if (customerId === undefined) return;
  await passcodeStorage.update('passcodeConfig', ({ value }) => {
    value[customerId] = { ...initialConfig, ...value[customerId], ...changes };
  });
}
export const setGracePeriod = (gracePeriodMs: number): Promise<void> => changePasscodeConfig({ gracePeriodMs });
/** For who has just shown that it's them. After too many tries a phone can't tell whom it knows. */
export async function rememberBiometrics(changes: Partial<PasscodeConfig> = {}): Promise<void> {
  const knownBiometrics = (await identifyEnrolledBiometrics()) ?? getPasscodeConfig()?.knownBiometrics;
  await changePasscodeConfig({ ...changes, knownBiometrics });
}
export const enableBiometrics = (): Promise<void> => rememberBiometrics({ isBiometricsEnabled: true });
export const disableBiometrics = (): Promise<void> => changePasscodeConfig({ isBiometricsEnabled: false });
export const resetFailedAttempts = (customerId?: number): Promise<void> =>
  changePasscodeConfig({ failedAttempts: 0, isForgotten: undefined }, customerId);

export async function storePasscode(passcode: string): Promise<void> {
  const customerId = getCustomerId();
  if (customerId === undefined) throw new Error('Nobody is there to have a passcode');
  await Promise.all([
    passcodeStorage.update('passcodeValues', ({ value }) => void (value[customerId] = passcode)),
    changePasscodeConfig({ failedAttempts: 0, isForgotten: undefined }, customerId),
  ]);
}

/** Biometrics go too: they only ever stood in for it. */
export async function disablePasscode(customerId = getCustomerId()): Promise<void> {
  if (customerId === undefined) return;
  await Promise.all([
    passcodeStorage.update('passcodeValues', ({ value }) => void delete value[customerId]),
    changePasscodeConfig({ failedAttempts: 0, isBiometricsEnabled: false, isForgotten: undefined }, customerId),
  ]);
}

/** A browser's other tabs count attempts too, and may have changed the passcode. */
export async function reloadPasscode(): Promise<void> {
  if (hasOtherTabs) await Promise.all([passcodeStorage.reload('passcodeValues'), passcodeStorage.reload('passcodeConfig')]);
}
