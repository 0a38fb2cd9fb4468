import { reportError } from './reportError';

/** What fails is reported and keeps nothing else from happening. */
export function attempt<Result>(call: () => Result, context: string): Result | undefined {
  try {
    return call();
  } catch (error) {
    reportError(error, context);
  }
}

/** Called in the order in which they were added; one that another removes meanwhile isn't. */
export function createListeners<Listener extends (...args: never[]) => unknown>(context: string) {
  const listeners = new Set<{ call: Listener }>();
  return {
    add(call: Listener): () => void {
      const entry = { call };
      listeners.add(entry);
      return () => void listeners.delete(entry);
    },
    run: (...args: Parameters<Listener>) =>
      [...listeners].map((entry) => {
        const answer = listeners.has(entry) ? attempt(() => entry.call(...args) as ReturnType<Listener>, context) : undefined;
        // Its code may not load while the network is gone.
        if (answer instanceof Promise) answer.catch((error) => reportError(error, context));
        return answer;
      }),
  };
}
