import { registerExecuteErrorCallback } from '@/core/api/createEndpoint';
import { getExceptionName } from '@/core/api/endpointErrors';
import { spawnSafe } from '@/core/util/spawnSafe';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { onSessionExpired } from '@/store/session/session';
import { checkForMaintenanceMode } from '../notices/checkForMaintenanceMode';
import { isSessionGone, validateSession } from './validateSession';

/** Some answers concern more than the request that got them. Called once at start-up. */
export function startNoticingRefusals(): void {
  registerExecuteErrorCallback(({ info: { config, error } }) => {
    const { name } = config.route;
    if (error.statusCode === 503 && name !== 'getMaintenanceStatus') spawnSafe('Maintenance', checkForMaintenanceMode);
    if (error.statusCode === 401 && isSessionGone(getExceptionName(error.info)) && getCustomerIsLoggedIn() && name !== 'validateSession') {
      spawnSafe('Session', () => renewIfExpired(name));
    }
  });
}

/** A late refusal may speak of a session that was renewed meanwhile. */
async function renewIfExpired(context: string): Promise<void> {
  if (!(await validateSession()) && getCustomerIsLoggedIn()) await onSessionExpired({ context, tryToAutoLogin: true });
}
