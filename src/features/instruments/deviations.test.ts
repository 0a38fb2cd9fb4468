import { calculateDeviation } from './calculateDeviation';
import { parseDeviation } from './deviations';

test.each([
  [101, 100, { value: 1, percent: 0.01, direction: 'up', colorName: 'positive' }],
  [98, 100, { percent: -0.02, direction: 'down', colorName: 'negative' }],
  // Any change shows as one.
  [100.000001, 100, { percent: 0.0001, direction: 'up', colorName: 'positive' }],
  [100, 100, { percent: 0, direction: 'neutral', colorName: 'text2' }],
  [5, 0, { value: 5, percent: 0, direction: 'neutral' }],
])('from %s, measured from %s', (price, reference, expected) => {
  expect(calculateDeviation(price, reference, 'text2')).toMatchObject(expected);
  expect(calculateDeviation(price, undefined, 'text2')).toBeUndefined();
});

test('a reference price is read whole or not at all', () => {
  expect(parseDeviation('NOVA|171.5|42')).toEqual({ ticker: 'NOVA', price: 171.5, timestamp: 42 });
  expect(() => parseDeviation('NOVA|none|42')).toThrow('Could not parse deviation: NOVA|none|42. [none] is not a number.');
  expect(() => parseDeviation('NOVA|171.5')).toThrow('[] is not a number.');
});
