import type * as phone from './sessionLock';
import { createTurns } from './turns';

/** A page that comes without TLS from another machine has no locks: it orders only what is its own. */
const takeOwnTurn = createTurns();

/** The browser ends the turn of a tab that closes or starts again. */
export const takeSessionTurn: typeof phone.takeSessionTurn = (work) =>
  navigator.locks ? navigator.locks.request('session', work) : takeOwnTurn(work);
