/*
 * Renders the hooks on fake timers and checks what they give from render to render: earlier
 * values, stable functions, debounced calls and the outcome of a choice. Time passes only through
 * `pass`, and promises are settled by hand, so the tests decide the order of events.
 */
import { act, renderHook } from '@testing-library/react';
import {
  useChoice,
  useDebouncedCallback,
  useDebouncedEventCallback,
  useDebouncedLoader,
  useDebouncedValue,
  useEventCallback,
  useOnce,
  usePrevious,
  useRefState,
  useValueDidUpdate,
} from './hooks';

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

/**
 * Wrapped in `act`, so that a state set by a timer is rendered before the next `expect`.
 */
const pass = (ms: number) => act(() => void jest.advanceTimersByTime(ms));

test('values of earlier renders', () => {
  const updates: unknown[] = [];
  const { result, rerender } = renderHook(
    ({ value }) => {
      useValueDidUpdate(value, (...change) => updates.push(change));
      useValueDidUpdate(value, (...change) => updates.push(['mount', ...change]), { callOnMount: true });
      return [usePrevious(value), useOnce(value)];
    },
    { initialProps: { value: 2 } },
  );
  expect(result.current).toEqual([null, 2]);
  rerender({ value: 1 });
  expect(result.current).toEqual([2, 2]);
  rerender({ value: 1 });
  // The render before also had 1, so 2 is forgotten; `useValueDidUpdate` compares as well and
  // stays silent.
  expect(result.current).toEqual([1, 2]);
  expect(updates).toEqual([
    ['mount', 2, undefined],
    [1, 2],
    ['mount', 1, 2],
  ]);
});

test('a handler keeps its identity and runs the latest function', () => {
  const { result, rerender } = renderHook(({ factor }) => useEventCallback((value: number) => value * factor), {
    initialProps: { factor: 2 },
  });
  const first = result.current;
  rerender({ factor: 3 });
  expect(result.current).toBe(first);
  expect(first(2)).toBe(6);
});

test('a state that is read between renders', () => {
  const { result } = renderHook(() => useRefState(1));
  act(() => {
    result.current[1](2);
    // The ref is written before the render that `set` asks for, so it can be read at once.
    expect(result.current[0].current).toBe(2);
  });
  expect(result.current[0].current).toBe(2);
});

test('a value settles', () => {
  const { result, rerender } = renderHook(({ value }) => useDebouncedValue(value, 100, { trailing: true }), {
    initialProps: { value: 'a' },
  });
  expect(result.current).toBe('a');
  rerender({ value: 'ab' });
  pass(99);
  // Starts the wait anew at 99, so `ab` never shows and `abc` settles at 199.
  rerender({ value: 'abc' });
  pass(99);
  expect(result.current).toBe('a');
  pass(1);
  expect(result.current).toBe('abc');
});

test.each([
  [{ wait: 100 }, ['last']],
  [{ wait: 100, leading: true }, ['first', 'last']],
  [{ wait: 100, leading: true, trailing: false }, ['first']],
])('%j merges a burst of calls', (options, expected) => {
  const calls: string[] = [];
  const { result } = renderHook(() => useDebouncedEventCallback((call: string) => calls.push(call), options));
  ['first', 'second', 'last'].forEach(result.current);
  pass(100);
  expect(calls).toEqual(expected);
});

test('nothing runs for a component that is gone, or for old dependencies', () => {
  const calls: number[] = [];
  const { result, rerender, unmount } = renderHook(({ id }) => useDebouncedCallback(() => calls.push(id), { wait: 100 }, [id]), {
    initialProps: { id: 1 },
  });
  result.current();
  // A new `id` makes a new debounced function, and the effect's cleanup cancels the old one with
  // its waiting call. Unmounting does the same for the second.
  rerender({ id: 2 });
  pass(100);
  result.current();
  unmount();
  pass(100);
  expect(calls).toEqual([]);
});

test('a loader shows late and goes at once', () => {
  const { result, rerender } = renderHook(useDebouncedLoader, { initialProps: true });
  expect(result.current).toBe(false);
  pass(200);
  expect(result.current).toBe(true);
  rerender(false);
  expect(result.current).toBe(false);
  // The cleanup has put `isLong` back to false; otherwise the second load would show its loader at
  // once.
  rerender(true);
  expect(result.current).toBe(false);
});

test('of choices made in a row, only what became of the last is told, also where it is the first one again', async () => {
  const answers: ((outcome: string) => void)[] = [];
  const told: string[] = [];
  const { result } = renderHook(() =>
    useChoice(
      'off',
      () => new Promise<string>((resolve) => answers.push(resolve)),
      (outcome) => told.push(outcome),
    ),
  );
  const answer = (index: number, outcome: string) => act(async () => answers[index]!(outcome));
  // `off` equals the current value but is sent all the same, because a choice is compared with the
  // latest one under way, here `on`.
  for (const choice of ['on', 'off', 'on']) act(() => void result.current.choose(choice));
  // The first `on` equals the pending choice, yet its answer is dropped: presses are told apart by
  // their object, not by their value.
  await answer(0, 'done');
  await answer(1, 'done');
  expect(result.current.pending).toBe('on');
  await answer(2, 'refused');
  expect(result.current.pending).toBeUndefined();
  expect(told).toEqual(['refused']);
});
