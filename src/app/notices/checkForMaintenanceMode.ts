import { getMaintenanceStatus } from '@/core/api/sessionCalls';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { spawnSafe } from '@/core/util/spawnSafe';
import { appSlice, selectApp } from '@/store/customer/appSlice';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { refreshSession } from '../session/refreshSession';

let underWay: Promise<boolean> | undefined;

/** Whether the service is closed for maintenance. Without an answer the app goes on as it is. All that is refused at once asks once. */
export const checkForMaintenanceMode = (): Promise<boolean> => (underWay ??= askForMaintenanceMode().finally(() => (underWay = undefined)));

async function askForMaintenanceMode(): Promise<boolean> {
  const result = await getMaintenanceStatus.execute({});
  if (!result.ok) return false;
  const isInMaintenance = result.data.ios_live_maintenance > 0;
  if (isInMaintenance !== getReduxState(selectApp).isInMaintenanceMode) {
    dispatch(appSlice.actions.setIsInMaintenanceMode(isInMaintenance));
    if (!isInMaintenance && getCustomerIsLoggedIn()) spawnSafe('After maintenance', refreshSession);
  }
  return isInMaintenance;
}
