/** Whether the customer has been let in. What they see follows from it: see `getCover`. */
export type Lock =
  /** Nobody has shown that it's them: the app has just started, or was left for too long. */
  | 'shut'
  | 'open'
  /** Let in, and away since. */
  | 'left';

export type LockEvent =
  /** By the passcode, by biometrics or by the password. */
  | { type: 'let-in'; isInFront: boolean }
  | { type: 'leave' }
  | { type: 'return'; awayMs: number; gracePeriodMs: number; isSuspended: boolean }
  | { type: 'log-out' };

/** Only two things open it: somebody who was let in, and a short or foreseen absence of who was in already. */
export function changeLock(lock: Lock, event: LockEvent): Lock {
  switch (event.type) {
    case 'let-in':
      return event.isInFront ? 'open' : 'left';
    case 'leave':
      return lock === 'open' ? 'left' : lock;
    case 'return': {
      if (lock !== 'left') return lock;
      const { awayMs, gracePeriodMs, isSuspended } = event;
      return isSuspended || awayMs < gracePeriodMs ? 'open' : 'shut';
    }
    case 'log-out':
      return 'shut';
  }
}

/** What lies over the app: nothing, a blank cover, or the question for the passcode. Nobody is asked for one that they don't have. */
export const getCover = (lock: Lock, hasPasscode: boolean): 'none' | 'blank' | 'question' =>
  !hasPasscode || lock === 'open' ? 'none' : lock === 'left' ? 'blank' : 'question';
