import { useEffect, useMemo, useRef } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { Time } from '@/core/util/time';

/** Counts the seconds of a video that were played. What is skipped, or loads, doesn't count; twice as fast, two count in one. */
export function useVideoWatchedTimeTracker(onWatchedSecondsChange: (seconds: number) => void) {
  const report = useEventCallback(onWatchedSecondsChange);
  const state = useRef({ seconds: 0, rate: 1, isPlaying: false, timer: undefined as ReturnType<typeof setInterval> | undefined }).current;
  const tracker = useMemo(() => {
    const stop = () => clearInterval(state.timer);
    const start = () => {
      stop();
      if (!state.isPlaying) return;
      state.timer = setInterval(() => report((state.seconds += 1)), Time.SECOND / state.rate);
    };
    return {
      stop,
      setIsPlaying(isPlaying: boolean) {
        if (isPlaying === state.isPlaying) return;
        state.isPlaying = isPlaying;
        start();
      },
      setPlaybackRate(rate: number) {
        if (rate === state.rate || rate <= 0) return;
        state.rate = rate;
        if (!state.isPlaying) return;
        report(state.seconds);
        start();
      },
      setInitialWatchedSeconds: (seconds: number) => void (state.seconds = seconds),
    };
  }, [report, state]);
  useEffect(() => tracker.stop, [tracker]);
  return tracker;
}
