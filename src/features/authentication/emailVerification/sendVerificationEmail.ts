import type { Action } from '@reduxjs/toolkit';
import { api, isTavoException } from '@/core/api/api';
import { isApiError, isOutcomeUnknown } from '@/core/api/endpointErrors';
import { call, put, underLoader } from '@/core/centralStore/effects';
import { createLoader } from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';
import { customerEmailVerificationSlice } from '@/store/customer/customerEmailVerificationSlice';
import { handleError } from '@/store/customer/handleError';
import '../emailVerificationCalls';
import { setEmailToVerify, useUnansweredEmail } from './emailToVerify';

export const sendVerificationEmailLoader = createLoader('send-verification-email');

const { changeEmailAndResendVerification, setVerificationEmailSentDate } = customerEmailVerificationSlice.actions;

/** The address is taken, by the customer themselves. */
const hasArrivedBefore = (email: string | undefined, error: unknown): boolean =>
  email !== undefined && email === useUnansweredEmail.getState().email && isTavoException(error) && error.type === 'EmailAlreadyExists';

export function* sendVerificationEmail(action: Action) {
  const email = changeEmailAndResendVerification.match(action) ? action.payload : undefined;
  try {
    yield* underLoader(sendVerificationEmailLoader, () =>
      call(async () => {
        await (email === undefined ? api('resendVerificationEmail') : api('changeEmailAndResendVerification', { body: { email } }));
      }),
    );
  } catch (error) {
    if (!hasArrivedBefore(email, error)) {
      if (isApiError(error) && isOutcomeUnknown(error)) useUnansweredEmail.setState({ email });
      return handleError(error);
    }
  }
  if (email !== undefined) {
    setEmailToVerify(email);
    useUnansweredEmail.setState({ email: undefined });
  }
  yield* put(setVerificationEmailSentDate());
  showToast(translate('verify-email.resend.sent'));
}
