import { AmplitudeLogger } from '@/core/analytics/amplitude';
import {
  authenticateWithBiometrics,
  getEnabledBiometricTypes,
  getSupportedBiometricTypes,
  showBiometricsErrorMessage,
} from './passcodeBiometrics';
import { openPasscodeAndWaitForResult, passcodeSetScreen } from './passcodeScreens';
import { disableBiometrics, disablePasscode, enableBiometrics, hasBiometricsEnabled, hasPasscode } from './passcodeStorage';

/** The passcode itself must be typed. */
const typed = { autoAuthenticateWithBiometrics: false, showAuthenticateWithBiometrics: false };

export async function togglePasscodeLock(): Promise<void> {
  const isCurrentlyEnabled = hasPasscode();
  AmplitudeLogger.logEvent('passcode-enable-toggle-press', { isCurrentlyEnabled });
  if (!isCurrentlyEnabled) return void passcodeSetScreen.open({ reason: 'create' });
  const { success } = await openPasscodeAndWaitForResult({ autoClose: true, ...typed });
  if (success) await disablePasscode();
}

export async function changePasscodeLock(): Promise<void> {
  AmplitudeLogger.logEvent('passcode-change-pressed');
  const { success } = await openPasscodeAndWaitForResult({ autoClose: false, ...typed });
  if (success) void passcodeSetScreen.open({ reason: 'change' }, { behaviour: 'replace-all' });
}

export async function toggleBiometrics(): Promise<void> {
  const [isCurrentlyEnabled, enabled, supported] = [hasBiometricsEnabled(), getEnabledBiometricTypes(), getSupportedBiometricTypes()];
  if (!enabled && !isCurrentlyEnabled) {
    if (supported) showBiometricsErrorMessage('not_available', supported);
    return;
  }
  AmplitudeLogger.logEvent('passcode-biometrics-toggle-press', { isCurrentlyEnabled });
  const { success } = await openPasscodeAndWaitForResult({ autoClose: true });
  if (!success) return;
  if (isCurrentlyEnabled) {
    AmplitudeLogger.logEvent('passcode-biometrics-toggle-success');
    await disableBiometrics();
    // It looked off before, as the device has forgotten its owner.
    if (!enabled && supported) showBiometricsErrorMessage('not_available', supported);
  } else if (enabled) {
    const result = await authenticateWithBiometrics('enableBiometrics', enabled);
    if (!result.ok) return AmplitudeLogger.logEvent('passcode-biometrics-toggle-failure', { reason: result.error });
    AmplitudeLogger.logEvent('passcode-biometrics-toggle-success');
    await enableBiometrics();
  }
}
