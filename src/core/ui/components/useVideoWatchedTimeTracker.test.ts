import { renderHook } from '@testing-library/react';
import { useVideoWatchedTimeTracker } from './useVideoWatchedTimeTracker';

test('counts the seconds of a video that were played, however fast, and nothing else', () => {
  jest.useFakeTimers();
  const heard: number[] = [];
  const { result, unmount } = renderHook(() => useVideoWatchedTimeTracker((seconds) => heard.push(seconds)));
  const pass = (seconds: number) => {
    jest.advanceTimersByTime(seconds * 1000);
    return heard.splice(0);
  };
  const tracker = result.current;
  tracker.setInitialWatchedSeconds(10);
  expect(pass(3)).toEqual([]);
  tracker.setIsPlaying(true);
  expect(pass(2)).toEqual([11, 12]);
  tracker.setPlaybackRate(2);
  expect(pass(1)).toEqual([12, 13, 14]);
  tracker.setIsPlaying(false);
  tracker.setPlaybackRate(1);
  expect(pass(5)).toEqual([]);
  tracker.setIsPlaying(true);
  unmount();
  expect(pass(5)).toEqual([]);
  jest.useRealTimers();
});
