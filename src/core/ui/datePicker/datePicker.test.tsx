import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import { type BirthdayInput, checkBirthday, getDateOfBirthInputFromSelectedDate, readTypedDigits } from './birthdayInput';
import { BirthdayInputContent } from './BirthdayInputContent';
import type { DatePickerProps } from './datePickerScreen';
import { DatePickerScreenContent } from './DatePickerScreenContent';
import { getDayMatrix, getLastDayInMonth, getNextMonth, getPreviousMonth } from './months';

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2024, 2, 15, 12) });
  setCurrentLanguageCode('en');
});
afterEach(() => jest.useRealTimers());

test.each([
  ['starts on a Friday', 2, 2024, '2024-02-26', '2024-04-07'],
  ['starts on a Monday', 3, 2024, '2024-04-01', '2024-05-12'],
  ['starts on a Sunday', 8, 2024, '2024-08-26', '2024-10-06'],
  ['has four weeks', 1, 2021, '2021-02-01', '2021-03-14'],
])('a month that %s fills six whole weeks', (_, month, year, first, last) => {
  const days = getDayMatrix(month, year);
  expect([days.length, new Set(days.flat()).size, days[0]![0], days[5]![6]]).toEqual([6, 42, first, last]);
});

test('months follow each other over the end of a year', () => {
  expect([getNextMonth(11, 2024), getPreviousMonth(0, 2025), getNextMonth(4, 2024)]).toEqual([
    [0, 2025],
    [11, 2024],
    [5, 2024],
  ]);
  expect([getLastDayInMonth(1, 2024), getLastDayInMonth(1, 2023), getLastDayInMonth(3, 2024)]).toEqual([29, 28, 30]);
});

describe('the picker', () => {
  const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }));
  const isEnabled = (name: string | RegExp) => screen.getByRole('button', { name }).getAttribute('aria-disabled') !== 'true';
  function open(props: Partial<DatePickerProps>) {
    const calls: string[] = [];
    render(<DatePickerScreenContent {...props} onSelect={(date) => calls.push(date)} close={() => calls.push('closed')} />);
    return calls;
  }

  test('gives the day that was pressed, and closes', () => {
    const calls = open({ initiallySelectedDate: '2023-12-31' });
    expect(screen.getByRole('button', { pressed: true }).getAttribute('aria-label')).toBe('31 December 2023');
    press('Next month');
    press('1 January 2024');
    expect(calls).toEqual(['2024-01-01', 'closed']);
  });

  test('offers nothing outside its bounds', () => {
    const calls = open({ minDate: '2024-03-10', maxDate: '2025-01-05' });
    press('9 March 2024');
    expect(calls).toEqual([]);
    expect([isEnabled('10 March 2024'), isEnabled('Previous month'), isEnabled('Next month')]).toEqual([true, false, true]);
    press(/^March 2024/);
    expect([isEnabled('February 2024'), isEnabled('March 2024'), isEnabled('Previous year')]).toEqual([false, true, false]);
    press('Next year');
    expect([isEnabled('January 2025'), isEnabled('February 2025'), isEnabled('Next year')]).toEqual([true, false, false]);
    press('January 2025');
    press('6 January 2025');
    press('5 January 2025');
    expect(calls).toEqual(['2025-01-05', 'closed']);
  });

  test('a year that is only partly offered shows a month that is', () => {
    open({ initiallySelectedDate: '2024-06-01', maxDate: '2025-01-05' });
    press(/^June 2024/);
    press('Next year');
    act(() => jest.advanceTimersByTime(500));
    press('2025');
    expect(isEnabled('5 January 2025')).toBe(true);
  });

  test('has short names of its own where the platform has none', () => {
    setCurrentLanguageCode('bg');
    open({});
    fireEvent.click(screen.getByTestId('date-picker-title'));
    expect(screen.getByText('ян.')).toBeTruthy();
  });
});

test.each<[string, { ignoresAge?: boolean }, object]>([
  ['04/03/1990', {}, { date: '1990-03-04' }],
  ['4/3/1990', {}, { errorKey: 'DateOfBirth.error.incomplete' }],
  ['31/04/1990', {}, { errorKey: 'DateOfBirth.error.noSuchDay' }],
  ['15/03/2006', {}, { date: '2006-03-15' }],
  ['16/03/2006', {}, { errorKey: 'DateOfBirth.error.tooYoung' }],
  ['16/03/2006', { ignoresAge: true }, { date: '2006-03-16' }],
  ['16/03/2024', { ignoresAge: true }, { errorKey: 'DateOfBirth.error.invalid' }],
  ['01/01/1890', {}, { errorKey: 'DateOfBirth.error.invalid' }],
])('a birthday typed as %s, %j', (text, options, result) => {
  expect(checkBirthday(readTypedDigits(text), options)).toEqual(result);
});

test('a birthday is typed on from where it was, and handed over once it is a date', () => {
  const onComplete = jest.fn();
  function Owner() {
    const [input, setInput] = useState<BirthdayInput>(getDateOfBirthInputFromSelectedDate('1990-05-10').slice(0, 7));
    return <BirthdayInputContent dateInput={input} onInputChange={setInput} onComplete={onComplete} />;
  }
  render(<Owner />);
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  expect(screen.getByRole('alert').textContent).toBe('Enter day, month and year');
  const field = screen.getByLabelText<HTMLInputElement>('Date of birth');
  field.focus();
  field.setSelectionRange(0, 0);
  fireEvent.click(field);
  expect(field.selectionStart).toBe(7);
  fireEvent.change(field, { target: { value: '100519912' } });
  act(() => jest.advanceTimersByTime(500));
  fireEvent.click(screen.getByRole('button', { name: 'Next' }));
  expect(onComplete.mock.calls).toEqual([['1991-05-10']]);
});
