import { getApplication, setApiHeaders } from '@/core/api/apiConfiguration';
import { createApiHeaders } from '@/core/api/apiHeaders';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { setWebSocketConnectionOptions } from '@/core/socket/connection';
import { Versioning } from '@/core/util/versioning';
import { isTablet } from '@/platform/device';
import { getAccountId } from '@/store/customer';

let device = { id: '', userAgent: '', model: '' };

export function setDevice(next: typeof device): void {
  device = next;
  setDeviceIdForInterceptors(device.id);
  buildAndSetApiHeaders();
}

export const getDeviceId = (): string => device.id;

/** What the client says of itself with every request; it names the current account. */
export function buildAndSetApiHeaders(): void {
  const { buildNumber, appVersion, osVersion } = Versioning;
  setApiHeaders(
    createApiHeaders({
      userAgent: device.userAgent,
      deviceModel: device.model,
      application: getApplication(),
      isTablet: isTablet(),
      buildNumber,
      appVersion,
      osVersion,
      deviceId: device.id,
      accountId: getAccountId(),
    }),
  );
  setWebSocketConnectionOptions((options) => options && { ...options, query: { ...options.query, dUUID: device.id } });
}
