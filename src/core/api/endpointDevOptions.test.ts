import { createEndpoint } from './createEndpoint';
import { setEndpointDevOptions } from './endpointDevOptions';
import { startTestServer } from './testServer';

test('requests follow the options of their route', async () => {
  const server = await startTestServer();
  setEndpointDevOptions('getPies', { delayMs: 50, errorChance: 100 });
  const startedAt = Date.now();
  const result = await createEndpoint({
    access: 'read',
    route: { name: 'getPies', method: 'GET', path: '/pies', payload: {} },
  }).execute({});
  expect(Date.now() - startedAt).toBeGreaterThanOrEqual(49);
  expect(result).toMatchObject({ ok: false, error: { statusCode: 500 } });
  expect(server.requests).toEqual([]);
  server.stop();
});
