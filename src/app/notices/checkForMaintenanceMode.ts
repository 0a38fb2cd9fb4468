import { api } from '@/core/api/api';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { spawnSafe } from '@/core/util/spawnSafe';
import { appSlice, selectApp } from '@/store/customer/appSlice';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { refreshSession } from '../session/refreshSession';

/** Whether the service is closed for maintenance. Without an answer the app goes on as it is. */
export async function checkForMaintenanceMode(): Promise<boolean> {
  try {
    const isInMaintenance = (await api('getMaintenanceStatus')).ios_live_maintenance > 0;
    if (isInMaintenance !== getReduxState(selectApp).isInMaintenanceMode) {
      dispatch(appSlice.actions.setIsInMaintenanceMode(isInMaintenance));
      if (!isInMaintenance && getCustomerIsLoggedIn()) spawnSafe('After maintenance', refreshSession);
    }
    return isInMaintenance;
  } catch {
    return false;
  }
}
