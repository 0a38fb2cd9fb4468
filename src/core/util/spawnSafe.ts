import { reportError } from './reportError';

/** Starts work that nobody waits for. What fails in it is reported, and harms nothing else. */
export function spawnSafe(context: string, work: () => unknown): void {
  void (async () => work())().catch((error: unknown) => reportError(error, context));
}
