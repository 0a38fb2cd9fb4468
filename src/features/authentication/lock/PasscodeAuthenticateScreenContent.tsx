import type { ScreenProps } from '@/core/layout/screenProps';
import { useOnce } from '@/core/util/hooks';
import type { AuthenticateScreenParams } from '../passcodeScreens';
import { EmptyHeaderComponent } from './EmptyHeaderComponent';
import { ForgotPasscodeButton } from './ForgotPasscodeButton';
import { PasscodeAuthenticateContent } from './PasscodeAuthenticateContent';
import { canDelayPasscodeMigration } from './passcodeRules';
import { useCloseOnEnterBackground, useCloseWithNewPasscode } from './useCloseOnEnterBackground';

export function PasscodeAuthenticateScreenContent({
  navigation,
  autoClose,
  onAuthenticated,
  autoAuthenticateWithBiometrics,
  showAuthenticateWithBiometrics,
}: ScreenProps<AuthenticateScreenParams>) {
  useCloseOnEnterBackground(navigation);
  useCloseWithNewPasscode(navigation);
  const hasHeader = useOnce(canDelayPasscodeMigration());
  return (
    <>
      {!hasHeader && <EmptyHeaderComponent />}
      <PasscodeAuthenticateContent
        autoAuthenticateWithBiometrics={autoAuthenticateWithBiometrics}
        showAuthenticateWithBiometrics={showAuthenticateWithBiometrics}
        ForgottenButton={ForgotPasscodeButton}
        onAuthenticated={() => {
          onAuthenticated();
          if (autoClose) navigation?.close();
        }}
      />
    </>
  );
}
