import { resetWebSocketCache } from './connection';
import { getPriceFromQuote, getQuote, parseQuote, setExtendedPricesSetting, syncQuoteExternal } from './quotes';

test.each([
  ['QR|T|187.12|187.15|1700000000000', { ticker: 'T', buy: 187.12, sell: 187.15, timestamp: 1700000000000, session: 'regular' }],
  ['LA|T|187.2|1700000000000', { ticker: 'T', buy: 187.2, sell: 187.2, timestamp: 1700000000000, session: 'after' }],
  ['QP|T|1|2|3|more', { ticker: 'T', buy: 1, sell: 2, timestamp: 3, session: 'pre' }],
  ['QX|T|1|2', { ticker: 'T', buy: 1, sell: 2, timestamp: 0, session: 'UNKNOWN' }],
  ['L|T| 12abc|3', { ticker: 'T', buy: 12, sell: 12, timestamp: 3, session: 'UNKNOWN' }],
])('reads %s', (text, quote) => {
  expect(parseQuote(text)).toEqual(quote);
});

test.each([
  ['ZR|T|1|2|3', 'Missing field in the parsed quote: ZR,T,1,2,3'],
  ['LR|T|1', 'Missing field in the parsed quote: LR,T,1'],
  ['', 'Missing field in the parsed quote: '],
  ['QR|T||2|3', 'Could not parse quote: QR|T||2|3. [] is not a number.'],
  ['QR|T|1|x|y', 'Could not parse quote: QR|T|1|x|y. [x] is not a number.'],
  ['QR|T|Infinity|2|3', 'Could not parse quote: QR|T|Infinity|2|3. [Infinity] is not a number.'],
])('refuses "%s"', (text, message) => {
  expect(() => parseQuote(text)).toThrow(new Error(message));
});

test('a quote from elsewhere goes where its session is shown, unless a later one is there', () => {
  let isExtended = false;
  setExtendedPricesSetting({ get: () => isExtended, subscribe: () => () => {} });
  const quote = { ticker: 'T', buy: 1, sell: 2, timestamp: 10, session: 'regular' } as const;

  syncQuoteExternal(quote);
  syncQuoteExternal({ ...quote, buy: 3, timestamp: 9 });
  syncQuoteExternal({ ...quote, buy: 0, timestamp: 11 });
  syncQuoteExternal({ ...quote, buy: 4, timestamp: 11, session: 'UNKNOWN' });
  expect(getQuote('T')).toEqual(quote);
  syncQuoteExternal({ ...quote, buy: 5, session: 'after' });
  expect(getQuote('T')).toEqual(quote);
  isExtended = true;
  expect(getPriceFromQuote(getQuote('T'))).toBe(5);
  expect(getPriceFromQuote(getQuote('T'), 'sell')).toBe(2);

  resetWebSocketCache();
  expect(getQuote('T')).toBeNull();
  expect(getPriceFromQuote(getQuote('T'))).toBeUndefined();
});
