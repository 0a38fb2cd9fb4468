/*
 * Checks the local service against the client's own code and over plain HTTP. The first test loads
 * the source files that declare endpoints, gathers their routes from a spy and has the service
 * name those it can't answer. The others look at one answer each: its status, reach or headers.
 * Each test starts a service of its own and stops it before the last expectations, so a failure
 * there leaves none running.
 */
import { readFileSync, readdirSync } from 'node:fs';
import { resolve } from 'node:path';
import * as declaring from '@/core/api/createEndpoint';
import { startLocalService } from './testing';

/**
 * The bracket at the end asks for a call or a type argument, so a file that merely imports the
 * name doesn't count.
 */
const declares = /\b(?:createUse\w*Endpoint|createEndpoint)[(<]/;

/** Other services' own, and a key that is never asked for. */
const answeredElsewhere = [
  'POST /logs',
  'POST /api/v1/',
  'POST /rest/cards/v1/wallets/apple',
  'POST /rest/cards/v1/wallets/google',
  'GET /rest/v3/payments/applepay/init-info',
  'GET /rest/v3/payments/googlepay/init-info',
  'POST dummy',
];

test('the local service answers whatever the client may ask: a request without an answer is a dead button', async () => {
  // Has to be in place before the files are loaded, as the routes are read from the calls made
  // while loading.
  const declared = jest.spyOn(declaring, 'createEndpoint');
  for (const path of readdirSync('src', { recursive: true, encoding: 'utf8' }))
    if (/(?<!\.test|\.d)\.tsx?$/.test(path) && declares.test(readFileSync(`src/${path}`, 'utf8'))) require(resolve('src', path));
  const routes = declared.mock.calls.map(([{ route }]) => ({ method: route.method, path: route.path }));
  expect(routes.length).toBeGreaterThan(500);

  const service = await startLocalService();
  const answer = await service.control('unanswered', routes);
  const unanswered = (await answer.json()) as typeof routes;
  service.stop();
  expect(unanswered.map(({ method, path }) => `${method} ${path}`).toSorted()).toEqual(answeredElsewhere.toSorted());
});

test('a page is drawn only at an address that was given out, and nobody else in the network is answered', async () => {
  const service = await startLocalService();
  const page = await fetch(`${service.url}/live/web-id/${encodeURIComponent('"><script>alert(1)</script>')}`);
  // Also this machine, but not by the name that the service goes by.
  const fromElsewhere = fetch(service.url.replace('localhost', '127.0.0.2'));
  // Awaited before the service stops, since a stopped service would refuse the connection too.
  await expect(fromElsewhere).rejects.toThrow('fetch failed');
  service.stop();
  expect([page.status, await page.text()]).toEqual([404, '{"code":"NotFound"}']);
});

test('no browser keeps an answer beyond the log-out', async () => {
  const service = await startLocalService();
  const answer = await fetch(`${service.url}/live/rest/customers/v2/personal-details`);
  service.stop();
  expect(answer.headers.get('Cache-Control')).toBe('no-store');
});
