import type * as phone from './sharedTurns';
import { createTurns } from './turns';

export const createSharedTurns: typeof phone.createSharedTurns = (name) => {
  /** A page that comes without TLS from another machine has no locks: it orders only what is its own. */
  const takeOwnTurn = createTurns();
  // The browser ends the turn of a tab that closes or starts again.
  return (work) => (navigator.locks ? navigator.locks.request(name, work) : takeOwnTurn(work));
};
