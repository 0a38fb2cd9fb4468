import { useEffect, useRef, useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';

const LONGEST_WAIT = 1500;

let running = 0;
const followers = new Set<() => void>();

function count(change: 1 | -1): void {
  running += change;
  for (const follow of [...followers]) follow();
}

/** Called when a transition or a gesture starts. The returned function says that it is over. */
export function beginInteraction(): () => void {
  let isOver = false;
  count(1);
  return () => {
    if (!isOver) count(-1);
    isOver = true;
  };
}

/** For a transition that ends by the clock. */
export const holdInteraction = (duration: number): void => void setTimeout(beginInteraction(), duration);

/** Runs the task once, when no transition or gesture is under way, at the latest after 1500 ms. */
export function runAfterInteractions(task: () => void): { cancel: () => void } {
  let next: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => {
    clearTimeout(timer);
    clearTimeout(next);
    followers.delete(follow);
  };
  const run = () => {
    cancel();
    task();
  };
  // A turn later, since the end of one transition often starts the next.
  const follow = () => {
    clearTimeout(next);
    if (running === 0) next = setTimeout(run);
  };
  const timer = setTimeout(() => {
    console.log('[runAfterInteractions] Timeout hit!');
    run();
  }, LONGEST_WAIT);
  followers.add(follow);
  follow();
  return { cancel };
}

export const delayUntilInteractionsFinished = (): Promise<void> => new Promise((resolve) => runAfterInteractions(resolve));

/** Runs the callback once, after the transitions that were under way when the component was first drawn. */
export function useRunAfterInitialInteractions(callback: () => void): void {
  const call = useEventCallback(callback);
  useEffect(() => runAfterInteractions(call).cancel, [call]);
}

export function useIsAfterInitialInteractions(): boolean {
  const [isAfter, setIsAfter] = useState(false);
  useRunAfterInitialInteractions(() => setIsAfter(true));
  return isAfter;
}

/** For the start and the end of a gesture; one whose component goes has ended too. */
export function useGestureInteraction(): { begin: () => void; end: () => void } {
  const endCurrent = useRef<() => void>(undefined);
  const end = useEventCallback(() => endCurrent.current?.());
  const begin = useEventCallback(() => {
    end();
    endCurrent.current = beginInteraction();
  });
  useEffect(() => end, [end]);
  return { begin, end };
}
