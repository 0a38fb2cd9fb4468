import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { addLayer, setLayerTouchPassthrough } from '@/core/layout/layers';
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

test('who types with two thumbs takes the first digit back', () => {
  function Phone() {
    const [phoneNumber, setPhoneNumber] = useState('+');
    return <PhoneNumberInput phoneNumber={phoneNumber} onChange={setPhoneNumber} />;
  }
  render(<Phone />);
  const touch = (phase: 'touchStart' | 'touchEnd', key: string, identifier: number) => {
    const target = screen.getByTestId(`numpad-button-${key}`);
    fireEvent[phase](target, { changedTouches: [{ identifier, target, pageX: 0, pageY: 0 }] });
  };
  touch('touchStart', '4', 0);
  touch('touchStart', 'delete', 1);
  expect(screen.getByTestId('phone-number').textContent).toBe('+4');
  touch('touchEnd', '4', 0);
  touch('touchEnd', 'delete', 1);
  expect(screen.getByTestId('phone-number').textContent).toBe('+');
});

test.each([
  ['+447911123456', '+44 7911 123456'],
  ['+1', '+1'],
  ['+', '+'],
])('%s is shown as %s', (phoneNumber, text) => {
  render(<PhoneNumberInput phoneNumber={phoneNumber} onChange={() => {}} />);
  expect(screen.getByTestId('phone-number').textContent).toBe(text);
});

test.each([
  ['an alert', false, {}],
  ['a flyout that stands beside its button', false, { onAdded: (id: string) => setLayerTouchPassthrough(id, true) }],
  ['a toast', true, { touchPassthrough: true }],
])('what is typed under %s counts: %s', (_, isTaken, descriptor) => {
  const onChange = jest.fn();
  render(<PhoneNumberInput phoneNumber="+44" onChange={onChange} />);
  const close = addLayer({ component: () => null, ...descriptor });
  fireEvent.keyDown(window, { key: '7' });
  expect(onChange).toHaveBeenCalledTimes(isTaken ? 1 : 0);
  close();
  fireEvent.keyDown(window, { key: '7' });
  expect(onChange).toHaveBeenLastCalledWith('+447');
});
