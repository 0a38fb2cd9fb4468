import { registerExecuteErrorCallback } from '@/core/api/createEndpoint';
import { hasSessionEnded } from '@/core/api/endpointErrors';
import { setSessionRenewal } from '@/core/api/executeRequest';
import { spawnSafe } from '@/core/util/spawnSafe';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { onSessionExpired } from '@/store/session/session';
import { checkForMaintenanceMode } from '../notices/checkForMaintenanceMode';
import { validateSession } from './validateSession';

/** Some answers concern more than the request that got them. Called once at start-up. */
export function startNoticingRefusals(): void {
  registerExecuteErrorCallback(({ info: { config, error } }) => {
    const { name } = config.route;
    if (error.statusCode === 503 && name !== 'getMaintenanceStatus') spawnSafe('Maintenance', checkForMaintenanceMode);
    if (hasSessionEnded(error) && getCustomerIsLoggedIn() && name !== 'validateSession') spawnSafe('Session', () => renewIfExpired(name));
  });
  setSessionRenewal(renewIfExpired);
}

/** Says whether there is a session. A late refusal may speak of one that was renewed meanwhile. */
async function renewIfExpired(context: string): Promise<boolean> {
  if (await validateSession()) return true;
  return getCustomerIsLoggedIn() && (await onSessionExpired({ context, tryToAutoLogin: true }));
}
