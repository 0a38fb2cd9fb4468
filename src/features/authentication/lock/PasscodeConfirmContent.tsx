import { useRef, useState } from 'react';
import { getExceptionName } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreButton } from '@/core/ui/CoreButton';
import { useOnce } from '@/core/util/hooks';
import { err, ok } from '@/core/util/result';
import { loadEnabledBiometricTypes } from '../passcodeBiometrics';
import { useVerifyResetPasscodeToken } from '../passcodeEndpoints';
import { type NewPasscode, passcodeEnableBiometricsScreen, passcodeSetScreen, passcodeSuccessScreen } from '../passcodeScreens';
import { hasBiometricsEnabled, storePasscode } from '../passcodeStorage';
import { EmptyHeaderComponent } from './EmptyHeaderComponent';
import { letIn } from './passcodeLock';
import { PasscodePrompt } from './PasscodePrompt';
import { canDelayPasscodeMigration } from './passcodeRules';
import { useCloseOnEnterBackground } from './useCloseOnEnterBackground';

/** Nothing is stored before the same digits have come twice and, for a forgotten passcode, the service has agreed. */
export function PasscodeConfirmContent({ navigation, passcode, ...choice }: ScreenProps<NewPasscode & { passcode: string }>) {
  const translate = useTranslate();
  const { reason, token } = choice;
  useCloseOnEnterBackground(navigation, reason);
  const hasHeader = useOnce(canDelayPasscodeMigration());
  const [isDifferent, setIsDifferent] = useState(false);
  // The service takes a token once, and the device may fail afterwards.
  const isTokenAccepted = useRef(false);
  return (
    <>
      {!hasHeader && <EmptyHeaderComponent />}
      <PasscodePrompt
        title={translate('SecurityPinViewController.confirmPin')}
        digits={passcode.length}
        onPasscodeEntered={async (repeated) => {
          setIsDifferent(repeated !== passcode);
          if (repeated !== passcode) return err({ text: translate('passcode.confirm.different') });
          if (reason === 'reset' && !isTokenAccepted.current) {
            const result = await useVerifyResetPasscodeToken.execute({ body: { token } });
            // Too old, or used up by a try whose answer was lost.
            if (!result.ok && getExceptionName(result.error.info) === 'InvalidAuthorisation') {
              navigation?.close();
              result.error.handle();
            }
            if (!result.ok) return err({ text: translate('passcode.confirm.refused') });
            isTokenAccepted.current = true;
          }
          try {
            await storePasscode(passcode);
          } catch {
            return err({ text: translate('passcode.confirm.not-stored') });
          }
          letIn();
          const isOffered = !hasBiometricsEnabled() && (await loadEnabledBiometricTypes()) !== undefined;
          void (isOffered ? passcodeEnableBiometricsScreen : passcodeSuccessScreen).open({ reason }, { behaviour: 'replace-all' });
          return ok();
        }}
      >
        {/* The slip may have been in the first entry. */}
        {isDifferent && (
          <CoreButton.SecondarySmall
            text={translate('passcode.confirm.choose-again')}
            onPress={() =>
              passcodeSetScreen.open((reason === 'reset' ? { reason, token } : { reason }) as NewPasscode, { behaviour: 'replace-all' })
            }
          />
        )}
      </PasscodePrompt>
    </>
  );
}
