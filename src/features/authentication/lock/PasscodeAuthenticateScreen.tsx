import type { ScreenProps } from '@/core/layout/screenProps';
import type { AuthenticateScreenParams } from '../passcodeScreens';
import { PasscodeAuthenticateContent } from './PasscodeAuthenticateContent';
import { useCloseOnEnterBackground } from './useCloseOnEnterBackground';

export function PasscodeAuthenticateScreen({
  navigation,
  autoClose,
  onAuthenticated,
  autoAuthenticateWithBiometrics,
  showAuthenticateWithBiometrics,
}: ScreenProps<AuthenticateScreenParams>) {
  useCloseOnEnterBackground(navigation);
  return (
    <PasscodeAuthenticateContent
      autoAuthenticateWithBiometrics={autoAuthenticateWithBiometrics}
      showAuthenticateWithBiometrics={showAuthenticateWithBiometrics}
      onAuthenticated={() => {
        onAuthenticated();
        if (autoClose) navigation?.close();
      }}
    />
  );
}
