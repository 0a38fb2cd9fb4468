import { appArch } from './appArch';
import { registerAppStatusChangeListener } from './appState';
import { type GetElapsed, startTiming } from './elapsed';
import { Time } from './time';
import { answerPresses } from './unansweredPresses';

let suspension: { durationMs: number; getAge: GetElapsed } | undefined;

/** Nobody chooses a photo for longer: the phone was put away, or lost. */
const LONGEST_PICK = 10 * Time.MINUTE;

/** Spares the customer the lock on return from a picker or a check of an outside service. It ends by itself at the latest. */
export function suspendPasscode(durationMs?: number): void {
  answerPresses();
  suspension = { durationMs: durationMs || LONGEST_PICK, getAge: startTiming() };
}

export function resumePasscode(): void {
  suspension = undefined;
}

export const getIsPasscodeSuspended = (): boolean => suspension !== undefined && suspension.getAge() < suspension.durationMs;

/**
 * For a picker that has closed. The return from it may bring the heavy loader, which must not end in the lock; without one
 * the lock is back when the app is next left.
 */
export async function resumePasscodeAfterHeavyLoaderDismissed(): Promise<void> {
  const ended = suspension;
  await new Promise<void>((resolve) => {
    const settle = () => {
      stopWaiting();
      stopFollowing();
      resolve();
    };
    const stopWaiting = appArch.once('heavyLoaderDismissed', settle);
    const stopFollowing = registerAppStatusChangeListener((status) => status === 'background' && settle());
  });
  // Another picker may have opened meanwhile.
  if (suspension === ended) resumePasscode();
}
