/*
 * Sends real requests to a test server, passes their failures to handleError and reads from the
 * layers store which alerts came up. Each case sets who is logged in, whether the browser is
 * online and what the server answers. The server, the central store and the list of reactions are
 * shared by all tests, so alerts are cleared after each one, and the last test counts on the table
 * having run before it.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { type TestAnswer, startTestServer } from '@/core/api/testServer';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { loadersSlice } from '@/core/centralStore/loaders';
import { useLayersStore } from '@/core/layout/layers';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { delay } from '@/core/util/time';
import { logIn } from '@/store/session/session';
import { appSlice } from './appSlice';
import { type CustomerRecord, setCustomerLoggedIn, setCustomerLoggedOut } from './customer';
import { handleError, setExceptionReaction, startHandlingErrors } from './handleError';

/**
 * Neither idempotent nor free of effects, so a lost answer must lead to the warning to check
 * first, not to the general failure.
 */
const order = createEndpoint({ access: 'write', route: { name: 'order', method: 'POST', path: '/order', payload: {} } });
/**
 * Repeating it does no harm, so a lost answer gets the general title, with a message that it may
 * have gone through.
 */
const choose = createEndpoint({
  access: 'write',
  route: { name: 'choose', method: 'PUT', path: '/choice', payload: {} },
  options: { isIdempotent: true },
});
/**
 * Uses a writing method but changes nothing, so a lost answer leaves nothing in doubt and the
 * alert must carry no message.
 */
const check = createEndpoint({
  access: 'write',
  route: { name: 'check', method: 'POST', path: '/check', payload: {} },
  options: { isIdempotent: true, changesNothing: true },
});
const read = createEndpoint({ access: 'read', route: { name: 'read', method: 'GET', path: '/read', payload: {} } });

/**
 * The cast lets the tests do with these few fields in place of a full record.
 */
const customer = { customerId: 1, currentAccount: { id: 11, type: 'LIVE' } } as CustomerRecord;

let server: Awaited<ReturnType<typeof startTestServer>>;
/**
 * Filled by the SellFirst reaction and never emptied, as the last test reads what the table left
 * in it.
 */
const reactions: unknown[] = [];
beforeAll(async () => {
  server = await startTestServer();
  startHandlingErrors();
  // The function that would end this reaction is dropped, so it stays registered for the whole
  // run.
  setExceptionReaction('SellFirst', (info) => reactions.push(info));
  // Throws on purpose: handleError must catch it and fall back to the general alert.
  setExceptionReaction('Broken', () => {
    throw new Error('broken');
  });
  jest.spyOn(console, 'error').mockImplementation(() => {});
});
afterAll(() => server.stop());
afterEach(async () => {
  closeAllAlerts();
  // An alert leaves the store some time after it is told to close. Going on sooner would show it
  // to the next test, and a title still on display would not be shown again.
  while (getAlerts().length > 0) await delay(20);
});

const getAlertProps = () =>
  Object.values(useLayersStore.getState().layersById).map(({ props }) => props as { title: string; message?: string });
const getAlerts = () => getAlertProps().map(({ title }) => title);
const unknown = 'Something went wrong. Please try again.';
const offline = 'No internet connection. Check it and try again.';
const unsure = 'Zelvio didn’t answer';

/**
 * A refused request comes back as a result that isn't ok, so the error is taken from there and no
 * catch is needed.
 */
const fail = async ({ execute }: { execute: typeof read.execute }) => {
  const result = await execute({});
  return result.ok ? 'no failure' : result.error;
};

createCentralStore({ slices: [appSlice, loadersSlice] });

// The columns are the name, how the error comes about, the server's answer (null for none), the
// exact titles expected and the conditions. An empty list means that something other than an alert
// deals with the failure. Texts with values show the fallback: with currencyAmount '£5' the limit
// is named, and without it the text can't be completed, so the general title is used.
test.each<[string, error: () => Promise<unknown>, answer: TestAnswer, alerts: string[], conditions?: 'online' | 'offline' | 'logged out']>([
  ['a bug', async () => new TypeError('x is undefined'), null, [unknown]],
  ['nothing at all', async () => undefined, null, [unknown]],
  ['a refusal in words of the service', () => fail(read), [500, { message: 'NullPointer at 0x1F' }], [unknown]],
  ['a known exception', () => fail(read), [403, { code: 'InvalidPassword' }], ['That password isn’t right.']],
  [
    'the same as the name of a case',
    () => fail(read),
    [403, { code: 'BusinessException', context: { type: 'InvalidPassword' } }],
    ['That password isn’t right.'],
  ],
  ['a change of what another device has removed', () => fail(order), [404, { code: 'AlertNotFound' }], ['This isn’t there any more']],
  ['the same without a word', () => fail(order), [404], ['This isn’t there any more']],
  [
    'an exception with its values',
    () => fail(read),
    [400, { code: 'BusinessException', context: { type: 'MaxDrawValueExceeded', currencyAmount: '£5' } }],
    ['You can take out £5 at most.'],
  ],
  ['the same without them', () => fail(read), [400, { code: 'BusinessException', context: { type: 'MaxDrawValueExceeded' } }], [unknown]],
  ['a refusal of the community', () => fail(read), [400, { message: 'PieNotFound' }], ['This pie doesn’t exist any more.']],
  ["an exception with a feature's reaction", () => fail(order), [409, { code: 'SellFirst', left: 3 }], []],
  [
    'a demand for a second factor',
    () => fail(read),
    [403, { code: 'BusinessException', context: { authenticationType: 'otp', isSelfieVerificationAllowed: false, devices: [] } }],
    [],
  ],
  ['a file that a gateway has turned away', () => fail(order), [413], ['This file is too large. Choose a smaller one.']],
  ['a version that is too old for it', () => fail(read), [400, { code: 'DeprecatedAppVersion' }], []],
  ["a feature's reaction that fails", () => fail(order), [409, { code: 'Broken' }], [unknown]],
  ['a read without an answer', () => fail(read), null, [unknown]],
  ['an order without an answer', () => fail(order), null, [unsure]],
  ['an order whose answer a gateway lost', () => fail(order), [504], [unsure]],
  ['a choice without an answer, which may just be made again', () => fail(choose), [504], [unknown]],
  ['a sign-up without an answer', () => fail(order), null, [unknown], 'logged out'],
  [
    'a change of account without an answer',
    () => logIn({ type: 'switch-account', body: {} }).catch((error: unknown) => error),
    null,
    [unknown],
  ],
  ['an order without a network', () => fail(order), null, [offline], 'offline'],
  ['a session that is being renewed', () => fail(read), [401, { code: 'InvalidSession' }], []],
])('%s', async (_, getError, answer, alerts, conditions = 'online') => {
  // Being logged in changes two outcomes: an ended session is passed over in silence, and a write
  // without an answer counts as in doubt. The sign-up case has no customer and so gets the general
  // title for the same lost answer.
  if (conditions === 'logged out') setCustomerLoggedOut();
  else setCustomerLoggedIn(customer);
  // Set for the online cases too, so that none depends on what the one before it left.
  jest.spyOn(navigator, 'onLine', 'get').mockReturnValue(conditions !== 'offline');
  server.answer = () => answer;
  const error = await getError();
  // Said once, however many fail together.
  handleError(error);
  handleError(error);
  expect(getAlerts()).toEqual(alerts);
});

test('whose press needs a newer app is told so, also after they have put that off', async () => {
  server.answer = () => [400, { code: 'DeprecatedAppVersion' }];
  // Without this the test could pass on the open prompt that the table's case of a too old version
  // left behind.
  dispatch(appSlice.actions.hideUpdateAppVersion());
  handleError(await fail(read));
  expect(getReduxState(appSlice.selectors.selectApp).updateAppVersionConfig.open).toBe(true);
});

test.each([
  ['who is told to check what became of an order', order, unsure],
  ['whose choice got no answer', choose, unknown],
])('%s finds what is true', async (_, write, alert) => {
  setCustomerLoggedIn(customer);
  // The data never goes stale by itself, so a second GET can only come from the refetch that the
  // failed write sets off.
  const useOrders = createUseEndpoint({
    endpoint: { route: { name: 'getOrders', method: 'GET', path: '/orders', payload: {}, response: z.number() } },
    options: { staleAfterMs: 'never' },
  });
  // Stands for the service's own state: a write raises it even though the caller gets no answer.
  let count = 0;
  // It arrives, and its answer is lost.
  server.answer = ({ method }) => (method === 'GET' ? [200, count] : (count++, null));
  const { result } = renderHook(() => useOrders({}));
  // The first read must be in before the write. Otherwise it could itself bring back 1 and prove
  // nothing about the refetch.
  await waitFor(() => expect(result.current.data).toBe(0));
  handleError(await fail(write));
  expect(getAlertProps()).toMatchObject([{ title: alert, message: expect.stringContaining('It may have gone through all the same.') }]);
  // The display moves from 0 to 1 only if handleError made the query load again; a write sent
  // twice would give 2.
  await waitFor(() => expect(result.current.data).toBe(1));
});

test('a check without an answer isn’t said to have gone through', async () => {
  setCustomerLoggedIn(customer);
  server.answer = () => null;
  handleError(await fail(check));
  expect(getAlertProps()).toMatchObject([{ title: unknown, message: undefined }]);
});

// There are two because the SellFirst case hands its error to handleError twice, and a feature's
// reaction runs each time, while an alert with the same title is shown once.
test('features hear the answer of the service', () => expect(reactions).toEqual(Array(2).fill({ code: 'SellFirst', left: 3 })));
