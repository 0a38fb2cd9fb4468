import { z } from 'zod';
import { call } from '@/core/centralStore/effects';
import { translate } from '@/core/l10n/translate';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { presentationScreen } from '@/core/ui/components/presentationScreen';
import { delay } from '@/core/util/time';
import { changeAndVerifyEmailWithToken, verifyEmailWithToken } from '@/features/authentication/emailVerificationCalls';
import { forgetReplacedEmail } from '@/features/authentication/forgetReplacedEmail';
import { PasswordRecovery, passwordRecoveryResetPasswordScreen } from '@/features/authentication/passwordRecovery';
import { sendDocumentScreen } from '@/features/verification/sendDocumentScreen';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { reLogIn } from '@/store/session/session';
import { LinkTokenSchema, readLinkParams } from './links';

/** From the e-mail that confirms an address, or a new one. */
export function* handleEmailVerificationUrl(link: URL) {
  const params = readLinkParams(link, { token: LinkTokenSchema, updateEmail: z.string().optional() });
  if (!params) return;
  const { token, updateEmail } = params;
  const isNewAddress = updateEmail !== undefined && updateEmail !== 'false';
  const verify = isNewAddress ? changeAndVerifyEmailWithToken : verifyEmailWithToken;
  const result = yield* call(() => coverWhileSlow(verify.execute({ query: { token } })));
  closeModallyPresentedUI();
  if (!result.ok) return result.error.handle();
  accountProgress.setEmailVerificationStatus('VERIFIED');
  // The answer doesn't tell the new address, by which they confirm their password from now on. A log-in does.
  if (isNewAddress && getCustomerIsLoggedIn()) yield* call(reLogIn);
  else if (isNewAddress) forgetReplacedEmail();
  yield* call(delay, 300);
  yield* call(
    presentationScreen.open,
    {
      contentData: {
        headerImage: 'positive',
        title: { type: 'text', text: translate('verify-email.success.title') },
        description: { text: translate('verify-email.success.description'), alignCenter: true },
      },
      footerButtonText: translate('UIControls.done'),
    },
    { strategy: 'modal' },
  );
}

export function* handleRecoverPasswordOpen(link: URL) {
  const params = readLinkParams(link, { token: LinkTokenSchema });
  if (!params) return;
  yield* call(passwordRecoveryResetPasswordScreen.open, params, {
    strategy: 'modal',
    onModalWillOpen: () => getCustomerIsLoggedIn() && PasswordRecovery.setIsResettingPasswordWhileLoggedIn(true),
    onModalDidClose: () => PasswordRecovery.setIsResettingPasswordWhileLoggedIn(false),
  });
}

/** From the code that a computer shows. */
export const handleSendDocumentOpen = ({ hash }: URL): unknown => sendDocumentScreen.open({ secret: hash.slice(1) }, { strategy: 'modal' });
