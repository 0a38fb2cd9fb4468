import { setCustomerFactsSource } from '@/core/util/customerFacts';
import { changeSession } from '@/core/util/session';
import { api, isTavoException } from './api';
import { isApiError } from './endpointErrors';
import { startTestServer } from './testServer';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => void (server = await startTestServer()));
afterAll(() => server.stop());

const credentials = {
  query: { skipVersionCheck: false },
  body: { username: 'a', password: 'b', rememberMe: true },
  headers: { 'X-Captcha': 'c' },
};
const logIn = () =>
  api('logInWithPassword', credentials).then(
    () => null,
    (error: unknown) => error,
  );

test('a named call gives the data, and sends headers that only the service names', async () => {
  server.answer = () => [200, { EUR: { USD: 1.1 } }];
  expect(await api('getCurrencyPairsConversionRate', { path: { direction: 'buy' }, query: { pairs: ['EURUSD'] } })).toEqual({
    EUR: { USD: 1.1 },
  });
  server.answer = () => [200];
  await api('validateSession');
  server.answer = () => [403];
  await logIn();
  expect(server.requests.at(-1)?.headers['x-captcha']).toBe('c');
});

test('during a log-in to the other sub-system, the account on display keeps to its own', async () => {
  server.answer = () => [403];
  setCustomerFactsSource({ getFacts: () => ({ isLoggedIn: true, accountType: 'DEMO' }), subscribe: () => () => {} });
  await logIn();
  await expect(api('resetAccount', { body: { amount: 1, currencyCode: 'GBP' } })).rejects.toMatchObject({ statusCode: 403 });
  expect(server.requests.slice(-2).map(({ subSystem }) => subSystem)).toEqual(['live', 'demo']);
});

const demand = { authenticationType: 'otp', isSelfieVerificationAllowed: true, devices: [] };
test.each<[unknown, object]>([
  [{ code: 'InvalidPassword' }, { type: 'InvalidPassword' }],
  [
    { type: 'InvalidSession', message: 'Gone' },
    { type: 'InvalidSession', message: 'Gone' },
  ],
  [
    { code: 'BusinessException', context: { type: 'UnsupportedAppVersion', severity: 'OLD' } },
    { type: 'UnsupportedAppVersion', severity: 'OLD' },
  ],
  [
    { code: 'BusinessException', context: demand },
    { type: 'TwoFactorAuthenticationRequired', info: { context: { shouldAskToTrustDevice: true } } },
  ],
  ['', { type: 'unknown' }],
])('the refusal %j rejects with its exception', async (body, expected) => {
  server.answer = () => [403, body];
  const exception = await logIn();
  expect(isTavoException(exception)).toBe(true);
  expect(exception).toMatchObject({ statusCode: 403, ...expected });
});

test('what the service did not refuse rejects with the endpoint error', async () => {
  server.answer = () => null;
  const unanswered = await logIn();
  expect(isApiError(unanswered) && !isTavoException(unanswered)).toBe(true);
  server.answer = () => {
    changeSession({ customerId: 1, accountId: 1 });
    return [401, { code: 'InvalidSession' }];
  };
  await expect(api('validateSession')).rejects.toMatchObject({ type: 'overtaken' });
});
