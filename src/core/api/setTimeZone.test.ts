import { setCustomerFactsSource } from '@/core/util/customerFacts';
import { getDeviceTimeZone } from '@/platform/timeZone';
import { updateBackendTimeZone } from './setTimeZone';
import { startTestServer } from './testServer';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => {
  server = await startTestServer();
});
afterAll(() => server.stop());

test("tells the service a logged-in customer's time zone", async () => {
  await updateBackendTimeZone();
  expect(server.requests).toEqual([]);
  setCustomerFactsSource({ getFacts: () => ({ isLoggedIn: true }), subscribe: () => () => {} });
  await updateBackendTimeZone();
  const body = JSON.stringify({ timezone: getDeviceTimeZone() });
  expect(server.requests).toMatchObject([{ method: 'PUT', url: '/rest/customers/v1/timezone', body }]);
});
