/*
 * Renders the price field parts in the app's test environment and checks the text and the
 * callbacks that a customer's input leads to. The first tables cover the labels and the line of
 * other figures by themselves. The later tests drive ProtectiveField through typing, emptying,
 * switching and stepping, and the last one covers accounts in lev that are shown in euro.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { type ComponentProps, useState } from 'react';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { setCustomerFactsSource } from '@/core/util/customerFacts';
import { press, setUpSession, renderInApp } from '@/store/testing';
import { CfdTradeOutcome } from './CfdTradeOutcome';
import { FieldTypeText, InfoBottomRow } from './priceFields';
import { FigureInput, ProtectiveField } from './ProtectiveField';
import { protectPosition } from './protectiveOrders';

setUpSession({ email: 'bruno@example.com' });

/**
 * Independent sample figures that don't add up to one order; each test shows just those that its
 * field calls for.
 */
const values = { price: 123.4, result: -50, distance: 4, percentChange: 2.5 };

// The bound appears only when it is asked for, and a bound without a figure is written as 0.
test.each<[ComponentProps<typeof FieldTypeText>, string]>([
  [{ focusedFieldType: 'price', restriction: { type: 'too-high', values }, shouldShowRestriction: true }, 'Price < 123.4'],
  [{ focusedFieldType: 'price', restriction: { type: 'too-high', values }, shouldShowRestriction: false }, 'Price'],
  [{ focusedFieldType: 'percentChange', restriction: { type: 'too-low', values }, shouldShowRestriction: true }, 'Change > 2.5'],
  [{ focusedFieldType: 'price', restriction: { type: 'too-low', values: {} }, shouldShowRestriction: true }, 'Price > 0'],
])('a field says what it takes: %j', (props, text) => {
  renderInApp(<FieldTypeText {...props} />);
  expect(screen.getByTestId('field-type').textContent).toBe(text);
});

type Info = ComponentProps<typeof InfoBottomRow>;
test.each<[Info['focusedFieldType'], Info['allowedInputFields'], Info['valueByFieldType'], shown: string[], hasSwitch: boolean]>([
  ['price', ['price', 'percentChange'], values, ['Change +2.50%'], true],
  ['price', ['price'], values, [], false],
  ['price', ['price', 'result'], values, ['Result -£50.00'], true],
  ['distance', ['distance'], values, ['Price 123.4', 'Result -£50.00'], false],
  ['price', ['price', 'percentChange'], {}, ['Change –'], true],
])('beneath a field for %s of %j stands what it comes to', (focusedFieldType, allowedInputFields, valueByFieldType, shown, hasSwitch) => {
  renderInApp(<InfoBottomRow {...{ focusedFieldType, allowedInputFields, valueByFieldType }} onSwitchPress={() => {}} />);
  for (const text of shown) expect(screen.getByText(text)).toBeTruthy();
  // Counts the matching texts as well, so an additional figure fails the test even when the
  // expected ones are there.
  expect(screen.queryAllByText(/Price|Result|Change/)).toHaveLength(shown.length);
  expect(screen.queryByTestId('switch-field-type') !== null).toBe(hasSwitch);
});

// Ten were bought, which can be sold at 99 now.
test.each<[kind: 'stop-loss' | 'take-profit', average: number, distance: number, label: string, value: string, typed: number, to: number]>([
  ['stop-loss', 90, 4, 'Loss', '40.00', 50, 5],
  ['stop-loss', 90, -4, 'Profit', '40.00', 50, -5],
  ['take-profit', 110, 4, 'Profit', '40.00', 50, 5],
  ['take-profit', 110, -4, 'Loss', '40.00', 50, -5],
])(
  'a %s of a position that was opened at %d is typed as what it comes to: %d is a %s',
  async (kind, average, distance, label, value, typed, to) => {
    // With ten units and a point value of 1, a result is ten times the distance: 4 makes 40, and a
    // typed 50 makes 5.
    const figures = { direction: 'buy', pricePrecision: 2, quantity: 10, pointValues: { profit: 1, loss: 1 } } as const;
    const onChange = jest.fn();
    renderInApp(<ProtectiveField {...{ kind, distance, onChange }} trade={protectPosition(figures, average, { buy: 99, sell: 100 })} />);
    // Two presses lead from the price past the percentage to the result.
    await press(screen.getByTestId('switch-field-type'));
    await press(screen.getByTestId('switch-field-type'));
    // The label has to match too, which shows that a negative distance turns a loss into a profit
    // and the reverse.
    const field = screen.getByLabelText<HTMLInputElement>(new RegExp(`, ${label}$`), { selector: 'input' });
    expect(field.value).toBe(value);
    fireEvent.focus(field);
    fireEvent.change(field, { target: { value: String(typed) } });
    // No price or direction comes along, because a result was typed.
    expect(onChange).toHaveBeenLastCalledWith({ distance: to });
    // Not what is left before the last digit is deleted.
    fireEvent.change(field, { target: { value: '' } });
    // The mock never changes the distance prop, but the value noted on focus is what counts here:
    // 40 is read again and gives the first distance.
    expect(onChange).toHaveBeenLastCalledWith({ distance });
  },
);

test('a step is seen also in the field that is being typed in, which a phone’s press leaves its focus', () => {
  const figures = { direction: 'buy', pricePrecision: 2, quantity: 10, pointValues: { profit: 1, loss: 1 } } as const;
  const trade = protectPosition(figures, 90, { buy: 99, sell: 100 });
  // Feeds each new distance back in as the ticket would; with a fixed prop the field could never
  // show the step.
  function Field() {
    const [distance, setDistance] = useState(4);
    return <ProtectiveField kind="stop-loss" {...{ trade, distance }} onChange={(next) => setDistance(next.distance)} />;
  }
  renderInApp(<Field />);
  const field = screen.getByLabelText<HTMLInputElement>(/, Price$/, { selector: 'input' });
  // Really moves the focus, where fireEvent.focus would just send the event. The click below is
  // sent without moving it away, so the field is still focused when the step arrives.
  act(() => field.focus());
  fireEvent.change(field, { target: { value: '90' } });
  fireEvent.click(screen.getByTestId('stepper-up'));
  expect(Number(field.value)).toBeGreaterThan(90);
});

test('who sees an account in lev as euro sees so what an order comes to, and types euro', () => {
  const facts = { isLoggedIn: true, customerId: 1, dealer: 'KORA', tradingType: 'CFD', accountId: 10, currencyCode: 'BGN' } as const;
  setCustomerFactsSource({ getFacts: () => facts, subscribe: () => () => {} });
  // Stored by account id, so the key has to match the accountId in the facts above.
  void appLocalStorage.set('isEurDisplayConversionEnabledByAccountId', { 10: true });
  const figures = { direction: 'buy', pricePrecision: 2, quantity: 10, pointValues: { profit: 1, loss: 1 } } as const;
  const onChange = jest.fn();
  renderInApp(
    <>
      <InfoBottomRow focusedFieldType="price" allowedInputFields={['price', 'result']} valueByFieldType={values} onSwitchPress={() => {}} />
      <CfdTradeOutcome trade={protectPosition(figures, 90, { buy: 99, sell: 100 })} distances={{ 'take-profit': 20 }} />
      <FieldTypeText focusedFieldType="result" restriction={{ type: 'too-low', values }} shouldShowRestriction />
      <FigureInput field="result" label="Loss" value={195.583} precision={1} onChange={onChange} />
    </>,
  );
  // At the fixed rate of 1.95583 lev to the euro, -50 lev are -25.56 euro.
  expect(screen.getByText('Result -€25.56')).toBeTruthy();
  expect(screen.getByTestId('target-result').textContent).toMatch(/€/);
  expect(screen.getByTestId('field-type').textContent).toMatch(/€/);
  const field = screen.getByLabelText<HTMLInputElement>('Loss', { selector: 'input' });
  // 195.583 lev are 100 euro. Two decimals are shown although precision is 1, since that applies
  // to prices and distances.
  expect(field.value).toBe('100.00');
  fireEvent.focus(field);
  fireEvent.change(field, { target: { value: '10' } });
  // Typed euro go back as lev: 10 × 1.95583 = 19.5583.
  expect(onChange).toHaveBeenLastCalledWith(19.5583);
});
