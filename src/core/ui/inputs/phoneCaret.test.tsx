import { act, render } from '@testing-library/react';
import { Platform, type TextInputProps } from 'react-native';
import { AmountInput } from './AmountInput';

let mockField: TextInputProps;
jest.mock('react-native-web/dist/exports/TextInput', () => (props: TextInputProps) => {
  mockField = props;
  return null;
});

const change = (text: string, caret = text.length) =>
  mockField.onChange!({ nativeEvent: { text, eventCount: 1, selection: { start: caret, end: caret } } } as never);
const tellOfCaret = (start: number) => mockField.onSelectionChange!({ nativeEvent: { selection: { start, end: start } } } as never);

test('a phone’s caret stays behind the digit that was typed when a separator comes in before it', () => {
  render(<AmountInput value={500} onChange={() => {}} />);
  act(() => mockField.onFocus!({} as never));
  // Both come at once.
  act(() => {
    change('5100', 2);
    tellOfCaret(2);
  });
  expect(mockField).toMatchObject({ value: '5,100', selection: { start: 3, end: 3 } });
  // From there on it is the customer's.
  act(() => tellOfCaret(3));
  expect(mockField.selection).toBeUndefined();
});

test.each([
  ['pasted over an amount, what it begins with is read by itself', false, 10],
  ['a last digit that is deleted is no paste', true, 1000],
])('on Android, %s', (_, isKey, amount) => {
  const system = jest.replaceProperty(Platform, 'OS', 'android');
  const onChange = jest.fn();
  render(<AmountInput value={10_000} minimumFractionDigits={0} maximumFractionDigits={2} onChange={onChange} />);
  act(() => mockField.onFocus!({} as never));
  act(() => mockField.onSelectionChange!({ nativeEvent: { selection: { start: 0, end: 6 } } } as never));
  act(() => {
    tellOfCaret(6);
    if (isKey) mockField.onKeyPress!({} as never);
    change('10,00');
  });
  expect(onChange).toHaveBeenLastCalledWith(amount);
  system.restore();
});
