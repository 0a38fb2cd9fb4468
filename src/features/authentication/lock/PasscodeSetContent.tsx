import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useOnce } from '@/core/util/hooks';
import { err } from '@/core/util/result';
import { type NewPasscode, passcodeConfirmScreen } from '../passcodeScreens';
import { EmptyHeaderComponent } from './EmptyHeaderComponent';
import { PasscodePrompt } from './PasscodePrompt';
import { canDelayPasscodeMigration, getNewPasscodeRequiredLength, isPasscodeWeak } from './passcodeRules';
import { useCloseOnEnterBackground } from './useCloseOnEnterBackground';

export function PasscodeSetContent({ navigation, reason, token }: ScreenProps<NewPasscode>) {
  const translate = useTranslate();
  useCloseOnEnterBackground(navigation, reason);
  const hasHeader = useOnce(canDelayPasscodeMigration());
  return (
    <>
      {!hasHeader && <EmptyHeaderComponent />}
      <PasscodePrompt
        title={translate(reason === 'create' ? 'SecurityPinViewController.enterPin' : 'SecurityPinViewController.enterNew')}
        hint={translate('passcode.set.hint')}
        digits={getNewPasscodeRequiredLength()}
        onPasscodeEntered={async (passcode) => {
          if (isPasscodeWeak(passcode)) return err({ text: translate('passcode.set.too-weak') });
          const next = { reason, token, passcode } as NewPasscode & { passcode: string };
          const opened = await passcodeConfirmScreen.open(next, { behaviour: 'replace-all' });
          if (!opened.ok) return err({ text: translate('UIControls.unableToConnect') });
          AmplitudeLogger.logEvent('passcode-set-step-completed');
          return opened;
        }}
      />
    </>
  );
}
