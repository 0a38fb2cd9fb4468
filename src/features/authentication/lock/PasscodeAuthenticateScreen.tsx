import type { ScreenProps } from '@/core/layout/screenProps';
import { useOnce } from '@/core/util/hooks';
import { canDelayPasscodeMigration } from '../passcodeRules';
import type { AuthenticateScreenParams } from '../passcodeScreens';
import { EmptyHeaderComponent } from './EmptyHeaderComponent';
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
  const hasHeader = useOnce(canDelayPasscodeMigration());
  return (
    <>
      {!hasHeader && <EmptyHeaderComponent />}
      <PasscodeAuthenticateContent
        autoAuthenticateWithBiometrics={autoAuthenticateWithBiometrics}
        showAuthenticateWithBiometrics={showAuthenticateWithBiometrics}
        onAuthenticated={() => {
          onAuthenticated();
          if (autoClose) navigation?.close();
        }}
      />
    </>
  );
}
