import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { DeviceSchema } from '@/core/schemas/twoFactorAuth';
import { LocalStorageClient } from '@/core/storage/localStorageClient';
import { Time } from '@/core/util/time';
import { getAccountType, getCustomerId, getCustomerIsLoggedIn } from '@/store/customer/customer';
import {
  type TrustedDeviceConfirmation,
  trustedDeviceConfirmationCodeScreen,
  trustedDeviceConfirmationWarningScreen,
} from './trustedDeviceConfirmationScreens';

/** The warning is never shown. */
const NO_WARNING = -100;

const storage = new LocalStorageClient({
  /** By the customer's id, in milliseconds since the epoch. */
  codeFraudWarningLastAgreedAt: { location: 'document-dir', schema: z.record(z.string(), z.number()), defaultValue: {} },
  /** For how many days an agreement lasts. */
  codeFraudWarningTimeout: { location: 'cache-dir', schema: z.number(), defaultValue: 0 },
});

export const get2FACodeFraudWarningTimeout = (): number => storage.get('codeFraudWarningTimeout') * Time.DAY;

export function set2FACodeFraudWarningTimeout(days: unknown): void {
  if (typeof days === 'number') void storage.set('codeFraudWarningTimeout', days);
}

/** The customer has read the warning. */
export function rememberFraudWarningConsent(): void {
  const customerId = getCustomerId();
  const agreedAt = Date.now();
  if (customerId !== undefined) void storage.update('codeFraudWarningLastAgreedAt', ({ value }) => void (value[customerId] = agreedAt));
}

function isFraudWarningDue(): boolean {
  const customerId = getCustomerId();
  if (customerId === undefined || storage.get('codeFraudWarningTimeout') === NO_WARNING) return false;
  const agreedAt = storage.get('codeFraudWarningLastAgreedAt')[customerId];
  return agreedAt === undefined || Date.now() - agreedAt >= get2FACodeFraudWarningTimeout();
}

/** With a code somebody waits for it, whatever else is known of them. */
const ConfirmationStatusSchema = z.object({
  /** Milliseconds since the epoch. */
  validationStartTime: z.number().optional().catch(undefined),
  validationEndTime: z.number().optional().catch(undefined),
  /** Of the text that the service wants as the title. */
  titleKey: z.string().optional().catch(undefined),
  /** The device that logs in. */
  deviceRequestee: DeviceSchema.optional().catch(undefined),
  authenticationCode: z.string().optional(),
});

export const useGet2FAConfirmationStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getTwoFactorAuthenticationConfirmationStatus',
      method: 'GET',
      path: '/rest/v3/two-factor-auth/confirmation-status',
      response: ConfirmationStatusSchema.transform(({ authenticationCode, ...status }) =>
        authenticationCode
          ? { hasActiveConfirmation: true as const, authenticationCode, ...status }
          : { hasActiveConfirmation: false as const },
      ),
    },
    // Who has opened the app for the code waits for it, and a phone may take a while to find its network.
    options: { retryAttempts: 4 },
  },
  options: { staleAfterMs: 0 },
});

let isOnDisplay = false;
let lastClosed: TrustedDeviceConfirmation | undefined;
let wasAskedMeanwhile = false;

/** Who begins their log-in anew on the same device has another code, in the place of the one on display. */
function getLatest(shown: TrustedDeviceConfirmation, status = useGet2FAConfirmationStatus.getData({})): TrustedDeviceConfirmation {
  if (!status?.hasActiveConfirmation || status.deviceRequestee?.id !== shown.deviceRequestee?.id) return shown;
  const { hasActiveConfirmation: _, ...latest } = status;
  return latest;
}

export const useLatestConfirmation = (shown: TrustedDeviceConfirmation): TrustedDeviceConfirmation =>
  getLatest(shown, useGet2FAConfirmationStatus({}).data);

const isSame = (a: TrustedDeviceConfirmation, b: TrustedDeviceConfirmation): boolean =>
  a.authenticationCode === b.authenticationCode && a.validationStartTime === b.validationStartTime;

/**
 * The other device may have begun anew while this one slept, and has another code: to refuse the old one would end that log-in, too. Nothing
 * when the service doesn't answer.
 */
export async function getIsConfirmationReplaced(shown: TrustedDeviceConfirmation): Promise<boolean | undefined> {
  const status = await useGet2FAConfirmationStatus.execute({}, { staleAfterMs: 0 });
  return status.ok ? !isSame(getLatest(shown, status.data), shown) : undefined;
}

/** Shows the code for a log-in on another device, when one waits for it. What was closed comes again only for who may look for it. */
export async function checkFor2FATrustedDeviceConfirmation({ comesAgain = true } = {}): Promise<void> {
  if (!getCustomerIsLoggedIn() || getAccountType() === 'DEMO') return;
  if (isOnDisplay) {
    wasAskedMeanwhile = true;
    return useGet2FAConfirmationStatus.invalidate({});
  }
  const status = await useGet2FAConfirmationStatus.execute({}, { staleAfterMs: 0 });
  if (!status.ok || !status.data?.hasActiveConfirmation || isOnDisplay) return;
  const { hasActiveConfirmation: _, ...confirmation } = status.data;
  if (!comesAgain && lastClosed && isSame(lastClosed, confirmation)) return;
  const screen = isFraudWarningDue() ? trustedDeviceConfirmationWarningScreen : trustedDeviceConfirmationCodeScreen;
  const release = () => {
    isOnDisplay = false;
    lastClosed = getLatest(confirmation);
    if (wasAskedMeanwhile) void checkFor2FATrustedDeviceConfirmation({ comesAgain: false });
    wasAskedMeanwhile = false;
  };
  isOnDisplay = true;
  const opened = await screen.open(confirmation, {
    strategy: 'modal',
    modalLayerPriority: { schedule: true, importance: 'high' },
    onModalDidClose: release,
  });
  if (!opened.ok) release();
}
