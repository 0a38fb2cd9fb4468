import { createHash } from 'node:crypto';
import { z } from 'zod';
import { createBruteForceInterceptor, getHashedHeaderForBruteForceMitigation, setDeviceIdForInterceptors } from './bruteForceMitigation';
import { createEndpoint } from './createEndpoint';
import { startTestServer } from './testServer';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => void (server = await startTestServer()));
afterAll(() => server.stop());

const endpoint = createEndpoint({
  access: 'write',
  interceptors: [createBruteForceInterceptor()],
  route: {
    name: 'validateSelfieReauth',
    method: 'POST',
    path: '/reauth',
    payload: { body: z.object({ username: z.string().optional() }) },
  },
});
const parameters = { theme: 2, target: 'X-Shape', lang: 'en', charts: 'abc', watchlists: 'xyz', shortNames: false, status: 1 };
const md5 = (text: string) => createHash('md5').update(text).digest('hex');

test('a request that names a customer carries the handshake, whose parameters are asked for once a minute', async () => {
  await expect(getHashedHeaderForBruteForceMitigation('a')).rejects.toThrow('Device id missing');
  setDeviceIdForInterceptors('Az-9');
  server.answer = ({ url }) => (url === '/default-layout-prefs' ? [200, parameters] : [200]);

  await endpoint.execute({ body: {} });
  await endpoint.execute({ body: { username: '' } });
  expect(server.requests.map(({ headers }) => headers['x-shape'])).toEqual([undefined, undefined]);

  await endpoint.execute({ body: { username: 'zoë@b.c' } });
  expect(server.requests.at(-1)?.headers['x-shape']).toBe(md5('Ba-9zabcdeapë@c.d'));
  expect(await getHashedHeaderForBruteForceMitigation('a')).toEqual({ 'X-Shape': md5('Ba-9zabcdeb') });
  expect(server.requests.filter(({ url }) => url === '/default-layout-prefs')).toHaveLength(1);
});
