/*
 * Runs endpoints against a local test server and compares both ends: the requests that it recorded
 * and the results that the caller gets. A test sets `server.answer`, directly or through
 * `answerInTurn`, before it executes; otherwise the service answers 200 with an empty object. The
 * recorded requests and the two shared mocks are cleared before each test. Session, API headers,
 * base URL and the registered handlers live in modules and carry over to later tests unless a test
 * puts them back, so their order matters.
 */
import { Blob as NodeBlob } from 'node:buffer';
import { URL as NodeURL } from 'node:url';
import { z } from 'zod';
import { orEmptyText } from '@/core/schemas/tolerant';
import { PrivateFiles } from '@/core/storage/privateFiles';
import { settings } from '@/core/util/buildSettings';
import { createLimit } from '@/core/util/createLimit';
import { setErrorReporter } from '@/core/util/reportError';
import { changeSession, doubtSession, trustSession } from '@/core/util/session';
import { hurryTimers } from '@/core/util/testing';
import { delay } from '@/core/util/time';
import * as network from '@/platform/network';
import { setApiHeaders, setBaseURL } from './apiConfiguration';
import { BaseUrlPresets } from './baseUrlPresets';
import { createEndpoint, registerExecuteErrorCallback } from './createEndpoint';
import { createEndpointErrorDescriptor, describeException, isOutcomeUnknown, setCommonErrorReaction } from './endpointErrors';
import type { EndpointDescription, Interceptor } from './endpointTypes';
import { setOutcomeTeller, setSessionRenewal } from './executeRequest';
import { FormDataFile } from './requestBody';
import { type TestAnswer, startTestServer } from './testServer';

hurryTimers();

/**
 * Filled in `beforeAll`, so the tables of `test.each`, which are built while the tests are being
 * declared, can't read it.
 */
let server: Awaited<ReturnType<typeof startTestServer>>;
const reported = jest.fn();
/**
 * Takes the place of the app's common reaction, so that a test can tell an error nobody handles
 * specially from one that ends silently.
 */
const commonReaction = jest.fn();

beforeAll(async () => {
  server = await startTestServer();
  setErrorReporter(reported);
  setCommonErrorReaction(commonReaction);
});
afterAll(() => server.stop());
beforeEach(() => {
  // Emptied in place, so that whoever already holds this array goes on seeing the same records.
  server.requests.length = 0;
  server.answer = () => [200, {}];
  reported.mockClear();
  commonReaction.mockClear();
});

/**
 * Queues one answer per request. The length is tested rather than the shifted value, because null
 * is an answer too: a connection that breaks. Once the queue is empty, a further request succeeds
 * with 'late', so one request too many shows up in the data or in the count instead of hanging.
 */
const answerInTurn = (...answers: TestAnswer[]) => {
  server.answer = () => (answers.length ? answers.shift()! : [200, 'late']);
};

/**
 * The response schema asks for a text, so a test that needs a successful read has to queue one
 * such as 'pie'; an object like { pie: 1 } counts as unreadable.
 */
const createRead = (options: EndpointDescription['options'] = {}, interceptors: Interceptor[] = []) =>
  createEndpoint({
    access: 'read',
    route: { name: 'getPie', method: 'GET', path: '/pies', payload: {}, response: z.string() },
    options,
    interceptors,
  });
/**
 * Has no response schema, so a success carries undefined as its data although the default answer
 * has a body.
 */
const createWrite = (options: EndpointDescription['options'] = {}, interceptors: Interceptor[] = []) =>
  createEndpoint({ access: 'write', route: { name: 'buy', method: 'POST', path: '/orders', payload: {} }, options, interceptors });

describe('a request', () => {
  test('carries the parsed payload, each kind in its place', async () => {
    // The endpoint's own X-API-Version, which defaults to '5', has to win over this '1' even
    // though the names differ in case. X-Client has no rival and goes out unchanged.
    setApiHeaders(() => ({ 'x-api-version': '1', 'X-Client': 'a=b' }));
    const endpoint = createEndpoint({
      access: 'write',
      route: {
        name: 'updateSlice',
        method: 'PUT',
        path: '/pies/:pieId/slices/:name',
        payload: {
          path: { pieId: z.number(), name: z.string() },
          query: { pairs: z.array(z.string()), dry: z.boolean().optional() },
          headers: { 'X-API-Version': z.string().default('5') },
          body: z.object({ side: z.enum(['buy', 'sell']).transform((side) => side.toUpperCase()) }),
        },
      },
    });
    // Parsing fills in the header's default and turns 'sell' into 'SELL'. `executeParsed` must not
    // parse a second time: the enum knows 'buy' and 'sell' and would reject 'SELL'.
    const payload = endpoint.parsePayload({
      path: { pieId: 12, name: '../a/b c' },
      query: { pairs: ['EURUSD', 'a&b'] },
      headers: {},
      body: { side: 'sell' },
    });
    await expect(endpoint.executeParsed(payload)).resolves.toEqual({ ok: true, data: undefined });
    // The slashes and the space of the name are encoded, so '../a/b c' stays a single segment of
    // the path and can't climb out of it. A list repeats its key, 'a&b' can't start a parameter of
    // its own, and the absent `dry` leaves no trace.
    expect(server.requests).toMatchObject([
      {
        method: 'PUT',
        url: '/pies/12/slices/..%2Fa%2Fb%20c?pairs=EURUSD&pairs=a%26b',
        headers: { 'x-api-version': '5', 'x-client': 'a=b', 'content-type': 'application/json' },
        body: '{"side":"SELL"}',
      },
    ]);
  });

  test('sends a plain text as it is', async () => {
    const payload = { headers: { 'Content-Type': z.string() }, body: z.string() };
    const endpoint = createEndpoint({ access: 'write', route: { name: 'sendToken', method: 'POST', path: '/token', payload } });
    // One body, two content types: as plain text it goes out bare, as JSON it gets its quotes.
    for (const type of ['text/plain', 'application/json']) await endpoint.execute({ headers: { 'Content-Type': type }, body: 'abc' });
    expect(server.requests.map(({ body }) => body)).toEqual(['abc', '"abc"']);
  });

  test('goes to the sub-system that it names, and tells outside services nothing of the customer', async () => {
    setApiHeaders(() => ({ 'X-Client': 'accountId=1' }));
    setBaseURL('public', 'DEMO');
    // The first write follows the base URL set above, the second has a preset that keeps it on
    // live, and the third names its address as a plain string. That last one counts as an outside
    // service although the same test server answers it, hence the missing client header.
    await createWrite().execute({});
    await createWrite({ baseUrl: BaseUrlPresets.getLiveBaseUrl }).execute({});
    await createWrite({ baseUrl: `${server.url}/live/outside` }).execute({});
    // The base URL belongs to the module; left at DEMO it would also redirect the writes of later
    // tests.
    setBaseURL('public', 'LIVE');
    expect(server.requests.map(({ subSystem, url, headers }) => [subSystem, url, headers['x-client']])).toEqual([
      ['demo', '/orders', 'accountId=1'],
      ['live', '/orders', 'accountId=1'],
      ['live', '/outside/orders', undefined],
    ]);
  });

  test('is not sent when it cannot be made', async () => {
    const endpoint = createEndpoint({
      access: 'write',
      route: {
        name: 'deletePie',
        method: 'DELETE',
        path: '/pies/:id',
        payload: { path: { id: z.string().max(2) }, multipartFormData: { file: FormDataFile().optional() } },
      },
    });
    // Both '' and '..' satisfy `max(2)`, so the schema lets them pass and the path itself has to
    // be refused: they would address '/pies/' or its parent instead of one pie. 'long' fails the
    // schema with four characters. The other three have a valid id and a file whose content can't
    // be had from its address.
    for (const [id, file] of [
      [''],
      ['..'],
      ['long'],
      ['1', 'data:image/png;base64,%'],
      ['1', 'blob:nothing/1.png'],
      ['1', 'https://a.b/c.png'],
    ]) {
      // The first three rows have no file, which the optional field allows, so their refusal is
      // down to the id.
      const multipartFormData = { file: file ? { type: 'file' as const, value: file } : undefined };
      const result = await endpoint.execute({ path: { id: id! }, multipartFormData });
      // The status is 400 although no service gave one: the caller can treat the request as
      // refused, not as one of unknown outcome.
      expect(result).toMatchObject({ ok: false, error: { type: 'unknown', statusCode: 400 } });
    }
    expect(server.requests).toEqual([]);
    // One report for each of the six rows, since nothing on the service's side would show these
    // failures.
    expect(reported).toHaveBeenCalledTimes(6);
  });

  test('uploads nested texts and files', async () => {
    const endpoint = createEndpoint({
      access: 'write',
      route: {
        name: 'uploadDocuments',
        method: 'POST',
        path: '/documents',
        payload: {
          multipartFormData: { documents: z.array(z.object({ document: FormDataFile(), type: z.any() })), files: z.array(FormDataFile()) },
        },
      },
    });
    // `btoa` takes characters up to 0xFF, so the byte 0x89 fits. It also shows that the upload
    // keeps bytes that aren't valid text by themselves.
    const picture = { type: 'file' as const, value: `data:image/png;base64,${btoa('\x89PNG')}` };
    // As a browser gives what its customer chose: only the file itself knows its type.
    const createAddress = () => NodeURL.createObjectURL(new NodeBlob(['%PDF'], { type: 'application/pdf' }));
    // Only the address is handed over; the type has to be found through the blob behind it, and
    // the expected '.pdf' comes from there.
    const chosen = { type: 'file' as const, value: createAddress() };
    // Has to be in place before `keep` runs. The file kept below is empty, yet '%PDF' is expected
    // of it, because its address comes from this replacement; what that row checks is that its own
    // name survives.
    Object.assign(URL, { createObjectURL: createAddress });
    const kept = { type: 'file' as const, value: await PrivateFiles.keep('test', 'statement.pdf', new Uint8Array()) };
    const result = await endpoint.execute({
      multipartFormData: { documents: [{ document: picture, type: { type: 'string', value: 'ID' } }], files: [picture, chosen, kept] },
    });
    expect(result.ok).toBe(true);
    const [request] = server.requests;
    expect(request?.headers['content-type']).toMatch(/^multipart\/form-data; boundary=/);
    // Takes the raw body apart into field name, file name, content type and content. A text part
    // has neither file name nor type, so these groups are undefined. A file without a name of its
    // own gets the path of its field and the ending of its type, as in
    // 'documents[0].document.png'.
    expect(
      [...request!.body.matchAll(/name="([^"]+)"(?:; filename="([^"]+)")?(?:\r\nContent-Type: (\S+))?\r\n\r\n(.*)\r\n/g)].map((match) =>
        match.slice(1),
      ),
    ).toEqual([
      ['documents[0].document', 'documents[0].document.png', 'image/png', '\x89PNG'],
      ['documents[0].type', undefined, undefined, 'ID'],
      ['files[0]', 'files[0].png', 'image/png', '\x89PNG'],
      ['files[1]', 'files[1].pdf', 'application/pdf', '%PDF'],
      ['files[2]', 'statement.pdf', 'application/pdf', '%PDF'],
    ]);
  });
});

describe('an answer', () => {
  // The schema decides how a body is understood: '5' becomes the number 5 for a number, while '12'
  // and '0012' stay texts where a text is asked for, leading zeros included. An empty body turns
  // into undefined, null or '' according to what the schema admits.
  test.each<[string, z.ZodType, unknown, unknown]>([
    ['a record', z.object({ lang: z.string().toLowerCase() }), { lang: 'EN', more: 1 }, { lang: 'en' }],
    ['a number', z.number(), '5', 5],
    ['a text without quotes', z.string(), '0012', '0012'],
    ['a text of digits', z.string(), '12', '12'],
    ['an empty one that may be absent', z.object({}).optional(), '', undefined],
    ['an empty one that may be null', z.object({}).nullable(), '', null],
    ['an empty one for nothing to say', orEmptyText(z.object({})), '', ''],
    ['an empty text for nothing to say', orEmptyText(z.object({})), '""', ''],
  ])('is read: %s', async (_, response, body, data) => {
    answerInTurn([200, body]);
    const endpoint = createEndpoint({ access: 'read', route: { name: 'get', method: 'GET', path: '/', payload: {}, response } });
    expect(await endpoint.execute({})).toEqual({ ok: true, data });
  });

  test('that cannot be read leaves the outcome unknown, and is reported', async () => {
    answerInTurn([200, { pie: 1 }]);
    const result = await createRead().execute({});
    // The service said 200, but the status is null: nothing usable came back, so the caller can't
    // tell what happened.
    expect(result).toMatchObject({ ok: false, error: { type: 'unknown', statusCode: null, endpointId: 'GET /pies' } });
    expect(!result.ok && isOutcomeUnknown(result.error)).toBe(true);
    expect(reported).toHaveBeenCalledTimes(1);
  });

  // Each answer comes with status 200. The first three are web pages, such as a hotel's network
  // puts in front of the real service; a missing schema, a text schema or an optional one would
  // otherwise let them through. In the last row the JSON is cut off and mustn't pass for an empty
  // answer.
  test.each<[string, z.ZodType | undefined, string]>([
    ['to a write without a schema', undefined, '<!DOCTYPE html><title>Hotel Seaview: log in</title>'],
    ['where a text is asked for', z.string(), '\n<html><body>Log in</body></html>'],
    ['where there may be none', z.object({}).optional(), '<html></html>'],
    ['that breaks off where there may be none', z.object({}).optional(), '{"id": 1, "na'],
  ])('that the service did not give is no success %s', async (_, response, body) => {
    answerInTurn([200, body]);
    const endpoint = createEndpoint({ access: 'write', route: { name: 'verify', method: 'POST', path: '/e-mail', payload: {}, response } });
    const result = await endpoint.execute({});
    expect(!result.ok && isOutcomeUnknown(result.error)).toBe(true);
  });

  test('is unreadable to a schema that throws, and a refusal stays one', async () => {
    // Throws a plain error from inside the schema instead of reporting an issue, so it isn't the
    // kind of failure that a schema normally announces. It serves both as the response and as the
    // schema of an error descriptor.
    const broken = z.unknown().transform((): string => {
      throw new Error('No such side');
    });
    const endpoint = createEndpoint({
      access: 'write',
      route: { name: 'buy', method: 'POST', path: '/throwing', payload: {}, response: broken, errors: { Broken: { schema: broken } } },
    });
    // The first answer meets the broken response schema and the outcome becomes unknown. The
    // second meets the broken descriptor, which then simply doesn't match: status 422 and the code
    // 'Limit' must survive, or a clear refusal would look like a write that may have happened.
    answerInTurn([200, {}], [422, { code: 'Limit' }]);
    expect(await endpoint.execute({})).toMatchObject({ error: { statusCode: null, info: { code: 'UnreadableAnswer' } } });
    expect(reported).toHaveBeenCalledWith(new Error('No such side'), 'Answer of POST /throwing');
    expect(await endpoint.execute({})).toMatchObject({ error: { type: 'unknown', statusCode: 422, info: { code: 'Limit' } } });
  });

  // The columns are body, expected type, expected info and who reacts. The code 'Limit' fits both
  // the descriptor Limit and the enum of Plain, so the order of declaration decides. The info is
  // the parsed one: `max` gets its default 10, and `more` is dropped. A descriptor without a
  // handler, like Plain, leaves the reaction to the common one.
  test.each<[unknown, string, unknown, string]>([
    [{ code: 'Limit' }, 'Limit', { code: 'Limit', max: 10 }, 'own'],
    [{ code: 'Silent', more: 1 }, 'Silent', { code: 'Silent' }, 'none'],
    [{ code: 'Plain' }, 'Plain', { code: 'Plain' }, 'common'],
    [{ code: 'Other' }, 'unknown', { code: 'Other' }, 'common'],
    ['<html>', 'unknown', { message: '<html>' }, 'common'],
    ['', 'unknown', {}, 'common'],
  ])('that refuses with %j is named by the first descriptor that accepts it', async (body, type, info, reaction) => {
    const own = jest.fn();
    const onFailure = jest.fn();
    // Nothing here removes the callback again, so the check below relies on a mock that belongs to
    // this row alone.
    registerExecuteErrorCallback(onFailure);
    const endpoint = createEndpoint({
      access: 'write',
      route: {
        name: 'buy',
        method: 'POST',
        path: '/orders',
        payload: {},
        errors: {
          Limit: createEndpointErrorDescriptor({
            schema: z.object({ code: z.literal('Limit'), max: z.number().default(10) }),
            handle: own,
          }),
          Silent: { schema: z.object({ code: z.literal('Silent') }), handle: () => {} },
          Plain: { schema: z.object({ code: z.enum(['Plain', 'Limit']) }) },
        },
      },
    });
    answerInTurn([422, body]);
    const result = await endpoint.execute({});
    // Fails the test on an unexpected success and lets the type checker know that `error` exists
    // from here on.
    if (result.ok) throw new Error('It was refused');
    expect(result.error).toMatchObject({ type, statusCode: 422, info, endpointId: 'POST /orders' });
    // The callbacks run before `execute` hands over its result, so there is nothing more to wait
    // for.
    expect(onFailure).toHaveBeenCalledWith({ info: { config: expect.objectContaining({ access: 'write' }), error: result.error } });
    // Silent's empty handler counts as a reaction of its own and keeps the common one from
    // running.
    result.error.handle();
    expect(own.mock.calls).toEqual(reaction === 'own' ? [[info]] : []);
    expect(commonReaction).toHaveBeenCalledTimes(reaction === 'common' ? 1 : 0);
  });

  test('that is known by its status counts whatever it says, unless a gateway says it', async () => {
    const errors = { Gone: describeException(['PieGone'], { statusCode: 404 }) };
    const { execute } = createEndpoint({ access: 'write', route: { name: 'get', method: 'GET', path: '/pie', payload: {}, errors } });
    // The first two count by their status 404 whatever the body says, and the third by its
    // exception type despite status 400. The web page with 404 comes from a gateway, which knows
    // nothing of pies, and a bare 500 matches neither condition.
    answerInTurn(
      [404],
      [404, { message: 'no pie' }],
      [400, { code: 'BusinessException', context: { type: 'PieGone' } }],
      [404, '<html>'],
      [500],
    );
    const types = [];
    // One after the other, so that each result belongs to the answer at the same place in the
    // queue. A success would put false into the list.
    for (let count = 0; count < 5; count++) types.push(await execute({}).then((result) => !result.ok && result.error.type));
    expect(types).toEqual(['Gone', 'Gone', 'Gone', 'unknown', 'unknown']);
  });
});

describe('sending again', () => {
  // The number is the count of requests in total, the first one included: two further attempts
  // make three. In the second row the fourth answer would be a success, but it must not be fetched
  // any more.
  test.each<[string, TestAnswer[], number, unknown]>([
    ['a read that got no answer', [null, [503], [200, 'pie']], 3, { ok: true, data: 'pie' }],
    ['a read as often as it says', [[500], [500], [500], [200, 'pie']], 3, { ok: false, error: { statusCode: 500 } }],
    ['no read that was refused', [[404]], 1, { ok: false, error: { statusCode: 404 } }],
  ])('%s', async (_, answers, count, outcome) => {
    answerInTurn(...answers);
    expect(await createRead({ retryAttempts: 2 }).execute({})).toMatchObject(outcome as object);
    expect(server.requests).toHaveLength(count);
  });

  test('any read whose connection breaks, unless there is no network', async () => {
    // No attempts are configured here, yet two broken connections are followed by a third request.
    answerInTurn(null, null, [200, 'pie']);
    expect(await createRead().execute({})).toEqual({ ok: true, data: 'pie' });
    expect(server.requests).toHaveLength(3);
    answerInTurn(null, [200]);
    // With no network a repetition is pointless, so the first broken connection ends the read with
    // the code 'offline' and the queued 200 stays unused.
    const isOnline = jest.spyOn(network, 'getIsOnline').mockReturnValue(false);
    expect(await createRead().execute({})).toMatchObject({ ok: false, error: { info: { code: 'offline' } } });
    isOnline.mockRestore();
  });

  // A write is sent once even with two attempts allowed, since it may have taken effect before the
  // answer was lost. A 500 that carries a business exception is the service's own refusal, so its
  // outcome is known, unlike that of a bare 503.
  test.each<[TestAnswer, isUnknown: boolean]>([
    [null, true],
    ['never', true],
    [[520], true],
    [[503], true],
    [[500, { code: 'BusinessException', context: { type: 'Limit' } }], false],
    [[409], false],
  ])('no write, when the service answers %j', async (answer, isUnknown) => {
    answerInTurn(answer);
    // The short limit is for the answer that doesn't come; the others get ample time, so that they
    // end by their answer and not by the clock.
    const result = await createWrite({ retryAttempts: 2, timeoutMs: answer === 'never' ? 250 : 10_000 }).execute({});
    expect(!result.ok && isOutcomeUnknown(result.error)).toBe(isUnknown);
    expect(server.requests).toHaveLength(1);
  });
});

describe('what meets an ended session', () => {
  // The code tells an ended session from other 401s: 'InvalidCredentials', further down, is an
  // ordinary refusal and starts no renewal.
  const ended: TestAnswer = [401, { code: 'InvalidSession' }];
  // What the caller sees when the write was not carried out: the service's 'InvalidSession' has
  // given way to 'SessionEnded'.
  const notDone = { ok: false, error: { type: 'unknown', statusCode: 401, info: { code: 'SessionEnded' } } };

  test('a read is made again with the new one, however long that took; a write isn’t by then', async () => {
    changeSession({ customerId: 1, accountId: 1 });
    // The renewal takes 290 ms and so outlasts the limit of 250 ms. A read may still be repeated
    // after that; a write that late would surprise a customer who has already been told that it
    // failed.
    setSessionRenewal(() => delay(290).then(() => true));
    answerInTurn(ended, [200, 'pie']);
    expect(await createRead({ timeoutMs: 250 }).execute({})).toEqual({ ok: true, data: 'pie' });
    answerInTurn(ended, [200]);
    expect(await createWrite({ timeoutMs: 250 }).execute({})).toMatchObject(notDone);
    changeSession({ customerId: null, accountId: null });
  });

  test.each<[string, answers: TestAnswer[], renewal: boolean | 'of another account', count: number, unknown]>([
    ['is sent again with the new one', [ended, [200]], true, 2, { ok: true }],
    ['is sent again once', [ended, ended, [200]], true, 2, notDone],
    ['isn’t sent again without a new one', [ended, [200]], false, 1, notDone],
    ['never reaches the account that came meanwhile', [ended, [200]], 'of another account', 1, notDone],
    ['isn’t one that was refused', [[401, { code: 'InvalidCredentials' }]], true, 1, { error: { info: { code: 'InvalidCredentials' } } }],
  ])('a write %s', async (_, answers, renewal, count, outcome) => {
    changeSession({ customerId: 1, accountId: 1 });
    setSessionRenewal(async () => {
      // The renewal succeeds, but for account 2, while the write was meant for account 1. The text
      // counts as true below, so it is the changed account alone that has to stop the write.
      if (typeof renewal === 'string') changeSession({ customerId: 1, accountId: 2 });
      return Boolean(renewal);
    });
    answerInTurn(...answers);
    expect(await createWrite().execute({})).toMatchObject(outcome as object);
    expect(server.requests).toHaveLength(count);
    // A repetition has to carry the key of the first attempt, by which the service can recognise
    // the same write. With a single request the set has one entry in any case.
    expect(new Set(server.requests.map(({ headers }) => headers['idempotency-key'])).size).toBe(1);
    changeSession({ customerId: null, accountId: null });
  });

  test.each<[string, timeoutMs: number, unknown]>([
    ['goes out once that is known', 10_000, { ok: true }],
    ['isn’t sent when that took too long', 100, notDone],
  ])('a write while nobody knows whose session it is %s', async (_, timeoutMs, outcome) => {
    doubtSession();
    // Not awaited yet: the write is held back until the doubt ends or its own time is up.
    const result = createWrite({ timeoutMs }).execute({});
    // 200 ms lie between the two limits in the table: past the 100 ms, far short of the 10 000.
    await delay(200);
    trustSession();
    expect(await result).toMatchObject(outcome as object);
    expect(server.requests).toHaveLength(outcome === notDone ? 0 : 1);
  });
});

test('each write has a key of its own, by which one that the system sends again is known', async () => {
  await createWrite().execute({});
  await createWrite().execute({});
  await createRead().execute({});
  // With this switched off, writes go out without a key. It is a setting of the whole module,
  // hence the reset two lines on.
  settings.takesKeysFromPages = false;
  await createWrite().execute({});
  settings.takesKeysFromPages = true;
  const [first, second, read, unwanted] = server.requests.map(({ headers }) => headers['idempotency-key']);
  expect(first).toMatch(/.{20}/);
  expect(second).not.toBe(first);
  // The read has no key because repeating it does no harm, the last write because of the setting.
  expect([read, unwanted]).toEqual([undefined, undefined]);
});

test('a cancelled request ends alone and silently', async () => {
  const controller = new AbortController();
  // Answers by address and not by turn, because nothing fixes which of the two simultaneous
  // requests arrives first. The read hangs, so the abort is what ends it.
  server.answer = async ({ url }) => (url === '/pies' ? 'never' : [200]);
  const read = createRead({ retryAttempts: 2 }).execute({}, { signal: controller.signal });
  const write = createWrite().execute({});
  controller.abort();
  const result = await read;
  expect(result).toMatchObject({ ok: false, error: { type: 'cancelled', statusCode: null } });
  if (!result.ok) result.error.handle();
  expect(commonReaction).not.toHaveBeenCalled();
  // The write started beside the read but without its signal, so the abort mustn't touch it.
  expect(await write).toEqual({ ok: true, data: undefined });
});

test('the next customer of the device hears nothing of a write that failed', async () => {
  const heard: number[] = [];
  // The first round is the control: the account changes but the customer stays, so the reaction
  // runs. In the second round customer 2 has taken over by the time the 409 arrives.
  for (const customerId of [1, 2]) {
    changeSession({ customerId: 1, accountId: 1 });
    server.answer = () => {
      changeSession({ customerId, accountId: 2 });
      return [409, {}];
    };
    const result = await createWrite().execute({});
    if (!result.ok) result.error.handle();
    // The mock isn't cleared between the rounds, so these are running totals: [1, 1] says that the
    // second round added nothing.
    heard.push(commonReaction.mock.calls.length);
  }
  expect(heard).toEqual([1, 1]);
  changeSession({ customerId: null, accountId: null });
});

describe('when the session changes', () => {
  let accountId = 0;
  // Counts upwards, so that each call is a real change and not a repetition of the current
  // account.
  const switchAccount = () => changeSession({ customerId: 1, accountId: ++accountId });
  // Changes the account after `execute` was called but before anything goes out, a gap that exists
  // because interceptors may take their time.
  const switchBeforeSending: Interceptor = async (_, context) => {
    switchAccount();
    return context.continue();
  };

  test('a read is overtaken, silently, unless its answer is the same for everybody; a write tells what happened', async () => {
    // The change happens while the service is already answering: too late to stop a write, but
    // early enough to make a read's answer belong to the wrong account.
    server.answer = () => {
      switchAccount();
      return [200, 'pie'];
    };
    const result = await createRead().execute({});
    expect(result).toMatchObject({ ok: false, error: { type: 'overtaken' } });
    if (!result.ok) result.error.handle();
    expect(commonReaction).not.toHaveBeenCalled();
    expect(await createRead({ isForEverybody: true }).execute({})).toEqual({ ok: true, data: 'pie' });
    // The write did happen, so hiding its result would leave the caller in the dark.
    expect(await createWrite().execute({})).toEqual({ ok: true, data: undefined });
  });

  test('a write that was not sent yet stays unsent, and its caller knows', async () => {
    const result = await createWrite({}, [switchBeforeSending]).execute({});
    // The status 409 marks a write that certainly wasn't carried out; the service itself never saw
    // it.
    expect(result).toMatchObject({ ok: false, error: { type: 'overtaken', statusCode: 409 } });
    expect(server.requests).toEqual([]);
  });

  test('so does a write whose turn comes too late', async () => {
    // With room for one at a time, the first is already on its way at the switch, and the second
    // is still waiting for its turn.
    const write = createWrite({ limit: createLimit(1) });
    const results = [write.execute({}), write.execute({})];
    switchAccount();
    expect(await Promise.all(results)).toMatchObject([{ ok: true }, { ok: false, error: { type: 'overtaken', statusCode: 409 } }]);
    expect(server.requests).toHaveLength(1);
  });

  test('a write that was sent in the same turn goes through', async () => {
    const result = createWrite().execute({});
    // There is no await between this line and `execute`, so the change comes in the same turn;
    // without interceptors or a queue the write no longer depends on it.
    switchAccount();
    expect(await result).toEqual({ ok: true, data: undefined });
  });
});

describe('interceptors', () => {
  const handle = jest.fn();
  // The method is POST but the access is 'read': whether a request counts as a write is declared,
  // not derived from the method. The schema of Empty wants `never: 1`, which the info used below
  // doesn't have, so only the name can lead to its handler.
  const create = (...interceptors: Interceptor[]) =>
    createEndpoint({
      access: 'read',
      interceptors,
      route: {
        name: 'find',
        method: 'POST',
        path: '/instruments',
        payload: { body: z.object({ tickers: z.array(z.string()) }) },
        response: z.array(z.string()),
        errors: { Empty: { schema: z.object({ never: z.literal(1) }), handle } },
      },
    });

  test('change a copy of the request, in order', async () => {
    const add =
      (ticker: string): Interceptor =>
      async (request, context) => {
        // Changes the body in place on purpose. If the interceptors got the caller's own object,
        // 'B' and 'C' would turn up in the payload that is compared at the end.
        (request.body as { tickers: string[] }).tickers.push(ticker);
        return context.continue();
      };
    const endpoint = create(add('B'), add('C'));
    const payload = endpoint.parsePayload({ body: { tickers: ['A'] } });
    answerInTurn([200, []]);
    await endpoint.executeParsed(payload);
    expect(server.requests[0]?.body).toBe('{"tickers":["A","B","C"]}');
    expect(payload.body.tickers).toEqual(['A']);
  });

  test('answer in the place of the service: nothing is sent, nothing parsed, and an error finds its descriptor by name', async () => {
    // Records where the response schema asks for texts: parsing would reject them, and `toBe`
    // further requires the very same array back.
    const data = [{ any: 'record' }];
    const found = await create(async (_, context) => context.ok(data)).execute({ body: { tickers: [] } });
    expect(found.ok && found.data).toBe(data);
    const info = { code: 'None' };
    const refused = await create(async (_, context) => context.err({ type: 'Empty', statusCode: 403, info })).execute({
      body: { tickers: [] },
    });
    expect(refused).toMatchObject({ ok: false, error: { type: 'Empty', statusCode: 403, info } });
    if (!refused.ok) refused.error.handle();
    expect(handle).toHaveBeenCalledWith(info);
    expect(server.requests).toEqual([]);
  });

  test('that fail stop the request', async () => {
    const result = await create(() => Promise.reject(new Error('Device id missing'))).execute({ body: { tickers: [] } });
    // A failed interceptor is turned into a refusal with status 400 instead of a rejected promise,
    // so callers need no try/catch of their own.
    expect(result).toMatchObject({ ok: false, error: { statusCode: 400, info: { message: 'Error: Device id missing' } } });
    expect(server.requests).toEqual([]);
  });
});

test('of two choices the last one arrives last', async () => {
  // An idempotent PUT without a limit of its own gets a queue with room for one, and this test
  // depends on it.
  const choose = createEndpoint({
    access: 'write',
    route: { name: 'choose', method: 'PUT', path: '/choice', payload: { body: z.string() } },
    options: { isIdempotent: true },
  });
  const arrived: string[] = [];
  server.answer = async ({ body }) => {
    const isFirst = body === '"on"';
    // Without the queue 'off' would overtake 'on' here, and the older choice would be the last to
    // arrive.
    await delay(isFirst ? 100 : 0);
    arrived.push(body);
    // The first ends with a broken connection. That must neither block the second nor send 'on'
    // again after it.
    return isFirst ? null : [200];
  };
  const outcomes = await Promise.all([choose.execute({ body: 'on' }), choose.execute({ body: 'off' })]);
  expect(arrived).toEqual(['"on"', '"off"']);
  expect(outcomes.map(({ ok }) => ok)).toEqual([false, true]);
});

test('what mustn’t be made twice isn’t sent while nothing could tell how it ended', async () => {
  const explain = jest.fn();
  const never = new Promise(() => {});
  // The loads in turn: one that fails, one that doesn't end, and then successes.
  const load = jest.fn().mockRejectedValueOnce(new TypeError('No script')).mockReturnValueOnce(never).mockResolvedValue(undefined);
  setOutcomeTeller({ load, explain });
  // An idempotent write can simply be made again, so it goes out without loading anything first.
  expect((await createWrite({ isIdempotent: true }).execute({})).ok).toBe(true);
  const refused = await createWrite().execute({});
  // The one load belongs to the refused write, the one request to the idempotent write before it.
  expect([load.mock.calls.length, server.requests.length]).toEqual([1, 1]);
  if (refused.ok) throw new Error('It was sent');
  // Nothing was sent, so the outcome is known: it didn't happen, and the customer may try again.
  expect(isOutcomeUnknown(refused.error)).toBe(false);
  refused.error.handle();
  expect(explain).toHaveBeenCalledTimes(1);
  // The load hangs, so it is the write's own limit of 50 ms that ends the wait.
  expect((await createWrite({ timeoutMs: 50 }).execute({})).ok).toBe(false);
  expect(server.requests).toHaveLength(1);
  // The earlier failures aren't remembered: loading is tried again, and this time the write goes
  // out.
  expect((await createWrite().execute({})).ok).toBe(true);
  setOutcomeTeller({ load: () => undefined, explain });
});
