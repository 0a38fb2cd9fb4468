import { setUpSession } from '@/store/testing';
import { startFollowingDevices, useGetDevices, useUntrustDevice } from './trustedDevices';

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
