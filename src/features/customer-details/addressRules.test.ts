/*
 * Checks the address rules and the marking of search hits with plain values, without any
 * rendering. Most address cases run the whole path: partial fields are filled up, the rules are
 * made for a dealer and a country, and completeness is judged from both.
 */
import type { Dealer } from '@/core/schemas/accountKinds';
import { type AddressFields, getAddressRules, getIsAddressComplete, isGermanBuildingNumber, toAddressFields } from './addressRules';
import { highlighSearchHitText } from './addressTexts';

/**
 * Complete where neither building nor state is required; the cases below override single fields of
 * it.
 */
const flat = { street: 'Long Lane', city: 'Leeds', zipCode: 'LS1' };

// Each row holds a name, the dealer, the country, the fields and whether they are complete. The
// postcode of one blank counts as missing, because fields are trimmed before they are judged.
test.each<[string, Dealer, string, Partial<AddressFields>, boolean]>([
  ['a plain address', 'KORAUK', 'GB', flat, true],
  ['no postcode', 'KORAUK', 'GB', { ...flat, zipCode: ' ' }, false],
  ['no postcode where there are none', 'ZELVAU', 'AE', { ...flat, zipCode: '' }, true],
  ['no building for the German dealer', 'ZELVDE', 'AT', flat, false],
  ['any building outside Germany', 'ZELVDE', 'AT', { ...flat, building: 'Haus Sonne' }, true],
  ['a German address without its state', 'ZELVDE', 'DE', { ...flat, building: '12a' }, false],
  ['a German address', 'ZELVDE', 'DE', { ...flat, building: '12a', state: 'Hessen' }, true],
  ['a German building that is no number', 'ZELVCY', 'DE', { ...flat, building: 'Haus Sonne' }, false],
  ['an Australian address without its state', 'ZELVAU', 'AU', flat, false],
  ['a town with digits', 'KORAUK', 'GB', { ...flat, city: 'Leeds 1' }, false],
  ['a picture in the street', 'KORAUK', 'GB', { ...flat, street: 'Long 🏠' }, false],
])('%s (%s, %s) is complete', (_, dealer, countryCode, fields, expected) =>
  expect(getIsAddressComplete(toAddressFields(fields), getAddressRules(dealer, countryCode))).toBe(expected),
);

test('a form without a state asks for none', () =>
  expect(getIsAddressComplete(toAddressFields(flat), getAddressRules('ZELVAU', 'AU', { withoutStateField: true }))).toBe(true));

// Leading zeros don't count towards the five digits: "007" passes, but "00123456" leaves six
// digits and fails. The last sample has 21 characters, one over the limit.
test('German house numbers', () => {
  const isValid = ['12', '12a', '1-3', '12 - 14', '007', '123456', '00123456', 'a12', '', `1 ${'x'.repeat(19)}`].map(
    isGermanBuildingNumber,
  );
  expect(isValid).toEqual([true, true, true, true, true, false, false, false, false, false]);
});

// Ranges end before their second number, so "0-3" marks "Lon". In the last row each "<" of the
// text is followed by a word joiner, inside the mark as well as outside it.
test.each([
  ['London Road', '0-3', '<ac>Lon</ac>don Road'],
  ['London Road', '0-3,7-9', '<ac>Lon</ac>don <ac>Ro</ac>ad'],
  ['London Road', undefined, 'London Road'],
  ['', '0-3', ''],
  ['<b>x</b>', '0-1', '<ac><\u2060</ac>b>x<\u2060/b>'],
])('marks in "%s" the signs %s', (text, highlight, expected) => expect(highlighSearchHitText(text, highlight)).toBe(expected));
