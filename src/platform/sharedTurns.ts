import { type TakeTurn, createTurns } from './turns';

/** Runs one work of that name after the other, whichever of the app's tabs asks for it. A phone has only the one. */
export const createSharedTurns = (_name: string): TakeTurn => createTurns();
