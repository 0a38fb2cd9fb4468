import { api, isTavoException } from '@/core/api/api';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getSessionStamp, isCurrentSession, onSessionRenewed } from '@/core/util/session';
import { getCustomerSessionValidUntil } from '@/store/session/logIn';

export const isSessionGone = (exception: string | undefined): boolean => exception === 'InvalidSession' || exception === 'NotLoggedIn';

let renewals = 0;
onSessionRenewed(() => void renewals++);

let validation: Promise<boolean> | undefined;

/** False only when the service says that the session has ended. Whoever asks meanwhile gets the same answer. */
export function validateSession(): Promise<boolean> {
  return (validation ??= validate().finally(() => (validation = undefined)));
}

async function validate(): Promise<boolean> {
  const stamp = getSessionStamp();
  const before = renewals;
  try {
    await api('validateSession');
  } catch (error) {
    // Without an answer nothing is known, and the customer stays in. Nor does a refusal of the session before count.
    return before !== renewals || !(isTavoException(error) && isSessionGone(error.type));
  }
  if (isCurrentSession(stamp)) {
    void appLocalStorage.update('cachedLoginResponse', ({ value }) => {
      if (value) value.validUntil = getCustomerSessionValidUntil(value.loginResponse);
    });
  }
  return true;
}
