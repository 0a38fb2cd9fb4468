/*
 * Checks with fake timers that tasks wait for running interactions, but no longer than 1500 ms.
 */
import { render } from '@testing-library/react';
import { beginInteraction, holdInteraction, runAfterInteractions, useRunAfterInitialInteractions } from './interactions';

beforeEach(() => jest.useFakeTimers());

test('waits for what is under way, and for what follows on it', () => {
  const task = jest.fn();
  const end = beginInteraction();
  runAfterInteractions(task);
  jest.advanceTimersByTime(300);
  end();
  // Ending twice must count once: from -1, the hold below would bring the count to 0 and let the
  // task run within the 99 ms.
  end();
  holdInteraction(100);
  jest.advanceTimersByTime(99);
  expect(task).not.toHaveBeenCalled();
  jest.runAllTimers();
  expect(task).toHaveBeenCalledTimes(1);
});

test('gives up on a transition that never ends, and runs nothing that was cancelled', () => {
  const log = jest.spyOn(console, 'log').mockImplementation();
  const [task, cancelled, callback] = [jest.fn(), jest.fn(), jest.fn()];
  const end = beginInteraction();
  runAfterInteractions(task);
  runAfterInteractions(cancelled).cancel();
  const Screen = () => (useRunAfterInitialInteractions(callback), null);
  render(<Screen />).unmount();
  jest.advanceTimersByTime(1500);
  // The task has already run by its timeout. This brings the module's count back to 0 and must not
  // run it again.
  end();
  jest.runAllTimers();
  expect(log.mock.calls).toEqual([['[runAfterInteractions] Timeout hit!']]);
  expect([task, cancelled, callback].map((mock) => mock.mock.calls.length)).toEqual([1, 0, 0]);
});
