import { useAuthorizedOnlyScreen } from '@/features/verification/useAuthorizedOnlyScreen';
import { passcodeSetScreen } from '../passcodeScreens';

type Options = { onWillStartReverification?: (info: { isRetry: boolean }) => Promise<{ continue: boolean }> };

/** Opens the choice of a new passcode, if the service allows it. */
export const useResetPasscodeFlow = ({ onWillStartReverification }: Options = {}) =>
  useAuthorizedOnlyScreen<{ reason: 'reset' }>({
    reason: 'RESET_PASSCODE',
    screenOpener: passcodeSetScreen.open,
    onWillStartReverification,
  });
