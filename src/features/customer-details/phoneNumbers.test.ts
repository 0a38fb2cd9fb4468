import { readPhoneNumber } from './phoneNumbers';

test.each([
  ['+4407911123456', '+447911123456'],
  ['+447911123456', '+447911123456'],
  ['+4901701234567', '+491701234567'],
  // Italians dial it from abroad, too.
  ['+390612345678', '+390612345678'],
  ['+4479', undefined],
  ['+', undefined],
])('%s is called as %s', (typed, expected) => expect(readPhoneNumber(typed)).toBe(expected));
