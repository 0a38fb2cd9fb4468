import { fireEvent, render, screen } from '@testing-library/react';
import { PhoneNumberInput } from './PhoneNumberInput';

const long = `+${'1'.repeat(19)}`;

test.each([
  ['+', 4, ['+4']],
  ['+', 'delete', []],
  ['+447911', 'delete', ['+44791']],
  [long, 5, []],
  [long, 'delete', [long.slice(0, -1)]],
])('from %s the key %s gives %j, pressed or typed', (phoneNumber, key, reported) => {
  const reports: string[] = [];
  render(<PhoneNumberInput phoneNumber={phoneNumber} onChange={(next) => reports.push(next)} />);
  fireEvent.click(screen.getByTestId(`numpad-button-${key}`));
  fireEvent.keyDown(window, { key: key === 'delete' ? 'Backspace' : String(key) });
  expect(reports).toEqual([...reported, ...reported]);
});

test.each([
  ['+447911123456', '+44 7911 123456'],
  ['+1', '+1'],
  ['+', '+'],
])('%s is shown as %s', (phoneNumber, text) => {
  render(<PhoneNumberInput phoneNumber={phoneNumber} onChange={() => {}} />);
  expect(screen.getByTestId('phone-number').textContent).toBe(text);
});
