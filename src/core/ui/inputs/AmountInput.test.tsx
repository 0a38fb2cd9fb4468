/*
 * Renders `AmountInput` inside a small owner component that holds the amount, and checks what the
 * field shows, selects and reports. Text goes in through change events or through the field's
 * handle; each report is recorded, then passed through `toValue` and given back as the new value,
 * so a test can play an owner that limits, rounds or fills in amounts. Tests can also set the
 * amount from outside or change the props while the field stays mounted. The language is shared
 * state and is set back to English before each test.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { createRef, useState } from 'react';
import { setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import { getLayersInOrder } from '@/core/layout/layers';
import { delay } from '@/core/util/time';
import { AmountInput, type AmountInputHandle, type AmountInputProps } from './AmountInput';

const getField = () => screen.getByLabelText<HTMLInputElement>('Amount');
/**
 * One change event puts in the whole text at once, whatever was there before. The same helper thus
 * serves for typing and for pasting, and a test that depends on single keys has to send them
 * itself.
 */
const type = (text: string) => fireEvent.change(getField(), { target: { value: text } });

/** Owns the amount; `toValue` is what it makes of a report. */
function renderField({
  value: first,
  toValue = (value) => value,
  ...props
}: Partial<AmountInputProps> & { toValue?: (value: number | undefined) => number | undefined }) {
  // Holds what the field reported, before `toValue` changes it, so it can differ from the amount
  // the owner then holds.
  const reports: (number | undefined)[] = [];
  const ref = createRef<AmountInputHandle>();
  // Assigned while `Owner` renders, which has happened by the time `render` returns; hence the
  // `!`.
  let setAmount!: (value: number | undefined) => void;
  // `given` is spread after `props` and so wins over them, while `ref`, `value` and `onChange`
  // come last and cannot be overridden by a test. The component is created once per `renderField`,
  // so a rerender keeps its state.
  function Owner(given: Partial<AmountInputProps>) {
    const [value, setValue] = useState(first ?? undefined);
    setAmount = setValue;
    return (
      <AmountInput
        aria-label="Amount"
        maximumFractionDigits={2}
        controlledWhileFocused
        {...props}
        {...given}
        ref={ref}
        value={value}
        onChange={(next) => {
          reports.push(next);
          setValue(toValue(next));
        }}
      />
    );
  }
  const { rerender } = render(<Owner />);
  return {
    reports,
    handle: ref.current!,
    set: (value?: number) => act(() => setAmount(value)),
    // The props given replace those of the previous call instead of adding to them: `give({})`
    // returns to what `renderField` was called with.
    give: (given: Partial<AmountInputProps>) => rerender(<Owner {...given} />),
  };
}

// The last test switches to German, and the language lives outside the components, so it would
// otherwise carry over.
beforeEach(() => setCurrentLanguageCode('en'));

// In each row the value that comes back would be written differently from what was typed: 1 as
// "1.00", 7 as a number a hair above 7, and an empty field as 0. The text must not be rewritten
// under the typist's hands.
test.each<[string, string[], Partial<Parameters<typeof renderField>[0]>]>([
  ['as it was typed', ['1', '1.', '1.0', '1.05'], { minimumFractionDigits: 2 }],
  ['when the owner computes with noise', ['7'], { toValue: (value) => value && (value / 100) * 100.00000000000001 }],
  ['when it is empty and the owner holds 0', ['5', ''], { toValue: (value) => value ?? 0 }],
])('its text stays %s', (_, texts, props) => {
  renderField(props);
  for (const text of texts) {
    type(text);
    expect(getField().value).toBe(text);
  }
});

test('a sign that isn’t taken leaves the amount selected, which the next digit then replaces', async () => {
  renderField({ value: 70, minimumFractionDigits: 0 });
  act(() => getField().focus());
  getField().select();
  fireEvent.select(getField());
  type('£');
  // Waits because the selection may be restored only after the change event. The range 0 to 2
  // covers all of "70".
  await waitFor(() => expect([getField().value, getField().selectionStart, getField().selectionEnd]).toEqual(['70', 0, 2]));
});

test('what is pasted over a selected amount is read by itself', () => {
  const { reports } = renderField({ value: 1234, minimumFractionDigits: 0 });
  act(() => getField().focus());
  getField().select();
  fireEvent.keyDown(getField(), { key: 'v', ctrlKey: true });
  // "1,23" is also what deleting the 4 would leave of "1,234". Here it must be read as a new
  // amount, 1.23, and not as 123.
  type('1,23');
  expect([reports, getField().value]).toEqual([[1.23], '1.23']);
});

// None of these may be reported, and 70 has to stay. "12.345" has more decimals than the two
// allowed, and its point could also separate thousands.
test.each(['12.345', '€20', '-5'])(
  '%s, which is no amount of this field or could be two, isn’t taken when pasted, and that is said',
  (pasted) => {
    const { reports } = renderField({ value: 70, minimumFractionDigits: 0, maximumFractionDigits: 2 });
    act(() => getField().focus());
    getField().select();
    type(pasted);
    expect([reports, getField().value]).toEqual([[], '70']);
    expect(getLayersInOrder().at(-1)?.props).toMatchObject({ text: expect.stringMatching(/^What you pasted wasn’t taken/) });
  },
);

test("the owner's own amounts and digits replace the text", () => {
  const { set, give } = renderField({ value: 12, minimumFractionDigits: 2 });
  expect(getField().value).toBe('12.00');
  give({ minimumFractionDigits: 0, maximumFractionDigits: 0 });
  expect(getField().value).toBe('12');
  // Drops the override of no decimals, so the next amount from the owner is written with two
  // again.
  give({});
  type('1500');
  set(1000);
  expect(getField().value).toBe('1,000.00');
  set(undefined);
  expect(getField().value).toBe('');
});

test('what is typed replaces the amount that stood there, or that its owner puts there, but not the limit to what is being typed', async () => {
  // An emptied field counts as 0 for this owner, and anything above 1000 is held at 1000.
  const { set } = renderField({ value: 20, minimumFractionDigits: 0, toValue: (value = 0) => Math.min(value, 1000) });
  const getSelected = () => getField().value.slice(getField().selectionStart!, getField().selectionEnd!);
  act(() => getField().focus());
  await waitFor(() => expect(getSelected()).toBe('20'));
  set(500);
  expect(getSelected()).toBe('500');
  // The owner answers 5000 with 1000. Were "1,000" selected like the 500 before it, the next digit
  // would wipe out what is being typed.
  type('5000');
  expect([getField().value, getSelected()]).toEqual(['1,000', '']);
});

test('an amount that comes late to a focused field is replaced by what is typed', () => {
  const { set } = renderField({ value: 0, minimumFractionDigits: 0 });
  fireEvent.focus(getField());
  // Focus has already come and gone as an event when the 100 arrives, so the field has to select
  // it on arrival.
  set(100);
  const { value, selectionStart, selectionEnd } = getField();
  expect([value, selectionStart, selectionEnd]).toEqual(['100', 0, 3]);
});

test('an amount that its owner limits gives way to the limit', () => {
  jest.useFakeTimers();
  // The owner already holds 100, and limiting 1000 gives 100 again, so React sees no change of
  // state and no new value reaches the field. It has to return to the limit by itself, within the
  // second that the fake timers skip.
  renderField({ value: 100, toValue: (value = 0) => Math.min(value, 100) });
  type('1000');
  act(() => jest.advanceTimersByTime(1000));
  expect(getField().value).toBe('100.00');
  jest.useRealTimers();
});

test('more than the maximum becomes the maximum under the customer’s hands', () => {
  const { reports } = renderField({ value: 4, maximum: 40, minimumFractionDigits: 0, controlledWhileFocused: false });
  fireEvent.focus(getField());
  // "40.5" is cut to the maximum, 40, which was just reported, so it adds no second report. "395"
  // comes after 39.5 and does report 40.
  for (const text of ['40', '40.5', '', '39.5']) type(text);
  expect([reports, getField().value]).toEqual([[40, undefined, 39.5], '39.5']);
  type('395');
  expect([reports.at(-1), getField().value]).toEqual([40, '40']);
});

describe('at a computer', () => {
  const { matchMedia } = window;
  // Answers yes to `(pointer: fine)` and no to other queries, for this group only; `afterAll` puts
  // the saved function back.
  beforeAll(() => (window.matchMedia = (media) => ({ ...matchMedia(media), matches: media === '(pointer: fine)' })));
  afterAll(() => (window.matchMedia = matchMedia));

  test('the amount that a page is for has the focus from the first moment, and keeps it with Enter', () => {
    const onSubmit = jest.fn();
    renderField({ value: 100, takesKeys: true, onSubmit });
    expect(document.activeElement).toBe(getField());
    fireEvent.keyDown(getField(), { key: 'Enter' });
    expect([onSubmit.mock.calls.length, document.activeElement === getField()]).toEqual([1, true]);
  });
});

test('an amount is selected as soon as the field has the focus, and not any more once a key was pressed', async () => {
  renderField({ value: 100, minimumFractionDigits: 0 });
  const getSelected = () => getField().value.slice(getField().selectionStart!, getField().selectionEnd!);
  act(() => getField().focus());
  expect(getSelected()).toBe('100');
  fireEvent.keyDown(getField(), { key: '2' });
  type('2');
  // Leaves time for a selection that was put off, which would otherwise catch the "2" and let the
  // next digit replace it.
  await act(() => delay(20));
  expect([getField().value, getSelected()]).toEqual(['2', '']);
});

test('a new price leaves the caret with the digit that is being corrected', () => {
  const { set } = renderField({ value: 999.5 });
  act(() => getField().focus());
  getField().setSelectionRange(2, 2);
  fireEvent.select(getField());
  set(1000.5);
  // The caret keeps its distance from the end: 4 characters follow it in "999.50" at 2, and 4
  // follow it in "1,000.50" at 4.
  const { value, selectionStart, selectionEnd } = getField();
  expect([value, selectionStart, selectionEnd]).toEqual(['1,000.50', 4, 4]);
});

// After the props, a row holds the text once focused, the reports of focus and blur together, and
// the text after the blur.
test.each<[string, Partial<AmountInputProps>, string, (number | undefined)[], string]>([
  ['a focused 0 gives way, and comes back', { value: 0, minimumFractionDigits: 0, valueWhenEmptyOnBlur: 'zero' }, '', [undefined, 0], '0'],
  ['0.00 stays', { value: 0, minimumFractionDigits: 2 }, '0.00', [], '0.00'],
  ['an empty one becomes what it should', { minimumFractionDigits: 2, valueWhenEmptyOnBlur: 5 }, '', [5], '5.00'],
  ['or stays empty', { valueWhenEmptyOnBlur: 'none' }, '', [], ''],
])('focus and blur: %s', (_, props, focused, expected, blurred) => {
  const { reports } = renderField(props);
  fireEvent.focus(getField());
  expect(getField().value).toBe(focused);
  fireEvent.blur(getField());
  expect([reports, getField().value]).toEqual([expected, blurred]);
});

test('the button whose press takes the focus sees what was emptied, and not what takes its place then', async () => {
  const { reports } = renderField({ value: 163, valueWhenEmptyOnBlur: 7 });
  const seen: unknown[] = [];
  // Listens on the document, as a button's handler would, and notes the last report at the moment
  // of the click.
  const look = () => seen.push(reports.at(-1));
  document.addEventListener('click', look);
  fireEvent.focus(getField());
  type('');
  fireEvent.mouseDown(document.body);
  // The blur comes between press and click, as in a browser. Reporting 7 at once would show the
  // button 7 where the customer had left nothing, so it has to follow the click.
  fireEvent.blur(getField());
  fireEvent.mouseUp(document.body);
  fireEvent.click(document.body);
  document.removeEventListener('click', look);
  await waitFor(() => expect(getField().value).toBe('7.00'));
  expect([seen, reports]).toEqual([[undefined], [undefined, 7]]);
});

test('a numpad types into it, several keys at once too', () => {
  const onTextChange = jest.fn();
  const { handle, reports } = renderField({ editable: false, sign: 'input', percent: true, onTextChange });
  act(() => handle.replace('-'));
  expect([getField().value, reports]).toEqual(['-', [undefined]]);
  // All four run in one `act`, without a render between them, so each must build on the text the
  // previous one left and not on the last rendered value.
  act(() => ['1', '2', '.', '5'].forEach(handle.append));
  expect(getField().value).toBe('-12.5');
  act(() => handle.backspace());
  expect(reports.slice(-3)).toEqual([-12, -12.5, -12]);
  // Several characters in one call do not continue "-12." but take its place, minus sign included,
  // hence 1250.
  act(() => handle.append('1250'));
  expect(reports.at(-1)).toBe(1250);
  act(() => handle.replace(''));
  act(() => handle.backspace());
  expect(onTextChange.mock.lastCall).toEqual(['']);
});

test('what a numpad types can be seen', async () => {
  const scrollTo = jest.fn();
  // Reports a frame through a callback, as React Native does. The view shows 50 of a content 500
  // high, so the field can lie out of sight.
  const place = (y: number, height: number) => ({ measureInWindow: (take: (...frame: number[]) => void) => take(0, y, 0, height) });
  const scrollView = { ...place(100, 50), getInnerViewRef: () => place(100, 500), scrollTo };
  const { handle } = renderField({ editable: false, parentScrollViewRef: { current: scrollView as never } });
  await waitFor(() => expect(scrollTo).toHaveBeenCalledTimes(1));
  act(() => handle.append('5'));
  await waitFor(() => expect(scrollTo).toHaveBeenCalledTimes(2));
});

test('another language writes the same amount', () => {
  const { reports } = renderField({ value: 1234.5 });
  type('1,234.56');
  // Only the writing changes: the amount is the same, so no second report may follow.
  act(() => setCurrentLanguageCode('de'));
  expect([getField().value, reports]).toEqual(['1.234,56', [1234.56]]);
});
