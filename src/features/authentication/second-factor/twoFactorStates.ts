/** Where a question for the second factor stands. "refused" is asking once more; "passed" and "left" are final. */
export type TwoFactorState = 'asking' | 'checking' | 'refused' | 'passed' | 'left';

/** "failed": nobody can tell whether the answer was right. "left": closed, called off or logged out. */
export type TwoFactorEvent = 'answered' | 'refused' | 'failed' | 'accepted' | 'left';

const open: Record<TwoFactorEvent, TwoFactorState> = {
  answered: 'checking',
  refused: 'refused',
  failed: 'asking',
  accepted: 'passed',
  left: 'left',
};

export const isTwoFactorStateFinal = (state: TwoFactorState): boolean => state === 'passed' || state === 'left';

/** What comes after the end, a late answer of the service say, changes nothing any more. */
export const getNextTwoFactorState = (state: TwoFactorState, event: TwoFactorEvent): TwoFactorState =>
  isTwoFactorStateFinal(state) ? state : open[event];
