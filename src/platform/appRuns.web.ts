import { randomUUID } from 'expo-crypto';
import type * as phone from './appRuns';

export const thisRun: typeof phone.thisRun = randomUUID();

const PREFIX = 'run ';
let announced: Promise<void> | undefined;

/** The browser lets go of a tab's lock however that ends: closed, started anew, or killed. */
const announce = () =>
  (announced ??= new Promise<void>(
    (resolve) =>
      void navigator.locks.request(PREFIX + thisRun, () => {
        resolve();
        return new Promise(() => {});
      }),
  ));

/** A page that comes without TLS from another machine has no locks: it knows of itself alone. */
export const getLivingRuns: typeof phone.getLivingRuns = async () => {
  if (!navigator.locks) return [thisRun];
  await announce();
  const { held = [] } = await navigator.locks.query();
  return held.flatMap(({ name }) => (name?.startsWith(PREFIX) ? name.slice(PREFIX.length) : []));
};

export const awaitEndOfRun: typeof phone.awaitEndOfRun = (run) =>
  navigator.locks ? navigator.locks.request(PREFIX + run, async () => {}) : new Promise(() => {});
