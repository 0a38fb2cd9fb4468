import { retryLostScripts } from './appScripts';

const lost = Object.assign(new Error('Loading module /a.js failed'), { name: 'AsyncRequireError' });

test.each([
  ['comes with the second request', [lost], 2, undefined],
  ['is missing after that', [lost, lost], 2, lost],
  ['fails for itself is asked for once', [new TypeError('broken')], 1, new TypeError('broken')],
])('a script that %s', async (_name, failures, count, failure) => {
  const load = jest.fn(async (_path: string): Promise<void> => {
    const next = failures.shift();
    if (next) throw next;
  });
  const page = globalThis as { __loadBundleAsync?: unknown };
  page.__loadBundleAsync = Object.assign(load, { isReady: () => true });
  retryLostScripts();
  const { __loadBundleAsync: retrying } = page as { __loadBundleAsync: typeof load & { isReady: () => boolean } };
  expect(retrying.isReady()).toBe(true);
  expect(await retrying('/a.js').catch((error) => error)).toEqual(failure);
  expect(load).toHaveBeenCalledTimes(count);
});
