import { useLogoutDeviceById } from '@/store/session/useLogoutDeviceById';
import { setUpSession } from '@/store/testing';
import { isDeviceGone, startFollowingDevices, useGetDevices, useUntrustDevice } from './trustedDevices';

const session = setUpSession({ features: [{ start: startFollowingDevices }] });

const createDevices = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    id: String(index + 1),
    model: null,
    type: 'ios',
    lastLoginEvent: { date: 0, ip: '192.0.2.1', location: null },
    trusted: true,
  }));

test('a device that isn’t trusted any more says so in the list that is there', async () => {
  await session.service.control('answer', {
    path: '/rest/v3/customer-login-trail/devices',
    status: 200,
    body: { devices: createDevices(2), hasMore: false },
  });
  await session.service.control('answer', { path: '/rest/v3/two-factor-auth/2/un-trust', status: 200 });
  await useGetDevices.prefetchFirstPage({});
  await useUntrustDevice.execute({ path: { id: '2' } });
  expect(useGetDevices.getEntities({})?.map(({ id, trusted }) => [id, trusted])).toEqual([
    ['1', true],
    ['2', false],
  ]);
});

test('a device that was logged out leaves the list, whose pages follow on from what the service has now', async () => {
  const path = '/rest/v3/customer-login-trail/devices';
  const getIds = () => useGetDevices.getEntities({})?.map(({ id }) => id);
  await session.service.control('answer', { path: '/rest/v1/devices/1/logout', status: 200 });
  await session.service.control('answer', { path, status: 200, body: { devices: createDevices(3).slice(1), hasMore: false } });
  await useLogoutDeviceById.execute({ path: { id: '1' }, query: { removeTrusted: true } });
  expect(getIds()).toEqual(['2']);
  await useGetDevices.prefetchFirstPage({});
  expect(getIds()).toEqual(['2', '3']);
});

test.each([
  ['is', '4', false, true],
  ['isn’t', '1', false, false],
  ['may not be', '4', true, false],
])('a device that %s gone from the service’s whole list', async (_, id, hasMore, isGone) => {
  const path = '/rest/v3/customer-login-trail/devices';
  await session.service.control('answer', { path, status: 200, body: { devices: createDevices(2), hasMore } });
  expect(await isDeviceGone(id)).toBe(isGone);
});
