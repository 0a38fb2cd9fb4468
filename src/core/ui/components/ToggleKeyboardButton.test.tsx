import { fireEvent, render, screen } from '@testing-library/react';
import { ToggleKeyboardButton } from './ToggleKeyboardButton';

test('takes the focus from the input that has it, and gives it back', () => {
  jest.useFakeTimers();
  let isFocused = true;
  const input = { isFocused: () => isFocused, focus: () => void (isFocused = true), blur: () => void (isFocused = false) };
  const { rerender } = render(<ToggleKeyboardButton inputRef={{ current: input }} />);
  const press = () => {
    fireEvent.click(screen.getByRole('button'));
    jest.advanceTimersByTime(1000);
    return isFocused;
  };
  expect([press(), press()]).toEqual([false, true]);
  rerender(<ToggleKeyboardButton inputRef={{ current: null }} />);
  expect(press()).toBe(true);
  jest.useRealTimers();
});
