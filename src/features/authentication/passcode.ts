import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { waitForState } from '@/core/util/stores';
import { getCustomerId } from '@/store/customer/customer';
import { isAuthenticateWithPasscodeOpen, useLockStore } from './lock/lockStore';
import { drawCover, isQuestionDue, logQuestion } from './lock/passcodeLock';
import { canDelayPasscodeMigration, isMandatoryPasscodeDue, rememberMandatoryPasscodePrompt } from './lock/passcodeRules';
import { getSupportedBiometricType } from './passcodeBiometrics';
import { introSetupMandatoryPasscodeScreen, passcodeSetScreen } from './passcodeScreens';
import { changePasscodeLock } from './passcodeSettings';
import { PasscodeGracePeriodDefaultValue, changePasscodeConfig, hasPasscode, passcodeStorage } from './passcodeStorage';

/** Asks for the passcode, unless the customer has none or was let in already. */
export function authenticateWithPasscode(request: { showPasscodePrompterOnMount: boolean; sourceUI: string }): void {
  drawCover();
  if (isAuthenticateWithPasscodeOpen()) logQuestion(request);
}

/** True when an answer of the lock is coming. */
export const shouldAwaitPasscodeVerification = isQuestionDue;

/** Resolves once the customer was let in or has been logged out. */
export const waitForPasscodeVerification = (): Promise<unknown> => waitForState(useLockStore, () => !isQuestionDue());

/** The customer must set a passcode now. Who is still being asked for theirs comes to that afterwards. */
export const shouldMandatePasscode = (): boolean => !isQuestionDue() && isMandatoryPasscodeDue();

export function mandatePasscode(): void {
  const hasPreviousPasscode = hasPasscode();
  rememberMandatoryPasscodePrompt();
  void introSetupMandatoryPasscodeScreen.open(
    {
      canSkip: canDelayPasscodeMigration(),
      hasPreviousPasscode,
      onSetPasscode() {
        if (!hasPreviousPasscode) return void passcodeSetScreen.open({ reason: 'create' }, { behaviour: 'replace-all' });
        introSetupMandatoryPasscodeScreen.closeAllModals();
        void changePasscodeLock();
      },
    },
    { strategy: 'modal', modalLayerPriority: { id: 'mandatoryPasscode', schedule: true, importance: 'high' } },
  );
}

let migration: Promise<void> | undefined;

/** Moves a passcode that an older version kept for the whole app to the customer. Repeating it does no harm. Never rejects. */
export const migratePasscodeFromAppToCustomerBound = (): Promise<void> =>
  // What can't be written is reported there, and stays for the next time.
  (migration ??= migrate()
    .catch(() => {})
    .finally(() => (migration = undefined)));

async function migrate(): Promise<void> {
  const customerId = getCustomerId();
  const [passcode, config] = [passcodeStorage.get('passcode'), passcodeStorage.get('passcodeData')];
  if (customerId === undefined || (!passcode && !config)) return;
  if (passcode) {
    await passcodeStorage.update('passcodeValues', ({ value }) => void (value[customerId] = passcode));
    await passcodeStorage.resetToDefault('passcode');
  }
  let isBiometricsEnabled = config?.isBiometricsEnabled ?? false;
  if (isBiometricsEnabled) isBiometricsEnabled = (await getSupportedBiometricType()).supportedTypes !== undefined;
  const failedAttempts = config?.failedAttempts ?? 0;
  await changePasscodeConfig({ failedAttempts, isBiometricsEnabled, gracePeriodMs: PasscodeGracePeriodDefaultValue }, customerId);
  await passcodeStorage.resetToDefault('passcodeData');
  AmplitudeLogger.logEvent('passcode-migrated', {
    didMigratePasscode: Boolean(passcode),
    didMigratePasscodeConfig: config !== null,
    oldPasscode: String(Boolean(passcode)),
    ...config,
  });
}
