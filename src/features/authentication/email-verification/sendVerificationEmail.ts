import type { Action } from '@reduxjs/toolkit';
import { getExceptionName, isOutcomeUnknown } from '@/core/api/endpointErrors';
import { call, put, underLoader } from '@/core/centralStore/effects';
import { createLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { showToast } from '@/core/ui/components/showToast';
import { customerEmailVerificationSlice } from '@/store/customer/customerEmailVerificationSlice';
import { expireStoredLogIn } from '@/store/customer/storedLogIn';
import { changeEmailAndResendVerification as changeEmail, resendVerificationEmail } from '../emailVerificationCalls';
import { setEmailToVerify, useUnansweredEmail } from './emailToVerify';

export const sendVerificationEmailLoader = createLoader('send-verification-email');

const { changeEmailAndResendVerification, setVerificationEmailSentDate } = customerEmailVerificationSlice.actions;

/** The address is taken, by the customer themselves. */
const hasArrivedBefore = (email: string | undefined, { info }: { info: unknown }): boolean =>
  email !== undefined && email === useUnansweredEmail.getState().email && getExceptionName(info) === 'EmailAlreadyExists';

export function* sendVerificationEmail(action: Action) {
  const email = changeEmailAndResendVerification.match(action) ? action.payload : undefined;
  // The log-in goes by a new one at once, also when the answer gets lost: the next start asks for it.
  if (email !== undefined) void expireStoredLogIn();
  const result = yield* underLoader(sendVerificationEmailLoader, () =>
    call(() => (email === undefined ? resendVerificationEmail.execute({}) : changeEmail.execute({ body: { email } }))),
  );
  if (!result.ok && !hasArrivedBefore(email, result.error)) {
    if (isOutcomeUnknown(result.error)) useUnansweredEmail.setState({ email });
    return result.error.handle();
  }
  if (email !== undefined) {
    setEmailToVerify(email);
    void appLocalStorage.set('lastLogInEmail', email);
    useUnansweredEmail.setState({ email: undefined });
  }
  yield* put(setVerificationEmailSentDate());
  showToast(translate('verify-email.resend.sent'));
}
