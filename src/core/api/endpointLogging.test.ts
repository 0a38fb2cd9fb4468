import { waitFor } from '@testing-library/react';
import { z } from 'zod';
import { LoginResponseSchema } from '@/core/schemas/login';
import type { TwoFactorAuthError } from '@/core/schemas/twoFactorAuth';
import { settings } from '@/core/util/buildSettings';
import { setErrorReporter } from '@/core/util/reportError';
import { createEndpoint } from './createEndpoint';
import { setCommonErrorReaction } from './endpointErrors';
import { endpointLogging, tellAgain } from './endpointLogging';
import type { ErrorDescriptors } from './endpointTypes';
import { startTestServer } from './testServer';
import { TwoFactorAuthenticationRequired } from './TwoFactorAuthenticationRequired';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => void (server = await startTestServer()));
afterAll(() => server.stop());

const showUpdateAppVersion = jest.fn();
const handleTwoFactorAuthenticationRequiredError = jest.fn(async (_demand: TwoFactorAuthError) => false);
const debug = jest.spyOn(console, 'debug').mockImplementation();
const warn = jest.spyOn(console, 'warn').mockImplementation();
setCommonErrorReaction(() => {});
endpointLogging.init({ showUpdateAppVersion, handleTwoFactorAuthenticationRequiredError });
beforeEach(() => jest.clearAllMocks());

const create = (errors: ErrorDescriptors = {}) =>
  createEndpoint({
    access: 'write',
    route: { name: 'change', method: 'POST', path: '/a', payload: { body: z.object({ password: z.string() }) }, errors },
    // Says more than a build for customers may show.
    logging: { debugVerbosity: 'full' },
  });
const body = { password: "it's" };

test('a deprecated version opens the update prompt, and not once more for who has put it off', async () => {
  server.answer = () => [400, { code: 'DeprecatedAppVersion', localisationKey: 'a.b' }];
  const result = await create().execute({ body });
  expect(result.ok).toBe(false);
  await create().execute({ body });
  expect(showUpdateAppVersion.mock.calls).toEqual([[{ isAppVersionUnsupported: false, descriptionLocalisationKey: 'a.b' }]]);
  expect(handleTwoFactorAuthenticationRequiredError).not.toHaveBeenCalled();
});

test('a demand for a second factor is answered for every route that does not declare it', async () => {
  const context = { authenticationType: 'otp', isSelfieVerificationAllowed: false, devices: [] };
  server.answer = () => [403, { code: 'BusinessException', context }];
  expect(await create({ TwoFactorAuthenticationRequired }).execute({ body })).toMatchObject({
    ok: false,
    error: { type: 'TwoFactorAuthenticationRequired', info: { context: { shouldAskToTrustDevice: true } } },
  });
  expect(handleTwoFactorAuthenticationRequiredError).not.toHaveBeenCalled();
  expect((await create().execute({ body })).ok).toBe(false);
  expect(handleTwoFactorAuthenticationRequiredError).toHaveBeenCalledWith(
    expect.objectContaining({ context: expect.objectContaining({ shouldAskToTrustDevice: true }) }),
  );

  // What a screen asks for by itself doesn't bring back the question that the customer has just left.
  const read = createEndpoint({ access: 'read', route: { name: 'read', method: 'GET', path: '/a' } });
  await read.execute({});
  await read.execute({});
  expect(handleTwoFactorAuthenticationRequiredError).toHaveBeenCalledTimes(2);
  // A press does, whichever way.
  await create().execute({ body });
  tellAgain();
  await read.execute({});
  const result = await read.execute({});
  expect(handleTwoFactorAuthenticationRequiredError).toHaveBeenCalledTimes(4);
  if (!result.ok) result.error.handle();
  expect(handleTwoFactorAuthenticationRequiredError).toHaveBeenCalledTimes(5);
});

test('the service hears of an answer that cannot be read, once for each endpoint', async () => {
  setErrorReporter(() => {});
  const endpoint = createEndpoint({
    access: 'read',
    route: { name: 'get', method: 'GET', path: '/b', payload: { query: { token: z.string() } }, response: z.object({ a: z.string() }) },
  });
  server.answer = () => [200, { a: 1, loginToken: 'x' }];
  server.requests.length = 0;
  await endpoint.execute({ query: { token: 'x' } });
  await endpoint.execute({ query: { token: 'x' } });
  await waitFor(() => expect(server.requests).toHaveLength(3));
  const report = server.requests.find(({ url }) => url === '/error-sink/v1/errors');
  expect(JSON.parse(report!.body)).toMatchObject({
    originalRequestDomain: new URL(server.url).host,
    originalRequestUri: '/live/b?token=****',
    originalRequestMethod: 'GET',
    originalResponse: '{"a":1,"loginToken":"****"}',
    originalResponseCode: 200,
  });
});

test('of a log-in that broke off, the service hears that it did, and nothing of the answer', async () => {
  const logIn = createEndpoint({
    access: 'write',
    route: { name: 'logIn', method: 'POST', path: '/c', payload: {}, response: LoginResponseSchema },
  });
  server.answer = () => [200, '{"accountSession":"A-1","customer":{"email":"ada@example.com'];
  server.requests.length = 0;
  await logIn.execute({});
  await waitFor(() => expect(server.requests).toHaveLength(2));
  expect(JSON.parse(server.requests[1]!.body)).toMatchObject({
    originalRequestUri: '/live/c',
    originalResponse: '',
    originalResponseCode: 200,
  });
});

test('the log shows a request that can be repeated, without its secrets, and nothing outside the development server', async () => {
  server.answer = () => [200];
  await create().execute({ body });
  server.answer = () => [404, { code: 'Gone', token: 'abc' }];
  await create().execute({ body });
  expect(debug.mock.calls[0]?.[1]).toContain(`--data-raw '{"password":"****"}'`);
  expect(warn.mock.calls[0]?.[0]).toMatch(/^POST http\S+: unknown \(404\) after \d+ ms$/);
  expect(warn.mock.calls[0]?.[2]).toEqual({ code: 'Gone', token: '****' });

  jest.clearAllMocks();
  settings.isDevServer = false;
  endpointLogging.init({ showUpdateAppVersion, handleTwoFactorAuthenticationRequiredError });
  await create().execute({ body });
  expect([...debug.mock.calls, ...warn.mock.calls]).toEqual([]);
});
