import { getIsOnline, listenToNetwork } from '@/platform/network';
import { reportError } from './reportError';
import { Time } from './time';

/** Ends early when the network returns. */
export function pause(ms: number): Promise<void> {
  return new Promise((resolve) => {
    const end = () => {
      stopListening();
      resolve();
    };
    let timer = setTimeout(end, ms);
    let wasOnline = getIsOnline();
    const stopListening = listenToNetwork(() => {
      const isOnline = getIsOnline();
      if (isOnline && !wasOnline) {
        clearTimeout(timer);
        timer = setTimeout(end);
      }
      wasOnline = isOnline;
    });
  });
}

const LONGEST_PAUSE = 8 * Time.SECOND;

/** For code that has to come sooner or later, though the network may be gone when it is asked for. */
export async function keepTrying<Result>(context: string, work: () => Promise<Result>): Promise<Result> {
  for (let wait: number = Time.SECOND; ; wait = Math.min(2 * wait, LONGEST_PAUSE)) {
    try {
      return await work();
    } catch (error) {
      reportError(error, context);
      await pause(wait);
    }
  }
}

/** In the background, until `work` tells that it is done: for what nobody else would ask for again. */
export async function repeatUntilDone(work: () => Promise<boolean>): Promise<void> {
  for (let wait = 2 * Time.SECOND; ; wait = Math.min(2 * wait, Time.MINUTE)) {
    await pause(wait);
    if (await work()) return;
  }
}
