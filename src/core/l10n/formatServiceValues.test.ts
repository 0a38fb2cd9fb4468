import { formatServiceValue, formatServiceValues } from './formatServiceValues';
import { setCurrentLanguageCode } from './localisationStore';
import { translate } from './translate';

test.each([
  [{ amount: 1234.5, currency: 'GBP' }, '£1,234.50', '1.234,50 £'],
  [{ amount: -0.004, currency: 'GBP', sign: 'exceptZero' }, '£0.00', '0,00 £'],
  [{ amount: 66.66, currency: 'GBP', sign: 'always' }, '+£66.66', '+66,66 £'],
  [{ price: 0.415, currency: 'USD' }, '$0.415', '0,415 $'],
  [{ quantity: 1062.5 }, '1,062.5', '1.062,5'],
  [{ percentage: 0.0435 }, '4.35%', '4,35 %'],
  [{ date: '2026-12-01' }, '1 Dec 2026', '1. Dez. 2026'],
  [{ date: '2026-12-21', format: '1 Jan' }, '21 Dec', '21. Dez.'],
  [{ date: '2026-12-21', format: 'constructor' }, '21 Dec 2026', '21. Dez. 2026'],
  [1234.5, '1,234.5', '1.234,5'],
  ['Card •• 4242', 'Card •• 4242', 'Card •• 4242'],
  [null, '', ''],
  [{ date: 'soon' }, '', ''],
  [{ anything: 'else' }, '', ''],
])('%j reads %s, in German %s', (value, english, german) => {
  const read = (language: string) => {
    setCurrentLanguageCode(language);
    return formatServiceValue(value).replaceAll('\u00A0', ' ');
  };
  expect([read('en'), read('de')]).toEqual([english, german]);
});

test('foreign names stay plain text in the text that they fill', () => {
  setCurrentLanguageCode('en');
  expect(translate('history.instrument.title', formatServiceValues({ instrument: '<b>A</b>' }))).not.toContain('<b>');
});
