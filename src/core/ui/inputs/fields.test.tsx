import { act, fireEvent, render, screen } from '@testing-library/react';
import { type ComponentProps, createRef, useState } from 'react';
import { z } from 'zod';
import { hasFinePointer } from '@/platform/finePointer';
import { playHaptic } from '@/platform/haptics';
import { CoreInput } from './CoreInput';
import { type CoreInputHandle, getMaxLengthFromSchema, getValidationError } from './CoreInputBase';
import type { FormFieldHandle, FormFieldProps } from './FormField';
import { FormInput } from './FormInput';
import { PickerField } from './PickerField';
import { TempFormInput } from './TempFormInput';

jest.mock('@/platform/finePointer', () => ({ hasFinePointer: jest.fn(() => false) }));
jest.mock('@/platform/haptics', () => ({ playHaptic: jest.fn() }));

const schema = z.string().min(2, 'Too short').max(5, 'Too long');
const getField = () => screen.getByLabelText<HTMLInputElement>('Name');
const type = (text: string) => fireEvent.change(getField(), { target: { value: text } });

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  jest.clearAllMocks();
});

test('a schema gives the message and the length', () => {
  expect(['', 'a', 'ab', 'abcdef'].map((text) => getValidationError(schema, text))).toEqual(['', 'Too short', undefined, 'Too long']);
  expect([schema, z.string(), z.string().min(1).nullable(), undefined].map((each) => getMaxLengthFromSchema(each as z.ZodString))).toEqual([
    5,
    undefined,
    undefined,
    undefined,
  ]);
});

test.each([
  ['an empty one that is being typed into, quietly', '', true, false, 0],
  ['an empty one elsewhere, with a shake', '', false, false, 1],
  ['a wrong one, with a shake', 'a', true, false, 1],
  ['an empty one to scroll to, with a shake', '', true, true, 1],
])('a field refuses %s', (_, value, isFocused, scrollIntoView, expectedShakes) => {
  const ref = createRef<CoreInputHandle>();
  const onIsValidChange = jest.fn();
  render(<CoreInput.Outlined {...{ ref, value, onIsValidChange }} onChange={() => {}} label="Name" validation={schema} />);
  if (isFocused) fireEvent.focus(getField());
  act(() => expect(ref.current!.validate({ scrollIntoView })).toBe(false));
  expect(playHaptic).toHaveBeenCalledTimes(expectedShakes);
  expect(screen.queryByText('Too short') !== null).toBe(value !== '');
  expect(getField().getAttribute('aria-invalid')).toBe('true');
  expect(screen.queryByRole('alert')?.textContent).toBe(value ? 'Too short' : isFocused ? undefined : 'Name: Fill this in first.');
  expect(onIsValidChange.mock.calls).toEqual([[false]]);
});

function Owner({ first = '', Field = FormInput, ...props }: Partial<FormFieldProps> & { first?: string; Field?: typeof FormInput }) {
  const [value, setValue] = useState(first);
  return <Field label="Name" shouldValidate {...props} value={value} onChange={setValue} />;
}

test('a field with a list asks to choose until something is chosen', () => {
  const ref = createRef<CoreInputHandle>();
  const { rerender } = render(<PickerField ref={ref} label="Title" value="" validation={schema} onPress={() => {}} />);
  expect(screen.getByRole('button', { name: 'Title' }).textContent).toBe('TitleChoose');
  act(() => void ref.current!.validate());
  expect(screen.getByRole('alert').textContent).toBe('Title: Fill this in first.');
  rerender(<PickerField label="Title" value="Dr" onPress={() => {}} />);
  expect(screen.getByRole('button', { name: 'Title, Dr' }).textContent).toBe('TitleDr');
});

test('a form field cuts a first text that is too long', () => {
  render(<Owner first="12345678901234567890" maxLength={10} />);
  expect(getField().value).toBe('1234567890');
});

test('a form field shows the first broken rule until the text changes, and reports its validity once', () => {
  const ref = createRef<FormFieldHandle>();
  const onIsValidChange = jest.fn();
  const validations = [
    { error: 'No blanks', isValid: (text: string) => !text.includes(' ') },
    { error: 'No digits', isValid: (text: string) => !/\d/.test(text) },
    { error: '', isValid: (text: string) => text !== 'known' },
  ];
  render(<Owner {...{ ref, onIsValidChange, validations }} isRequired minLength={3} />);
  const validate = () => act(() => void ref.current!.validate());
  for (const [text, error] of [
    ['ab ', 'This is too short'],
    ['a b 1', 'No blanks'],
    ['ab1', 'No digits'],
    ['known', 'Name: This doesn’t look right.'],
  ] as const) {
    type(text);
    validate();
    expect(screen.getByRole('alert').textContent).toBe(error);
  }
  type('abc');
  expect(screen.queryByRole('alert')).toBeNull();
  expect(onIsValidChange.mock.calls).toEqual([[false], [true]]);
});

test('what was wrong by other rules isn’t wrong any more', () => {
  const ref = createRef<FormFieldHandle>();
  const { rerender } = render(<Owner ref={ref} first="ab" minLength={3} />);
  act(() => void ref.current!.validate());
  expect(screen.getByRole('alert')).toBeTruthy();
  rerender(<Owner ref={ref} minLength={2} />);
  expect(screen.queryByRole('alert')).toBeNull();
});

test.each([
  ['done', 'secret', 1, 'password'],
  ['default', 'secret', 0, 'password'],
  ['done', 's', 0, 'password'],
  ['done', 'ada@example.com', 1, 'username'],
  ['done', 'ada', 0, 'username'],
] as const)('with return key "%s", a field that is filled in with %s submits %i times', (returnKeyType, text, times, textContentType) => {
  const onSubmit = jest.fn();
  render(<Owner {...{ returnKeyType, onSubmit, textContentType }} />);
  type(text);
  act(() => jest.advanceTimersByTime(99));
  expect(onSubmit).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(1));
  expect(onSubmit.mock.calls).toEqual(Array(times).fill([text]));
});

test('a page’s first field takes no focus from another that its customer has begun with', () => {
  for (const isBegun of [false, true]) {
    const { unmount } = render(
      <>
        <Owner autoFocusWhenEmpty />
        <input aria-label="Other" />
      </>,
    );
    if (isBegun) screen.getByLabelText('Other').focus();
    act(() => void jest.runAllTimers());
    expect(document.activeElement).toBe(isBegun ? screen.getByLabelText('Other') : getField());
    unmount();
  }
});

test('the return key goes on to the next field', () => {
  const next = createRef<CoreInputHandle>();
  render(
    <>
      <Owner returnKeyType="next" nextInputRef={next} />
      <CoreInput.Filled ref={next} label="Next" value="" onChange={() => {}} />
    </>,
  );
  fireEvent.keyDown(getField(), { key: 'Enter' });
  expect(document.activeElement).toBe(screen.getByLabelText('Next'));
});

test('at a computer, what is typed after an Enter that was refused still reaches its field', () => {
  jest.mocked(hasFinePointer).mockReturnValue(true);
  render(
    <>
      <Owner />
      <CoreInput.Filled label="Other" value="" onChange={() => {}} />
    </>,
  );
  for (const field of [getField(), screen.getByLabelText('Other')]) {
    act(() => field.focus());
    fireEvent.keyDown(field, { key: 'Enter' });
    act(() => void jest.runAllTimers());
    expect(document.activeElement).toBe(field);
  }
  jest.mocked(hasFinePointer).mockReturnValue(false);
});

test('an amount is validated as a number, and 0 is one', () => {
  const ref = createRef<FormFieldHandle>();
  const props: Omit<ComponentProps<typeof TempFormInput>, 'value'> = {
    inputType: 'amount',
    label: 'Name',
    onChange: () => {},
    shouldValidate: true,
    isRequired: true,
    validations: [{ error: 'More than nothing, please', isValid: (text) => Number(text) > 0 }],
  };
  const { rerender } = render(<TempFormInput {...(props as ComponentProps<typeof TempFormInput>)} ref={ref} value={0 as never} />);
  act(() => expect(ref.current!.validate()).toBe(false));
  expect(screen.getByText('More than nothing, please')).toBeTruthy();
  rerender(<TempFormInput {...(props as ComponentProps<typeof TempFormInput>)} ref={ref} value={5 as never} />);
  expect(ref.current!.checkIsValid()).toBe(true);
});
