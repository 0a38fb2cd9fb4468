/*
 * Finds out which biometric sensors the device has, keeps that in a store for the screens, and
 * shows the system's prompt with a message that fits. `loadEnabledBiometricTypes` fills the store,
 * and until it has run the getters and hooks give undefined. The store describes the device;
 * whether the customer wants biometrics is in their passcode config, and `useIsBiometricsEnabled`
 * needs both. `authenticateWithBiometrics` marks biometrics as on while the prompt is up and for a
 * short time after, using one timer shared by all calls.
 */
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { setIsBiometricsOn } from '@/core/util/biometricPrompt';
import { reportError } from '@/core/util/reportError';
import { type Result, err, ok } from '@/core/util/result';
import { createAppStore, createReader } from '@/core/util/stores';
import { Time } from '@/core/util/time';
import { getBiometricKinds, getHasEnrolledBiometrics, promptForBiometrics } from '@/platform/biometrics';
import { LocalAuthentication } from './localAuthentication';
import { useCustomerPasscodeConfig } from './passcodeStorage';

/** "biometrics" when the device has more than one kind. */
export type BiometricType = 'touchID' | 'faceID' | 'biometrics';

type BiometricTypes = {
  /** Somebody has set it up on the device. */
  enabledTypes?: BiometricType;
  /**
   * Set as soon as the device has a known sensor, even if nobody has enrolled on it.
   */
  supportedTypes?: BiometricType;
};

export const usePasscodeStore = createAppStore<{ biometrics: BiometricTypes }>('The sensors are the same for everyone', () => ({
  biometrics: {},
}));
const read = createReader(usePasscodeStore);
export const [getEnabledBiometricTypes, useEnabledBiometricTypes] = read(({ biometrics }) => biometrics.enabledTypes);
export const [getSupportedBiometricTypes, useSupportedBiometricTypes] = read(({ biometrics }) => biometrics.supportedTypes);

/**
 * Both hooks run before `every` looks at the values. Joined with `&&`, the second would be skipped
 * whenever the first is false, and React needs the same hooks on each render.
 */
export const useIsBiometricsEnabled = (): boolean =>
  [useCustomerPasscodeConfig()?.isBiometricsEnabled, useEnabledBiometricTypes()].every(Boolean);

export async function getSupportedBiometricType(): Promise<BiometricTypes> {
  const [isEnrolled, kinds] = await Promise.all([getHasEnrolledBiometrics(), getBiometricKinds()]);
  // Kinds other than fingerprint and face are dropped. Fingerprint and face together give
  // "biometrics", one of them gives its own type, and an iris scanner alone leaves the list empty,
  // so the type is undefined.
  const types = kinds.flatMap((kind): BiometricType[] => (kind === 'fingerprint' ? ['touchID'] : kind === 'face' ? ['faceID'] : []));
  const type = types.length > 1 ? 'biometrics' : types[0];
  return { enabledTypes: isEnrolled ? type : undefined, supportedTypes: type };
}

/** Never rejects: a device that can't tell has none. */
export async function loadEnabledBiometricTypes(): Promise<BiometricType | undefined> {
  try {
    usePasscodeStore.setState({ biometrics: await getSupportedBiometricType() });
  } catch (error) {
    reportError(error, 'Biometric types');
  }
  // Read back from the store, so a first load that fails gives undefined, from the empty object
  // the store starts with.
  return getEnabledBiometricTypes();
}

type Mode = 'unlockApp' | 'enableBiometrics';

export const getBiometricPromptMessage = (mode: Mode, type: BiometricType): string =>
  mode === 'unlockApp'
    ? {
        touchID: translate('SecurityPinSettingsViewController.unlockWithTouchID'),
        faceID: translate('SecurityPinSettingsViewController.unlockWithFaceID'),
        biometrics: translate('SecurityPinSettingsViewController.unlockWithBiometrics'),
      }[type]
    : {
        touchID: translate('SecurityPinSettingsViewController.touchIDConfirmation'),
        faceID: translate('SecurityPinSettingsViewController.faceIDConfirmation'),
        biometrics: translate('SecurityPinSettingsViewController.biometricsConfirmation'),
      }[type];

export const getNotEnabledMessage = (type: BiometricType): string =>
  ({
    touchID: translate('SecurityViewController.notEnabledOnDevice.touchID'),
    faceID: translate('SecurityViewController.notEnabledOnDevice.faceID'),
    biometrics: translate('SecurityViewController.notEnabledOnDevice.biometrics'),
  })[type];

/** Of other errors, a prompt that was closed among them, the customer knows already. */
export function showBiometricsErrorMessage(error: string, type: BiometricType): void {
  // Codes not named here, such as the "unknown" of a prompt that threw, show nothing.
  if (error === 'not_enrolled' || error === 'not_available') showAlert({ message: getNotEnabledMessage(type), zIndex: 'max' });
  // After too many tries phones show no prompt at all.
  if (error === 'lockout') showAlert({ message: translate('passcode.biometrics.locked'), zIndex: 'max' });
}

let focusTimer: ReturnType<typeof setTimeout>;

/** Shows the system's prompt. An error is its code. `isUnasked`: nobody pressed for it, and whoever can't have one types their passcode. */
export async function authenticateWithBiometrics(mode: Mode, type: BiometricType, { isUnasked = false } = {}): Promise<Result> {
  // A timer left from an earlier prompt would otherwise switch the flag off while this one is
  // still showing.
  clearTimeout(focusTimer);
  setIsBiometricsOn(true);
  const answer = await promptForBiometrics({
    message: getBiometricPromptMessage(mode, type),
    cancelLabel: mode === 'unlockApp' ? translate('passcode.authenticate-with-biometrics.cancel-label') : translate('UIControls.cancel'),
  }).catch((error: unknown) => {
    // A prompt that throws becomes an ordinary failed answer, so the steps below still run and the
    // flag is still switched off.
    reportError(error, 'Biometric prompt');
    return { success: false, error: 'unknown' } as const;
  });
  // The app has the focus again a moment later.
  clearTimeout(focusTimer);
  // Cleared just before, because an overlapping call may have set the timer meanwhile; its handle
  // would be lost here and it could no longer be cancelled.
  focusTimer = setTimeout(() => setIsBiometricsOn(false), 2 * Time.SECOND);
  // Recorded for unlocking only, failures included; a prompt for enabling biometrics leaves the
  // record as it was.
  if (mode === 'unlockApp') LocalAuthentication.setAuthenticatedWithBiometrics(answer.success);
  if (answer.success) return ok();
  // An unasked prompt keeps quiet about a lockout only: a sensor that isn't enrolled or available
  // is still reported. The caller gets the error code in either case.
  if (!isUnasked || answer.error !== 'lockout') showBiometricsErrorMessage(answer.error, type);
  return err(answer.error);
}
