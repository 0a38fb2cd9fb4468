import { createTurns } from './turns';

/** Runs one work after the other, whichever of the app's tabs asks for it. A phone has only the one. */
export const takeSessionTurn = createTurns();
