import { act, render } from '@testing-library/react';
import { setErrorReporter } from '@/core/util/reportError';
import { watchPlaceholders } from './placeholderWatch';
import { Skeleton } from './Skeleton';

test('a placeholder that nothing could end any more is told of once, and one that something may end isn’t', () => {
  jest.useFakeTimers();
  const reported = jest.fn();
  setErrorReporter(reported);
  let quietTime = 0;
  const stop = watchPlaceholders(() => quietTime);
  const { unmount } = render(<Skeleton.Bone height={10} />);
  act(() => jest.advanceTimersByTime(30_000));
  expect(reported).not.toHaveBeenCalled();
  quietTime = 10_000;
  act(() => jest.advanceTimersByTime(5000));
  expect(reported.mock.calls).toEqual([
    [expect.objectContaining({ message: expect.stringContaining('A placeholder waits') }), 'Placeholders'],
  ]);
  unmount();
  render(<Skeleton.Bone height={10} />);
  act(() => jest.advanceTimersByTime(9000));
  expect(reported).toHaveBeenCalledTimes(1);
  stop();
  jest.useRealTimers();
});
