import { readNumber, readPrice } from './readNumber';

test.each([
  ['187.12', 187.12, 187.12],
  [' 5. ', 5, 5],
  ['.5', 0.5, 0.5],
  ['1.5e3', 1500, 1500],
  ['-12', -12, undefined],
  ['0.00', 0, undefined],
  ['1,234.50', undefined, undefined],
  ['12abc', undefined, undefined],
  ['1.2.3', undefined, undefined],
  ['0x10', undefined, undefined],
  ['1e999', undefined, undefined],
  ['Infinity', undefined, undefined],
  ['', undefined, undefined],
])('%j is the number %p and the price %p', (text, number, price) => {
  expect([readNumber(text), readPrice(text)]).toEqual([number, price]);
});
