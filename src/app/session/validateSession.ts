import { hasSessionEnded } from '@/core/api/endpointErrors';
import { validateSessionEndpoint } from '@/core/api/sessionCalls';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { getStoredLogIn, inSessionTurn, storeLogIn } from '@/store/customer/storedLogIn';
import { getCustomerSessionValidUntil } from '@/store/session/openSession';

let validation: Promise<boolean> | undefined;

/** False only when the service says that the session has ended, or is another account's. Whoever asks meanwhile gets the same answer. */
export function validateSession(): Promise<boolean> {
  return (validation ??= inSessionTurn(validate).finally(() => (validation = undefined)));
}

async function validate(): Promise<boolean> {
  if (!getCustomerIsLoggedIn()) return false;
  const result = await validateSessionEndpoint.execute({});
  // Without an answer nothing is known, and the customer stays in.
  if (!result.ok) return !hasSessionEnded(result.error);
  const stored = getStoredLogIn();
  // One that has expired early is out of date, however long the session lasts.
  if (stored?.validUntil) await storeLogIn({ ...stored, validUntil: getCustomerSessionValidUntil(stored.loginResponse) });
  return true;
}
