import { loadBehindOthers, retryLostScripts } from './appScripts';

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

test('a script that a press waits for goes before those that are fetched for later', async () => {
  const asked: unknown[] = [];
  const answers: (() => void)[] = [];
  const page = globalThis as { __loadBundleAsync?: (paths: unknown) => Promise<void> };
  page.__loadBundleAsync = (paths) => new Promise((resolve) => asked.push(paths) && answers.push(resolve));
  retryLostScripts();
  const answer = async () => {
    for (const resolve of answers.splice(0)) resolve();
    await new Promise((resolve) => setTimeout(resolve));
  };
  const later = loadBehindOthers(() => page.__loadBundleAsync!(['/1.js', '/2.js', '/3.js', '/4.js', '/5.js']));
  await answer();
  const first = asked.length;
  const pressed = page.__loadBundleAsync!(['/a.js', '/b.js']);
  expect([first, asked.at(-1)]).toEqual([3, ['/a.js', '/b.js']]);
  await answer();
  await pressed;
  await answer();
  await later;
  expect(asked).toHaveLength(6);
});
