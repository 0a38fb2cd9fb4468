import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { Time, delay } from '@/core/util/time';
import { getCustomerId } from '@/store/customer/customer';
import { logOut } from '@/store/session/logOut';
import {
  changePasscodeConfig,
  disablePasscode,
  getPasscode,
  getPasscodeConfig,
  hasBiometricsEnabled,
  passcodeStorage,
  reloadPasscode,
  rememberBiometrics,
  resetFailedAttempts,
} from '../passcodeStorage';
import { getAttemptsLeft, getPasscodeLimits, resetMandatoryPasscodePromptData } from './passcodeRules';

/** A disk that doesn't answer holds nobody up for ever. */
const PATIENCE = 2 * Time.SECOND;

/** A wrong one is counted before anybody learns that it was wrong, so that ending the app spares no attempt. */
export async function checkPasscode(passcode: string): Promise<boolean> {
  await reloadPasscode();
  if (getAttemptsLeft() === 0) return false;
  if (passcode === getPasscode()) {
    void resetFailedAttempts();
    // Also those that were added meanwhile.
    if (hasBiometricsEnabled()) void rememberBiometrics();
    return true;
  }
  const failedAttempts = (getPasscodeConfig()?.failedAttempts ?? 0) + 1;
  await Promise.race([changePasscodeConfig({ failedAttempts }).catch(() => {}), delay(PATIENCE)]);
  return false;
}

let leaving: Promise<void> | undefined;

/** After the last wrong passcode. The attempts are forgotten last: an app that ends on the way logs out at its next start. */
export const passcodeFailed = (): Promise<void> => (leaving ??= throwOut().finally(() => (leaving = undefined)));

async function throwOut(): Promise<void> {
  const customerId = getCustomerId();
  if (customerId === undefined) return;
  const { isRemoved } = getPasscodeLimits();
  const hasLeft = logOut({ removeDeviceTrust: true });
  // The service may take its time.
  showAlert({ title: translate('passcode.thrown-out.title'), message: translate('passcode.thrown-out.message') });
  await hasLeft;
  await forgetAttempts(customerId, isRemoved);
}

async function forgetAttempts(customerId: number, isPasscodeRemoved: boolean): Promise<void> {
  // They may have logged in again already, and chosen a new one.
  if (!passcodeStorage.get('passcodeConfig')[customerId]?.failedAttempts) return;
  if (!isPasscodeRemoved) return resetFailedAttempts(customerId);
  resetMandatoryPasscodePromptData(customerId);
  await disablePasscode(customerId);
}

/** Whoever knows the password starts anew. Says whether they came because they had forgotten their passcode, which is gone now. */
export async function welcomeByPassword(): Promise<boolean> {
  const customerId = getCustomerId();
  if (customerId === undefined) return false;
  const isForgotten = getPasscodeConfig()?.isForgotten ?? false;
  if (isForgotten) await disablePasscode();
  else await forgetAttempts(customerId, getAttemptsLeft() === 0 && getPasscodeLimits().isRemoved);
  return isForgotten;
}

/** The password stands in for a forgotten passcode, which stays until the service has accepted it. */
export async function logInAgainByPassword(): Promise<void> {
  await changePasscodeConfig({ isForgotten: true }).catch(() => {});
  await logOut();
}
