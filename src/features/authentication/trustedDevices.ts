import { z } from 'zod';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';
import { DeviceSchema } from '@/core/schemas/twoFactorAuth';
import { useLogoutDeviceById } from '@/store/session/useLogoutDeviceById';

const PAGE_SIZE = 20;

/** From which devices the customer has logged in, the trusted ones among them. */
export const useGetDevices = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getDevices',
      method: 'GET',
      path: '/rest/v3/customer-login-trail/devices',
      payload: { pagination: { query: { limit: z.number(), offset: z.number() } }, meta: {} },
      response: z.object({ devices: tolerantArray(DeviceSchema), hasMore: z.boolean() }),
    },
    options: { retryAttempts: 2 },
  },
  pagination: {
    firstPagePayload: { query: { limit: PAGE_SIZE, offset: 0 } },
    getNextPagePayload: ({ hasMore }, { query }) => (hasMore ? { query: { limit: PAGE_SIZE, offset: query.offset + PAGE_SIZE } } : null),
  },
  entities: { extractEntitiesFromResponse: ({ devices }) => devices, extractEntityId: ({ id }) => id },
  globalCacheResetLevel: 1,
});

export const useUntrustDevice = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'untrustDevice', method: 'PUT', path: '/rest/v3/two-factor-auth/:id/un-trust', payload: { path: { id: z.string() } } },
    options: { isIdempotent: true },
  },
});

/** The device that asks. @public */
export const useUntrustThisDevice = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'untrustDevice', method: 'PUT', path: '/rest/v1/two-factor-auth/devices/untrust' },
    options: { isIdempotent: true },
  },
});

export const useTrustDevice = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'trustDevice',
      method: 'PUT',
      path: '/rest/v1/two-factor-auth/devices/trust',
      payload: { body: z.object({ token: z.string() }) },
    },
    options: { isIdempotent: true },
  },
});

/** It was logged out. */
function forgetDevice(id: string): void {
  useGetDevices.deleteEntity(id);
  // The next page would begin one device too late.
  useGetDevices.invalidate(() => true);
}

/** Where no answer told that a device was logged out: whether it is. */
export async function isDeviceGone(id: string): Promise<boolean> {
  const all = await useGetDevices.endpoint.execute({ query: { limit: 1000, offset: 0 } });
  const isGone = all.ok && !all.data.hasMore && !all.data.devices.some((device) => device.id === id);
  if (isGone) forgetDevice(id);
  return isGone;
}

/** Called once at start-up: the list follows, whoever made the change. */
export function startFollowingDevices(): void {
  useLogoutDeviceById.onDidExecute((_data, { path }) => forgetDevice(path.id));
  useUntrustDevice.onDidExecute((_data, { path }) => void useGetDevices.updateEntity(path.id, (device) => void (device.trusted = false)));
}
