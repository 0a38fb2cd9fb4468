import { act, render } from '@testing-library/react';
import type { TextInputProps } from 'react-native';
import { AmountInput } from './AmountInput';

let mockField: TextInputProps;
jest.mock('react-native-web/dist/exports/TextInput', () => (props: TextInputProps) => {
  mockField = props;
  return null;
});

const tellOfCaret = (start: number) => mockField.onSelectionChange!({ nativeEvent: { selection: { start, end: start } } } as never);

test('a phone’s caret stays behind the digit that was typed when a separator comes in before it', () => {
  render(<AmountInput value={500} onChange={() => {}} />);
  act(() => mockField.onFocus!({} as never));
  // Both come at once.
  act(() => {
    mockField.onChange!({ nativeEvent: { text: '5100', eventCount: 1, selection: { start: 2, end: 2 } } } as never);
    tellOfCaret(2);
  });
  expect(mockField).toMatchObject({ value: '5,100', selection: { start: 3, end: 3 } });
  // From there on it is the customer's.
  act(() => tellOfCaret(3));
  expect(mockField.selection).toBeUndefined();
});
