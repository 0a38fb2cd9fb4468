import { act, fireEvent, render, screen } from '@testing-library/react';
import { HorizontalStepper } from './HorizontalStepper';

test('a button that is held goes faster by the clock, also on a phone that is too busy for every tick', () => {
  jest.useFakeTimers();
  const change = jest.fn();
  render(<HorizontalStepper delta={2} onStepperChange={change} />);
  fireEvent.mouseDown(screen.getByTestId('stepper-up'));
  act(() => jest.advanceTimersByTime(1000));
  expect(change).toHaveBeenLastCalledWith(2);
  jest.setSystemTime(Date.now() + 3000);
  act(() => jest.advanceTimersByTime(200));
  expect(change).toHaveBeenLastCalledWith(6);
  fireEvent.mouseUp(screen.getByTestId('stepper-up'));
  change.mockClear();
  act(() => jest.advanceTimersByTime(1000));
  expect(change).not.toHaveBeenCalled();
  jest.useRealTimers();
});
