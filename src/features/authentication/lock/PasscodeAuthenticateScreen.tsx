import { useEffect } from 'react';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useOnce } from '@/core/util/hooks';
import type { AuthenticateScreenParams } from '../passcodeScreens';
import { useCustomerPasscodeValue } from '../passcodeStorage';
import { EmptyHeaderComponent } from './EmptyHeaderComponent';
import { ForgotPasscodeButton } from './ForgotPasscodeButton';
import { PasscodeAuthenticateContent } from './PasscodeAuthenticateContent';
import { canDelayPasscodeMigration } from './passcodeRules';
import { useCloseOnEnterBackground } from './useCloseOnEnterBackground';

export function PasscodeAuthenticateScreen({
  navigation,
  autoClose,
  onAuthenticated,
  autoAuthenticateWithBiometrics,
  showAuthenticateWithBiometrics,
}: ScreenProps<AuthenticateScreenParams>) {
  useCloseOnEnterBackground(navigation);
  // Once another has taken the place of a forgotten one, there is nothing left to ask.
  const passcode = useCustomerPasscodeValue();
  const asked = useOnce(passcode);
  useEffect(() => {
    if (passcode !== asked) navigation?.close();
  }, [passcode, asked, navigation]);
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
