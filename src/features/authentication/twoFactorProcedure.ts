import type { TwoFactorAuthError } from '@/core/schemas/twoFactorAuth';
import { notBuilt } from '@/core/util/notBuilt';

/** Asks a logged-in customer for the second factor that the service demands; true once they gave it. */
export const handleTwoFactorAuthenticationRequiredError = (_demand: TwoFactorAuthError): Promise<boolean> =>
  notBuilt('the second factor of a sensitive action', Promise.resolve(false));
