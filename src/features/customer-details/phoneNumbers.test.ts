/*
 * Checks how typed phone numbers are normalised, which ones are refused, and how they are grouped
 * for reading.
 */
import { formatPhoneNumber, readPhoneNumber } from './phoneNumbers';

test.each([
  ['+4407911123456', '+447911123456'],
  ['+447911123456', '+447911123456'],
  ['+4901701234567', '+491701234567'],
  // Italians dial it from abroad, too.
  ['+390612345678', '+390612345678'],
  ['+4479', undefined],
  ['+', undefined],
])('%s is called as %s', (typed, expected) => expect(readPhoneNumber(typed)).toBe(expected));

// "0161" has no country code, so it can't be parsed and comes back unchanged.
test('a number is written in its groups, and as it came where it has none', () =>
  expect(['+447911123456', '0161'].map(formatPhoneNumber)).toEqual(['+44 7911 123456', '0161']));
