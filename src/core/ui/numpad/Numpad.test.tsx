import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { useRef, useState } from 'react';
import { setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import { CoreView } from '../CoreView';
import { AmountInput, type AmountInputHandle } from '../inputs/AmountInput';
import { selectChosen } from '../inputs/selectChosen';
import { AmountNumpad } from './AmountNumpad';
import { DecimalSeparatorKey } from './DecimalSeparatorKey';
import { Numpad, getNumpadHeights } from './Numpad';
import { useNumpadInput } from './useNumpadInput';

jest.mock('@/platform/haptics', () => ({ playHaptic: jest.fn() }));

const getKey = (key: number | string) => screen.getByTestId(`numpad-button-${key}`);

const touch = (phase: 'Start' | 'End', key: number | string, pageX = 0) => {
  const changedTouches = [{ identifier: Number(key) || 0, target: getKey(key), pageX, pageY: 0 }];
  fireEvent[`touch${phase}`](getKey(key), { touches: phase === 'Start' ? changedTouches : [], changedTouches });
};

test('held for long, the delete key does something else, and a digit is typed all the same', () => {
  jest.useFakeTimers();
  const onPress = jest.fn();
  const onLongPress = jest.fn();
  render(<Numpad mode="keylock" onPress={onPress} onLongPress={onLongPress} />);
  for (const key of ['delete', 7]) {
    fireEvent.mouseDown(getKey(key), { button: 0, buttons: 1 });
    act(() => jest.advanceTimersByTime(1000));
    fireEvent.mouseUp(getKey(key), { button: 0 });
    fireEvent.click(getKey(key));
  }
  expect(onLongPress).toHaveBeenCalledTimes(1);
  expect(onPress.mock.calls).toEqual([[7]]);
  jest.useRealTimers();
});

test('each key sends its value once, touched or clicked', () => {
  setCurrentLanguageCode('de');
  const onPress = jest.fn();
  render(<Numpad mode="keyboard" onPress={onPress} CustomKeyComponent={DecimalSeparatorKey} />);
  for (const key of [7, 'custom', 'delete']) fireEvent.click(getKey(key));
  touch('Start', 1);
  // The other thumb is faster, both down and up.
  touch('Start', 2);
  touch('End', 2);
  touch('End', 1);
  fireEvent.click(getKey(1));
  touch('Start', 3);
  touch('End', 3, 200);
  // A phone tells of the press before the finger has left.
  touch('Start', 4);
  fireEvent.click(getKey(4));
  touch('End', 4);
  expect(onPress.mock.calls.flat()).toEqual([7, ',', 'delete', 1, 2, 4]);
});

test.each([
  ['all' as const, []],
  [[5, 'delete'] as const, [0]],
])('disabled keys (%j) send nothing', (disabledKeys, sent) => {
  const onPress = jest.fn();
  render(<Numpad mode="keyboard" onPress={onPress} disabledKeys={disabledKeys} />);
  for (const key of [5, 'delete', 0]) {
    touch('Start', key);
    touch('End', key);
    fireEvent.click(getKey(key));
  }
  expect(onPress.mock.calls.flat()).toEqual(sent);
  expect(screen.queryByTestId('numpad-button-custom')).toBeNull();
});

test('suggestions are pressed whole, and never while disabled', () => {
  const onSuggestionPress = jest.fn();
  const suggestions = [
    { label: '25 %', value: 0.25 },
    { label: 'All', value: 1, disabled: true },
  ];
  render(<Numpad mode="keyboard" onPress={() => {}} {...{ suggestions, onSuggestionPress }} />);
  for (const { label } of suggestions) fireEvent.click(screen.getByTestId(`numpad-suggestion-${label}`));
  expect(onSuggestionPress.mock.calls).toEqual([[suggestions[0]]]);
});

test.each([
  ['keyboard', false, 168, 217.5],
  ['keyboard', true, 218, 267.5],
  ['keylock', false, undefined, 375],
  ['keylock', true, undefined, 425],
] as const)('heights of %s, with suggestions: %s', (mode, hasSuggestions, minHeight, maxHeight) => {
  expect(getNumpadHeights(mode, hasSuggestions)).toEqual({ minHeight, maxHeight });
});

test.each([
  ['en', 2, '12.50', '12.50'],
  ['en', 2, '12,50', '12.50'],
  ['de', 2, '12.50', '12,50'],
  ['en', 0, '50.00', '50.'],
  ['en', 2, '12.<<50', '150'],
  ['en', 2, '٥٠٫٢', '50.2'],
])('in %s, with %d decimals, %s on a keyboard with keys is %s', (languageCode, maximumFractionDigits, keys, shown) => {
  setCurrentLanguageCode(languageCode);
  function Amount() {
    const input = useRef<AmountInputHandle>(null);
    const [amount, setAmount] = useState<number>();
    return (
      <>
        <AmountInput ref={input} editable={false} value={amount} onChange={setAmount} {...{ maximumFractionDigits }} testID="amount" />
        <input data-testid="another" />
        <AmountNumpad inputRef={input} />
      </>
    );
  }
  render(<Amount />);
  const getText = () => screen.getByTestId<HTMLInputElement>('amount').value;
  for (const key of keys) fireEvent.keyDown(document.body, { key: key === '<' ? 'Backspace' : key });
  fireEvent.keyDown(screen.getByTestId('another'), { key: '7' });
  expect(getText()).toBe(shown);

  for (const _ of shown) fireEvent.keyDown(document.body, { key: 'Backspace' });
  fireEvent.paste(document.body, { clipboardData: { getData: () => '1250' } });
  expect(getText()).toBe(languageCode === 'de' ? '1.250' : '1,250');
});

test('keys that are meant for a list on its way don’t change the amount beneath', async () => {
  setCurrentLanguageCode('en');
  let open = () => {};
  const opening = new Promise<void>((resolve) => (open = resolve));
  function Amount() {
    const input = useRef<AmountInputHandle>(null);
    const [amount, setAmount] = useState<number | undefined>(250);
    return (
      <>
        <AmountInput ref={input} editable={false} value={amount} onChange={setAmount} testID="amount" />
        <CoreView onPress={() => opening} testID="method" />
        <AmountNumpad inputRef={input} />
      </>
    );
  }
  render(<Amount />);
  fireEvent.click(screen.getByTestId('method'));
  fireEvent.keyDown(document.body, { key: '1' });
  expect(screen.getByTestId<HTMLInputElement>('amount').value).toBe('250');
  await act(async () => open());
  fireEvent.keyDown(document.body, { key: '1' });
  expect(screen.getByTestId<HTMLInputElement>('amount').value).toBe('2,501');
});

test('an amount that no key has typed has no caret: the next digit takes its place', () => {
  setCurrentLanguageCode('en');
  function Amount() {
    const input = useRef<AmountInputHandle>(null);
    const [amount, setAmount] = useState<number | undefined>(50);
    const { numpadInput, isReplaced } = useNumpadInput(input);
    return (
      <>
        <AmountInput ref={input} editable={false} value={amount} onChange={setAmount} isReplaced={isReplaced} testID="amount" />
        <AmountNumpad inputRef={numpadInput} />
      </>
    );
  }
  render(<Amount />);
  const look = () => [screen.getByTestId<HTMLInputElement>('amount').value, screen.queryByTestId('numpad-caret') !== null];
  expect(look()).toEqual(['50', false]);
  fireEvent.click(getKey(7));
  expect(look()).toEqual(['7', true]);
  fireEvent.click(getKey(5));
  expect(look()).toEqual(['75', true]);
});

test('at a computer the field selects what was chosen beside it: the next digit replaces it', async () => {
  const { matchMedia } = window;
  window.matchMedia = (media) => ({ ...matchMedia?.(media), matches: media === '(pointer: fine)' });
  function Amount() {
    const [amount, setAmount] = useState<number | undefined>(5);
    const input = useRef<AmountInputHandle>(null);
    const typedByNumpad = useRef<AmountInputHandle>(null);
    const { replaceChosen } = useNumpadInput(input);
    const choose = () => {
      setAmount(100);
      replaceChosen();
      // That would keep the keys from its numpad.
      selectChosen(typedByNumpad);
    };
    return (
      <>
        <AmountInput ref={input} value={amount} onChange={setAmount} testID="amount" />
        <AmountInput ref={typedByNumpad} editable={false} onChange={() => {}} />
        <button onClick={choose}>£100</button>
      </>
    );
  }
  render(<Amount />);
  fireEvent.click(screen.getByText('£100'));
  const field = screen.getByTestId<HTMLInputElement>('amount');
  await waitFor(() => expect(document.activeElement).toBe(field));
  await waitFor(() => expect([field.value, field.selectionStart, field.selectionEnd]).toEqual(['100', 0, 3]));
  window.matchMedia = matchMedia;
});
