import { getCurrencySymbol, getPercentSymbol } from './amountSymbols';

test.each([
  [getCurrencySymbol('en', 'GBP'), '£', '£', 'prefix'],
  [getCurrencySymbol('de', 'EUR'), '€', '\u00A0€', 'suffix'],
  [getCurrencySymbol('nl', 'EUR'), '€', '€\u00A0', 'prefix'],
  [getPercentSymbol('en'), '%', '%', 'suffix'],
  [getPercentSymbol('tr'), '%', '%', 'prefix'],
])('symbol %#', (symbol, sign, signWithSpace, position) => expect(symbol).toEqual({ sign, signWithSpace, position }));
