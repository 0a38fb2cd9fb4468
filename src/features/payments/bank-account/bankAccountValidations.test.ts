import { BankAccountValidations, resolveBankAccountInputType } from './bankAccountValidations';

test.each([
  ['IBAN', 'gb29 nwbk-6016 1331 9268 19', true],
  ['IBAN', '\u202AGB29 NWBK 6016 1331 9268 19\u202C', true],
  ['IBAN', 'GB29NWBK60161331926818', false],
  ['BBAN', 'ab12', false],
  ['BBANSORT', '1234-5678', true],
  ['BBANSORT', '1234567', false],
  ['BBANBSB', '123 456', true],
  ['SWIFT', 'DEUTDEFF', true],
  ['SWIFT', 'DEUTDEFF500', true],
  ['SWIFT', 'DEUTDEFF5', false],
  ['SWIFT', 'DEU1DEFF', false],
  ['SORT', '20-15-75', true],
  ['BSB', '123-456', true],
  ['BSB', '123456', false],
  ['BSB', '123 456', false],
] as const)('as %s, %s is valid: %p', (rule, text, expected) => expect(BankAccountValidations[rule](text)).toBe(expected));

test.each([
  [{ accountNumber: 'IBAN' }, 'D', undefined],
  [{ accountNumber: 'IBAN' }, '\u202Ade89', undefined],
  [{ accountNumber: 'IBAN' }, 'tr33', 'SWIFT'],
  [{ accountNumber: 'BBAN', code: 'SORT' }, 'tr33', 'SORT'],
  [{ accountNumber: 'BBAN' }, 'tr33', undefined],
] as const)('%j with %s needs the code %p', (type, text, expected) => {
  expect(resolveBankAccountInputType(type, text, ['DE']).code).toBe(expected);
});
