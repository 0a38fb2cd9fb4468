import { api, isTavoException } from '@/core/api/api';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getCustomerSessionValidUntil } from '@/store/logIn';

export const isSessionGone = (exception: string | undefined): boolean => exception === 'InvalidSession' || exception === 'NotLoggedIn';

let validation: Promise<boolean> | undefined;

/** False only when the service says that the session has ended. Whoever asks meanwhile gets the same answer. */
export function validateSession(): Promise<boolean> {
  return (validation ??= validate().finally(() => (validation = undefined)));
}

async function validate(): Promise<boolean> {
  const stamp = getSessionStamp();
  try {
    await api('validateSession');
  } catch (error) {
    // Without an answer nothing is known, and the customer stays in.
    return !(isTavoException(error) && isSessionGone(error.type));
  }
  if (isCurrentSession(stamp)) {
    void appLocalStorage.update('cachedLoginResponse', ({ value }) => {
      if (value) value.validUntil = getCustomerSessionValidUntil(value.loginResponse);
    });
  }
  return true;
}
