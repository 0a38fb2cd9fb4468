import { reportError } from './reportError';

/** In front and current; in the background with a customer; back after a long absence, while the session is validated. */
export type AppPhase = 'active' | 'suspended' | 'refreshing-data';

type Registration = { transition: { from: AppPhase | '*'; to: AppPhase }; handler: () => unknown };

let phase: AppPhase = 'active';
const registrations = new Set<Registration>();

/** Tells features of the way into the background and back. */
export const stateTransitionOrchestrator = {
  /** Nobody waits for the handler. */
  registerTransitionHandler(registration: Registration): () => void {
    registrations.add(registration);
    return () => void registrations.delete(registration);
  },
  /** To the present phase there is no move. */
  transition(next: AppPhase): void {
    const previous = phase;
    if (next === previous) return;
    phase = next;
    for (const { transition, handler } of [...registrations]) {
      if (transition.to !== next || (transition.from !== '*' && transition.from !== previous)) continue;
      Promise.resolve()
        .then(handler)
        .catch((error: unknown) => reportError(error, `${previous} → ${next}`));
    }
  },
};
