import { setCustomerFactsSource } from '@/core/util/customerFacts';
import { logInWithPassword, resetAccount } from './sessionCalls';
import { startTestServer } from './testServer';

test('during a log-in to the other sub-system, the account on display keeps to its own', async () => {
  const server = await startTestServer();
  server.answer = () => [403];
  setCustomerFactsSource({ getFacts: () => ({ isLoggedIn: true, accountType: 'DEMO' }), subscribe: () => () => {} });
  await logInWithPassword.execute({
    query: { skipVersionCheck: false },
    body: { username: 'a', password: 'b', rememberMe: true },
    headers: { 'X-Captcha': 'c' },
  });
  await resetAccount.execute({ body: { amount: 1, currencyCode: 'GBP' } });
  expect(server.requests.map(({ subSystem, headers }) => [subSystem, headers['x-captcha']])).toEqual([
    ['live', 'c'],
    ['demo', undefined],
  ]);
  server.stop();
});
