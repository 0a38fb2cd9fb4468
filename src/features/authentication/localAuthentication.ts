import { useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { type Transaction, createTransaction, logException } from '@/core/analytics/crashReporter';
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import { showAlert } from '@/core/ui/components/alerts';
import { setAreBiometricsAskedFor } from '@/core/ui/components/secureScreen';
import { type GetElapsed, startTiming } from '@/core/util/elapsed';
import { useEventCallback } from '@/core/util/hooks';
import { type Result, err, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { cancelBiometricPrompt, getBiometricKinds, promptForBiometrics } from '@/platform/biometrics';
import { getCustomerIsLoggedIn, getCustomerLoginType } from '@/store/customer/customer';
import { haveBiometricsChanged } from './local-authentication/enrolledBiometrics';
import { passwordAuthenticationFlyout } from './local-authentication/localAuthenticationFlyout';
import {
  dropKeysOfOtherDevice,
  generateOrGetBiometricRsaKeys,
  getAuthorizationChallenge,
  getKnownBiometrics,
  signChallenge,
  trustBiometrics,
} from './local-authentication/localAuthenticationKeys';
import {
  type AuthenticationReason,
  type AuthenticationToken,
  type BiometricsAuthenticationType,
  useAuthoriseBiometricSignatureEndpoint,
} from './localAuthenticationEndpoints';

type Authentication = Result<AuthenticationToken>;
type Options = {
  reason: AuthenticationReason;
  /** Each such action needs a token, and a key, of its own. */
  disableUsingCachedData?: boolean;
};

const MaxUnresolvedBiometricsCount = 3;
const BIOMETRICS_CHANGED = 'biometrics-changed';
const LONGEST_KEY_STEP = 5 * Time.SECOND;

const createState = () => ({
  customerId: undefined as string | undefined,
  /** At most one for a reason. */
  tokens: [] as AuthenticationToken[],
  /** The service refused a signature: the next one comes from a new key. */
  hasErrorOccurred: false,
  /** Whoever has just unlocked the app by biometrics isn't asked for them again. */
  getTimeSinceUnlocking: (() => Infinity) as GetElapsed,
  unresolvedPrompts: 0,
});
let state = createState();
let supportedBiometricsType: BiometricsAuthenticationType | undefined;

async function getSupportedBiometricType(): Promise<BiometricsAuthenticationType | undefined> {
  const [kind, ...others] = (await getBiometricKinds()).filter((known) => known !== 'iris');
  if (others.length > 0) return 'BIOMETRICS';
  return kind && (kind === 'face' ? 'FACE_ID' : 'TOUCH_ID');
}

/** Gives what the operation gives, or nothing when it throws, which is reported. */
async function safeAsync<Value>(
  operation: () => Promise<Value>,
  { trace, isSuccess = () => true }: { trace?: Transaction; isSuccess?: (value: Value) => boolean } = {},
): Promise<Value | undefined> {
  try {
    const value = await operation();
    trace?.finish(isSuccess(value) ? 'success' : 'error');
    return value;
  } catch (error) {
    trace?.addData({ error: (error as Error | undefined)?.message ?? JSON.stringify(error) });
    trace?.finish('error');
    logException(error, { team: 'customer-authentications', data: { lib: 'local-authentication' } });
  }
}

const promptTexts: Record<BiometricsAuthenticationType, () => { message: string; notEnabled: string }> = {
  FACE_ID: () => ({
    message: translate('label.use-faceid-for-authentication'),
    notEnabled: translate('SecurityViewController.notEnabledOnDevice.faceID'),
  }),
  TOUCH_ID: () => ({
    message: translate('label.use-touchid-for-authentication'),
    notEnabled: translate('SecurityViewController.notEnabledOnDevice.touchID'),
  }),
  BIOMETRICS: () => ({
    message: translate('label.use-biometrics-for-authentication'),
    notEnabled: translate('SecurityViewController.notEnabledOnDevice.biometrics'),
  }),
};

async function verifyCustomerBiometrics(type: BiometricsAuthenticationType, enableErrorPrompts: boolean): Promise<Result> {
  if (state.getTimeSinceUnlocking() < Time.MINUTE) return ok();
  state.unresolvedPrompts++;
  const { message, notEnabled } = promptTexts[type]();
  const cancelLabel = translate('UIControls.enterPassword');
  const answer = await promptForBiometrics({ message, cancelLabel });
  state.unresolvedPrompts = 0;
  if (answer.success) return ok();
  const { error, warning } = answer;
  // The button that cancels the prompt is the way to the password.
  if (error.includes('cancel')) return err(warning === cancelLabel ? error : 'user-cancelled');
  if (enableErrorPrompts && (error === 'not_enrolled' || error === 'not_available')) showAlert({ title: notEnabled });
  if (enableErrorPrompts && error === 'lockout') showAlert({ title: translate('passcode.biometrics.locked') });
  return err(error);
}

async function authenticateWithBiometrics({
  reason,
  enableErrorPrompts,
  disableUsingCachedData = false,
  trace,
}: Options & { enableErrorPrompts: boolean; trace?: Transaction }): Promise<Authentication> {
  const { customerId } = state;
  const type = supportedBiometricsType;
  if (state.unresolvedPrompts > MaxUnresolvedBiometricsCount) return err('biometrics-not-finished');
  if (!type || !customerId) return err('missing-biometrics-type');
  if (await haveBiometricsChanged(getKnownBiometrics(customerId))) return err(BIOMETRICS_CHANGED);
  AmplitudeLogger.logEvent('biometrics-authentication-started', { reason });

  const presence = await safeAsync(() => verifyCustomerBiometrics(type, enableErrorPrompts), {
    trace: trace?.child('verifyCustomerBiometrics'),
    isSuccess: (result) => result.ok,
  });
  if (!presence) return err('biometrics-verification-error');
  if (!presence.ok) return presence;

  const isNewKeyWanted = disableUsingCachedData || state.hasErrorOccurred;
  const keys = await safeAsync(
    () => Promise.race([generateOrGetBiometricRsaKeys(customerId, isNewKeyWanted), delay(LONGEST_KEY_STEP).then(() => 'timeout' as const)]),
    { trace: trace?.child('generateOrGetBiometricRsaKeys'), isSuccess: (value) => typeof value === 'object' },
  );
  if (keys === 'timeout') return err('timeout-generating-rsa-keys');
  if (!keys) return err('missing-rsa-keys');

  const message = await safeAsync(getAuthorizationChallenge, { trace: trace?.child('getAuthorizationChallenge'), isSuccess: Boolean });
  if (!message) return err('failed-authorizing-challenge');
  const signature = await safeAsync(() => signChallenge(keys.private, message), { trace: trace?.child('signChallenge') });
  if (!signature) return err('error-signing-challenge');

  const result = await useAuthoriseBiometricSignatureEndpoint.execute({ body: { signature, method: type, reason } });
  state.hasErrorOccurred = !result.ok;
  if (!result.ok) {
    result.error.handle();
    return err('error-signing-challenge');
  }
  AmplitudeLogger.logEvent('authorized-with-biometrics', { reason, biometricsType: type });
  return ok(result.data);
}

async function authenticateWithPassword(reason: AuthenticationReason, areBiometricsUnknown: boolean): Promise<Authentication> {
  const { customerId } = state;
  if (!customerId) return err('Missing customerId');
  await delayUntilInteractionsFinished();
  const token = await ask(passwordAuthenticationFlyout, { reason, areBiometricsUnknown });
  if (!token) return err('user-cancelled');
  if (areBiometricsUnknown) void trustBiometrics(customerId);
  return ok(token);
}

async function obtainToken({ reason, disableUsingCachedData, trace }: Options & { trace: Transaction }): Promise<Authentication> {
  const known = state.tokens.find((token) => token.reason === reason && token.timeOfExpiry > ServerTime.now());
  if (known && !disableUsingCachedData && !state.hasErrorOccurred) return ok(known);
  state.tokens = state.tokens.filter((token) => token.reason !== reason);

  const biometricTrace = trace.child('authenticateWithBiometrics');
  setAreBiometricsAskedFor(true);
  const byBiometrics = await authenticateWithBiometrics({
    reason,
    disableUsingCachedData,
    enableErrorPrompts: false,
    trace: biometricTrace,
  });
  setAreBiometricsAskedFor(false);
  finish(biometricTrace, byBiometrics);
  if (byBiometrics.ok || byBiometrics.error === 'user-cancelled') return byBiometrics;

  const passwordTrace = trace.child('authenticateWithPassword');
  return finish(passwordTrace, await authenticateWithPassword(reason, byBiometrics.error === BIOMETRICS_CHANGED));
}

function finish(trace: Transaction, result: Authentication): Authentication {
  if (!result.ok) trace.addData({ error: result.error });
  trace.finish(result.ok ? 'success' : 'error');
  return result;
}

/** Lets the customer confirm what is sensitive: by fingerprint or face and a key of the device, or by their password. */
export const LocalAuthentication = {
  /** For each customer who logs in. Never rejects. */
  async init({ customerId, deviceId }: { customerId: number; deviceId: string }): Promise<void> {
    state.customerId = String(customerId);
    dropKeysOfOtherDevice(deviceId);
    if (['with-password', 'signup'].includes(getCustomerLoginType() ?? '')) void trustBiometrics(state.customerId);
    // A device that can't tell keeps what was known.
    supportedBiometricsType = await getSupportedBiometricType().catch(() => supportedBiometricsType);
  },

  /** What was confirmed counts no more. */
  reset(): void {
    // A renewed session leaves the lock's own prompt alone.
    if (state.unresolvedPrompts > 0 || !getCustomerIsLoggedIn()) cancelBiometricPrompt();
    state = createState();
  },

  get supportedBiometricsType() {
    return supportedBiometricsType;
  },

  /** After the app was unlocked, or wasn't. */
  setAuthenticatedWithBiometrics(isAuthenticated: boolean): void {
    state.getTimeSinceUnlocking = isAuthenticated ? startTiming() : () => Infinity;
  },

  authenticateWithBiometrics,

  /** Gives the token that the protected request takes. What went wrong the customer has seen by then. */
  async authenticateUser(options: Options): Promise<Authentication> {
    const stamp = getSessionStamp();
    const trace = createTransaction('authenticateUser');
    const result = await obtainToken({ ...options, trace });
    // It would speak for somebody else.
    if (!isCurrentSession(stamp)) return finish(trace, err('user-cancelled'));
    if (result.ok) state.tokens = [...state.tokens.filter(({ reason }) => reason !== result.data.reason), result.data];
    else if (result.error !== 'user-cancelled') {
      logException('biometricAuthenticationError', { team: 'customer-authentications', data: { reason: result.error } });
    }
    return finish(trace, result);
  },
};

export function useAuthenticateUser() {
  const [isLoading, setIsLoading] = useState(false);
  const execute = useEventCallback(async (options: Options) => {
    setIsLoading(true);
    const result = await LocalAuthentication.authenticateUser(options);
    setIsLoading(false);
    return result;
  });
  return { execute, isLoading };
}
