import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { readPermissionStatus } from '@/platform/permissions';
import { type PermissionType, getPermissionStatus, permissionsSlice } from '@/store/customer/permissionsSlice';

const storedStatuses = {
  camera: () => undefined,
  contacts: () => appLocalStorage.get('contactsPermissionStatus'),
  pushNotifications: () => appLocalStorage.get('pushNotificationsPermissionStatus'),
};

/** Reads what the customer allows the app, which they may change in the phone's settings. Asks them nothing. */
export async function checkPermissions(sourceUI: string): Promise<void> {
  await Promise.all(
    (Object.keys(storedStatuses) as PermissionType[]).map(async (type) => {
      const getKnown = () => getReduxState((state) => getPermissionStatus(state, type));
      const known = getKnown();
      const status = await readPermissionStatus(type, known ?? storedStatuses[type]());
      // Android's question sends the app to the background: the answer to it came meanwhile, and says more.
      if (status && getKnown() === known) dispatch(permissionsSlice.actions.setPermission({ type, status, sourceUI }));
    }),
  );
}
