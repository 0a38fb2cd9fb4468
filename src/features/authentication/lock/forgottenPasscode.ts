import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { PadlockNegativeMsImage } from '@/core/ui/images/securityImages';

/** Says how a forgotten passcode is replaced, and by what the customer wants to show that it's them. */
export const openForgotPasscodeIntroFlyout = async (): Promise<'identity-check' | 'password' | undefined> =>
  (await ask(
    presentationFlyout,
    {
      ImageComponent: PadlockNegativeMsImage,
      title: translate('passcode.forgotten-passcode.title'),
      subtitle: translate('passcode.forgotten-passcode.subtitle'),
      primaryButton: {
        text: translate('passcode.forgotten-passcode.action.reset-passcode'),
        onPress(close) {
          AmplitudeLogger.logEvent('passcode-forgot-passcode-flyout-reset-pressed');
          close('identity-check');
        },
      },
      secondaryButton: { text: translate('passcode.forgotten-passcode.action.log-in'), onPress: (close) => close('password') },
    },
    { zIndex: 9 },
  )) as 'identity-check' | 'password' | undefined;
