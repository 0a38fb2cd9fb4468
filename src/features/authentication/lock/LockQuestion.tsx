import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { CoreView } from '@/core/ui/CoreView';
import { ForgotPasscodeButton } from './ForgotPasscodeButton';
import { PasscodeAuthenticateContent } from './PasscodeAuthenticateContent';

/** Below the logo, where a screen has its header. */
export const LockQuestion = ({ onUnlocked }: { onUnlocked: () => void }) => (
  <CoreView flex={1} paddingTop={useScreenHeaderHeight()}>
    <PasscodeAuthenticateContent onAuthenticated={onUnlocked} ForgottenButton={ForgotPasscodeButton} />
  </CoreView>
);
