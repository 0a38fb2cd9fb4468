/*
 * Registers where request headers come from and keeps the socket's connection options in step with
 * the customer. Both draw on the same stores: the device id comes from the native config, the
 * account id from the customer store. The native config has to be in the central store before this
 * runs, because the socket part reads it straight away.
 */
import { Platform } from 'react-native';
import { getApplication, setApiHeaders } from '@/core/api/apiConfiguration';
import { createApiHeaders } from '@/core/api/apiHeaders';
import { getReduxState } from '@/core/centralStore/centralStore';
import { setWebSocketConnectionOptions } from '@/core/socket/connection';
import { Versioning } from '@/core/util/versioning';
import { getDeviceName, isTablet } from '@/platform/device';
import { selectNativeConfig } from '@/store/customer/appSlice';
import { getAccountId, useCustomerStore } from '@/store/customer/customer';

/** Called once at start-up, when the device is known. */
export function provideApiHeaders(): void {
  // A function is handed over, not a finished set of headers, so account, device and versions are
  // read when it runs.
  setApiHeaders(() => {
    const { deviceId, userAgent } = getReduxState(selectNativeConfig);
    return createApiHeaders({
      // A browser sends its own. Some send nothing when a page does, unless the service allows it.
      userAgent: Platform.OS === 'web' ? undefined : userAgent,
      deviceModel: getDeviceName(),
      application: getApplication(),
      isTablet: isTablet(),
      buildNumber: Versioning.buildNumber,
      appVersion: Versioning.appVersion,
      osVersion: Versioning.osVersion,
      deviceId,
      accountId: getAccountId(),
    });
  });
  const introduceSocket = () => {
    const query = { dUUID: getReduxState(selectNativeConfig).deviceId };
    // Without an account this is an empty string, not the text "undefined".
    const auth = { accountId: String(getAccountId() ?? '') };
    // Options that aren't set yet stay unset; otherwise other keys in query and auth survive the
    // merge.
    setWebSocketConnectionOptions(
      (options) => options && { ...options, query: { ...options.query, ...query }, auth: { ...options.auth, ...auth } },
    );
  };
  introduceSocket();
  useCustomerStore.subscribe(introduceSocket);
}
