/*
 * Renders the field and the slider under an owner that keeps the amount, and checks what is
 * reported, from which source and in what order. The slider is moved by key presses, which take
 * the same way through step indexes as a drag does. New steps and amounts can also be set from
 * outside, as an owner would.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { SliderWithInput, type SliderWithInputProps } from './SliderWithInput';

const toSteps = (...values: number[]) => values.map((value) => ({ value }));

/** Owns the amount. The arrow keys choose steps. */
function open(given: Partial<SliderWithInputProps> = {}) {
  // Each call of `onChange` in order, those with an empty amount included.
  const reports: [value: number | undefined, source: string][] = [];
  let change!: (next: { value?: number; steps?: SliderWithInputProps['steps'] }) => void;
  function Owner() {
    // This state is spread after `given`, so the current amount and steps win over the initial
    // ones.
    const [state, setState] = useState({ value: given.value ?? undefined, steps: given.steps ?? toSteps(0, 10, 20, 40) });
    change = (next) => setState((before) => ({ ...before, ...next }));
    return (
      <SliderWithInput
        layout="vertical"
        {...given}
        {...state}
        amountInputProps={{ 'aria-label': 'Amount', minimumFractionDigits: 0, maximumFractionDigits: 2, ...given.amountInputProps }}
        onChange={(value, source) => {
          reports.push([value, source]);
          // An empty field is on its way to another amount.
          if (value !== undefined) change({ value });
        }}
      />
    );
  }
  render(<Owner />);
  return {
    reports,
    press: (key: string) => fireEvent.keyDown(screen.getByRole('slider'), { key }),
    type: (value: string) => fireEvent.change(screen.getByLabelText('Amount', { selector: 'input' }), { target: { value } }),
    // Changes the owner's state without going through `onChange`, so only what the component
    // itself answers is recorded.
    set: (next: Parameters<typeof change>[0]) => act(() => change(next)),
  };
}
/**
 * The index of the nearest step and not the amount: with steps 0, 10, 20, 40 the amount 40 is at
 * "3".
 */
const getPosition = () => screen.getByRole('slider').getAttribute('aria-valuenow');

test('the amount follows the slider, and the slider the amount', () => {
  const { reports, press, type } = open({ value: 10 });
  press('ArrowRight');
  expect([reports, getPosition()]).toEqual([[[20, 'slider']], '2']);
  type('40');
  expect([reports[1], getPosition()]).toEqual([[40, 'input'], '3']);
  // Already at the last step: index 4 is brought back to 3, whose amount is the present one, so
  // nothing is reported.
  press('ArrowRight');
  expect(reports).toHaveLength(2);
  press('Home');
  press('End');
  expect(reports.slice(2)).toEqual([
    [0, 'slider'],
    [40, 'slider'],
  ]);
});

test('from between two steps the slider goes to the next one', () => {
  const { reports, press, type } = open({ value: 10 });
  // 35 lies between the indexes 2 and 3. To the right it is rounded down and goes 2 + 1 = 3, which
  // is 40; to the left it is rounded up and goes 3 - 1 = 2, which is 20.
  for (const key of ['ArrowRight', 'ArrowLeft']) {
    type('35');
    press(key);
  }
  expect(reports.filter(([, source]) => source === 'slider')).toEqual([
    [40, 'slider'],
    [20, 'slider'],
  ]);
});

test.each<[string, Partial<SliderWithInputProps>, number[], unknown[]]>([
  ['moves with its step', {}, [0, 10, 25, 45], [[45, 'slider']]],
  ['stays while its step is the same', {}, [0, 1, 2, 40], []],
  ['goes to the nearest step', { valueUpdateModeOnStepsChanged: 'snap-to-closest-value' }, [0, 25, 38, 100], [[38, 'slider']]],
  ['stays if that is asked for', { valueUpdateModeOnStepsChanged: 'none' }, [0, 10, 25, 45], []],
])('with new steps, an amount that was chosen %s', (_name, props, steps, expected) => {
  const { reports, press, set } = open({ value: 20, ...props });
  // Chooses index 3, the amount 40. Clearing the reports leaves only what the new steps bring
  // about.
  press('ArrowRight');
  reports.length = 0;
  set({ steps: toSteps(...steps) });
  expect(reports).toEqual(expected);
});

test('new steps leave an amount alone that was typed or set', () => {
  const { reports, type, set } = open({ value: 20 });
  // Typing drops the chosen step, so neither list of new steps has anything to carry along.
  type('30');
  set({ steps: toSteps(0, 5, 6, 7) });
  set({ value: 6 });
  set({ steps: toSteps(0, 5, 8, 9) });
  expect(reports).toEqual([[30, 'input']]);
});

test('a chosen step is written with its own decimals, and an empty field becomes the first', () => {
  const steps = [{ value: 1 }, { value: 12.5, precision: 2 }];
  const { reports, press, type } = open({ value: 1, steps, valueWhenEmptyOnBlur: 'min' });
  const field = screen.getByLabelText<HTMLInputElement>('Amount', { selector: 'input' });
  press('ArrowRight');
  expect(field.value).toBe('12.50');
  fireEvent.focus(field);
  // The owner still holds 12.5 here; leaving the empty field reports the first step, 1.
  type('');
  fireEvent.blur(field);
  expect([reports.at(-1), field.value]).toEqual([[1, 'input'], '1']);
  fireEvent.focus(field);
  type('');
  // The step is chosen while the field is empty, so the blur after it must not put the first step
  // in its place.
  press('ArrowRight');
  // A phone's field loses the focus a moment later.
  fireEvent.blur(field);
  expect([reports.at(-1), field.value]).toEqual([[12.5, 'slider'], '12.50']);
});

test('the slider and the field are read with their currency', () => {
  const { press } = open({ value: 1, steps: [{ value: 1 }, { value: 1250.5 }], amountInputProps: { currency: 'GBP' } });
  press('ArrowRight');
  expect(screen.getByRole('slider').getAttribute('aria-valuetext')).toBe('£1,250.50');
  expect(screen.getByRole('textbox', { name: 'Amount', description: '£' })).toBeTruthy();
});

test('without a choice there is nothing to move', () => {
  // A single step makes the last index 0, which disables the slider, and a disabled one gets no
  // key handler.
  const { reports, press } = open({ steps: toSteps(5), value: 5 });
  press('ArrowRight');
  expect([reports, screen.getByRole('slider').getAttribute('aria-disabled')]).toEqual([[], 'true']);
});
