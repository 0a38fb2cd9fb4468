import { screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { setUpSession, renderInApp } from '@/store/testing';
import { FieldTypeText, InfoBottomRow } from './priceFields';

setUpSession({ email: 'bruno@example.com' });

const values = { price: 123.4, result: -50, distance: 4, percentChange: 2.5 };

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
  expect(screen.queryAllByText(/Price|Result|Change/)).toHaveLength(shown.length);
  expect(screen.queryByTestId('switch-field-type') !== null).toBe(hasSwitch);
});
