import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { PadlockNegativeMsImage } from '@/core/ui/images/securityImages';
import { logInAgainByPassword } from './attempts';

/** Whoever forgot their passcode may prove who they are, which this answers, or go the shorter way by their password. */
export async function openForgotPasscodeIntroFlyout(): Promise<boolean> {
  const answer = await ask(
    presentationFlyout,
    {
      ImageComponent: PadlockNegativeMsImage,
      title: translate('passcode.forgotten-passcode.title'),
      subtitle: translate('passcode.forgotten-passcode.subtitle'),
      primaryButton: {
        text: translate('passcode.forgotten-passcode.action.reset-passcode'),
        onPress(close) {
          AmplitudeLogger.logEvent('passcode-forgot-passcode-flyout-reset-pressed');
          close('reset');
        },
      },
      secondaryButton: {
        text: translate('passcode.forgotten-passcode.action.use-password'),
        onPress: (close) => close('password'),
      },
    },
    { zIndex: 9 },
  );
  if (answer === 'password') await logInAgainByPassword();
  return answer === 'reset';
}
