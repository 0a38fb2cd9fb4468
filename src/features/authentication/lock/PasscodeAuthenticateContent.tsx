import { type ComponentType, useEffect, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useRunAfterInitialInteractions } from '@/core/layout/interactions';
import { err, ok } from '@/core/util/result';
import { haveBiometricsChanged } from '../local-authentication/enrolledBiometrics';
import {
  authenticateWithBiometrics,
  getSupportedBiometricTypes,
  loadEnabledBiometricTypes,
  showBiometricsErrorMessage,
  useIsBiometricsEnabled,
} from '../passcodeBiometrics';
import {
  getCurrentPasscodeLength,
  getPasscodeConfig,
  hasBiometricsEnabled,
  resetFailedAttempts,
  useCustomerPasscodeValue,
} from '../passcodeStorage';
import { checkPasscode, passcodeFailed } from './attempts';
import { BiometricsNumpadKey } from './BiometricsNumpadKey';
import { PasscodePrompt } from './PasscodePrompt';
import { getAttemptsLeft } from './passcodeRules';

type Props = {
  onAuthenticated: () => void;
  /** The prompt starts by itself, once nothing moves any more. */
  autoAuthenticateWithBiometrics?: boolean;
  showAuthenticateWithBiometrics?: boolean;
  /** `isSuggested` after several wrong attempts. */
  ForgottenButton?: ComponentType<{ isSuggested: boolean }>;
};

const FailedAttemptsPromptForgottenPasscode = 4;

const getIsForgottenLikely = () => (getPasscodeConfig()?.failedAttempts ?? 0) >= FailedAttemptsPromptForgottenPasscode;

/** Asks for the customer's passcode. After the last wrong one they are logged out. */
export function PasscodeAuthenticateContent({
  onAuthenticated,
  autoAuthenticateWithBiometrics = true,
  showAuthenticateWithBiometrics = true,
  ForgottenButton,
}: Props) {
  const translate = useTranslate();
  const passcode = useCustomerPasscodeValue();
  const [digits, setDigits] = useState(getCurrentPasscodeLength);
  // A browser's other tab may have chosen a longer one.
  if (passcode && passcode.length !== digits) setDigits(passcode.length);
  const [isForgottenLikely, setIsForgottenLikely] = useState(getIsForgottenLikely);
  const hasBiometrics = useIsBiometricsEnabled() && showAuthenticateWithBiometrics;

  const [hasChanged, setHasChanged] = useState(false);

  // The phone may go on looking after the question was answered or has gone, and another one has come.
  const question = useRef({});
  const endQuestion = () => void (question.current = {});
  useEffect(() => endQuestion, []);
  const isPrompting = useRef(false);

  const unlock = async (options?: { isUnasked: boolean }) => {
    if (isPrompting.current || !hasBiometricsEnabled()) return;
    isPrompting.current = true;
    const asked = question.current;
    const isOpen = () => question.current === asked;
    const type = await loadEnabledBiometricTypes();
    const supported = getSupportedBiometricTypes();
    const isUnknown = type !== undefined && (await haveBiometricsChanged(getPasscodeConfig()?.knownBiometrics));
    setHasChanged(isUnknown);
    if (isUnknown) {
      AmplitudeLogger.logEvent('passcode-biometrics-changed');
    } else if (type && isOpen()) {
      const result = await authenticateWithBiometrics('unlockApp', type, options);
      if (result.ok && isOpen() && getAttemptsLeft() > 0) {
        AmplitudeLogger.logEvent('passcode-unlocked', { authenticationMethod: 'biometrics' });
        void resetFailedAttempts();
        onAuthenticated();
      }
    } else if (supported && isOpen()) {
      showBiometricsErrorMessage('not_available', supported);
    }
    isPrompting.current = false;
  };
  useRunAfterInitialInteractions(() => {
    if (autoAuthenticateWithBiometrics && showAuthenticateWithBiometrics) void unlock({ isUnasked: true });
  });

  return (
    <PasscodePrompt
      title={translate('passcode.enter.title')}
      digits={digits}
      hint={hasChanged ? translate('passcode.biometrics.changed') : undefined}
      CustomKeyComponent={hasBiometrics ? BiometricsNumpadKey : undefined}
      onCustomKeyPress={() => void unlock()}
      onPasscodeEntered={async (passcode) => {
        if (await checkPasscode(passcode)) {
          AmplitudeLogger.logEvent('passcode-unlocked', { authenticationMethod: 'passcode' });
          endQuestion();
          onAuthenticated();
          return ok();
        }
        const attempts = getAttemptsLeft();
        // Until that is done, nothing here gives way.
        if (attempts === 0) await passcodeFailed();
        setIsForgottenLikely(getIsForgottenLikely());
        return err({
          text: translate('passcode.enter.wrong'),
          detail: getIsForgottenLikely()
            ? attempts === 1
              ? translate('passcode.enter.last-try')
              : translate('passcode.enter.tries-left', { n: attempts })
            : undefined,
        });
      }}
    >
      {ForgottenButton && <ForgottenButton isSuggested={isForgottenLikely} />}
    </PasscodePrompt>
  );
}
