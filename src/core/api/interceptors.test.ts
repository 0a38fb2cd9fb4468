import { setCustomerFactsSource, type CustomerFacts } from '@/core/util/customerFacts';
import { createEndpoint } from './createEndpoint';
import type { Interceptor } from './endpointTypes';
import {
  LiveOnlyInterceptor,
  NotEligibleToTradeInterceptor,
  NotReadyToTradeAccountCash,
  NotReadyToTradeInterceptor,
  createLoggedInOnlyInterceptor,
  createReadyToTradeOnlyInterceptor,
} from './interceptors';
import { startTestServer } from './testServer';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => void (server = await startTestServer()));
afterAll(() => server.stop());

const summary = [createLoggedInOnlyInterceptor(), NotEligibleToTradeInterceptor, NotReadyToTradeInterceptor];
const ready: CustomerFacts = { isLoggedIn: true, accountType: 'LIVE', tradingType: 'EQUITY', isReadyToTrade: true };

test.each<[string, Interceptor[], CustomerFacts, number | 'sent' | 'placeholder', string?]>([
  ['a summary while logged out', summary, { isLoggedIn: false }, 401, 'NotLoggedIn'],
  ['a summary of a cash ISA', summary, { ...ready, tradingType: 'CASH_ISA' }, 403, 'NotEligibleToTrade'],
  ['a summary of an account that is not ready', summary, { ...ready, isReadyToTrade: false }, 'placeholder'],
  ['a summary of a ready account', summary, ready, 'sent'],
  ['live only, in practice', [LiveOnlyInterceptor], { ...ready, accountType: 'DEMO' }, 403, 'LiveOnlyEndpoint'],
  ['live only, while logged out', [LiveOnlyInterceptor], { isLoggedIn: false }, 'sent'],
  ['ready only', [createReadyToTradeOnlyInterceptor()], { ...ready, isReadyToTrade: false }, 403, 'WrongReadyToTradeState'],
])('%s', async (_, interceptors, facts, expected, code = '') => {
  setCustomerFactsSource({ getFacts: () => facts, subscribe: () => () => {} });
  server.requests.length = 0;
  const endpoint = createEndpoint({ access: 'read', route: { name: 'a', method: 'GET', path: '/a', payload: {} }, interceptors });
  const result = await endpoint.execute({});
  expect(server.requests).toHaveLength(expected === 'sent' ? 1 : 0);
  const answers: Record<string, object> = { sent: { ok: true }, placeholder: { ok: true, data: { cash: NotReadyToTradeAccountCash } } };
  expect(result).toMatchObject(answers[expected] ?? { ok: false, error: { type: 'unknown', statusCode: expected, info: { code } } });
});
