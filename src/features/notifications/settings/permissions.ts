/*
 * Reacts to a reported permission for pushes or contacts. The new status is compared with the one
 * kept in local storage, a change is logged as an event, the user property is updated, and the new
 * status is stored for the next comparison.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import { CleverTap } from '@/core/analytics/cleverTap';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import type { permissionsSlice } from '@/store/customer/permissionsSlice';

type Report = ReturnType<typeof permissionsSlice.actions.setPermission>['payload'];

/** Tells product analytics what the customer allows, and has the device registered for pushes. */
export function onSetPermission({ payload: { type, status, sourceUI } }: PayloadAction<Report>): void {
  if (type === 'pushNotifications') {
    // Must be read before the new status is stored further down, or the two would always match and
    // no change would be logged.
    const oldStatus = appLocalStorage.get('pushNotificationsPermissionStatus');
    // The first report has nothing to compare with and logs no event: nothing stored and then
    // granted is silent, granted and then denied is logged.
    if (oldStatus && oldStatus !== status) {
      AmplitudeLogger.logEvent('push-notifications-permissions-changed', { notificationsPermissionStatus: status, sourceUI });
    }
    Amplitude.setUserProperties({ mobilePushNotificationsPermissions: status });
    void appLocalStorage.set('pushNotificationsPermissionStatus', status);
    // Runs at each report of granted, not just when the status has changed.
    if (status === 'granted') CleverTap.registerForPush();
  }
  if (type === 'contacts') {
    const oldStatus = appLocalStorage.get('contactsPermissionStatus');
    if (oldStatus && oldStatus !== status) AmplitudeLogger.logEvent('contacts-permissions-changed', { status, oldStatus, sourceUI });
    // The service knows the property by this name.
    if (getCustomerIsLoggedIn()) Amplitude.setUserProperties({ contactsPemissions: status });
    // Stored for logged-out customers too, although the user property above is set just for
    // logged-in ones.
    void appLocalStorage.set('contactsPermissionStatus', status);
  }
}
