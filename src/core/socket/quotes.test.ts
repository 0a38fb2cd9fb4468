import { act, renderHook } from '@testing-library/react';
import { emitMockWebSocketEvent, resetWebSocketCache, socketLayerEvents } from './connection';
import {
  getPriceFromQuote,
  getQuote,
  parseQuote,
  setExtendedPricesSetting,
  subscribeForQuotes,
  syncQuoteExternal,
  useInstrumentPrice,
} from './quotes';

test.each([
  ['QR|T|187.12|187.15|1700000000000', { ticker: 'T', buy: 187.12, sell: 187.15, timestamp: 1700000000000, session: 'regular' }],
  ['LA|T|187.2|1700000000000', { ticker: 'T', buy: 187.2, sell: 187.2, timestamp: 1700000000000, session: 'after' }],
  ['QP|T|1|2|3|more', { ticker: 'T', buy: 1, sell: 2, timestamp: 3, session: 'pre' }],
  ['QX|T|1|2', { ticker: 'T', buy: 1, sell: 2, timestamp: 0, session: 'UNKNOWN' }],
  ['L|T|12.5|3', { ticker: 'T', buy: 12.5, sell: 12.5, timestamp: 3, session: 'UNKNOWN' }],
])('reads %s', (text, quote) => {
  expect(parseQuote(text)).toEqual(quote);
});

test.each([
  ['ZR|T|1|2|3', 'Missing field in the parsed quote: ZR,T,1,2,3'],
  ['LR|T|1', 'Missing field in the parsed quote: LR,T,1'],
  ['', 'Missing field in the parsed quote: '],
  ['QR|T||2|3', 'Could not parse quote: QR|T||2|3. [] is not a number.'],
  ['QR|T|1|x|y', 'Could not parse quote: QR|T|1|x|y. [x] is not a number.'],
  ['QR|T|1,234.50|2|3', 'Could not parse quote: QR|T|1,234.50|2|3. [1,234.50] is not a number.'],
  ['LR|T|12abc|3', 'Could not parse quote: LR|T|12abc|3. [12abc] is not a number.'],
  ['QR|T|1|0|3', 'Could not parse quote: QR|T|1|0|3. [0] is not a price.'],
  ['QR|T|-1|2|3', 'Could not parse quote: QR|T|-1|2|3. [-1] is not a price.'],
  ['QR|T|Infinity|2|3', 'Could not parse quote: QR|T|Infinity|2|3. [Infinity] is not a number.'],
])('refuses "%s"', (text, message) => {
  expect(() => parseQuote(text)).toThrow(new Error(message));
});

test('of two quotes the newer one counts, however late the other comes', () => {
  const heard: number[] = [];
  const stopListening = subscribeForQuotes('N', ({ buy }) => heard.push(buy), true);
  const tell = (...quotes: [price: number, timestamp: string][]) => {
    for (const [price, timestamp] of quotes) emitMockWebSocketEvent('eqs', `QR|N|${price}|${price}${timestamp}`);
  };
  tell([1, '|10'], [2, '|9'], [3, '|10'], [4, '']);
  expect([getQuote('N')?.buy, heard]).toEqual([4, [1, 3, 4]]);
  tell([5, '|20'], [6, '|19']);
  expect(getQuote('N')?.buy).toBe(5);
  // Or a single time that is wrong would stop a price for good.
  socketLayerEvents.emit('connected');
  tell([7, '|19']);
  expect(getQuote('N')?.buy).toBe(7);
  stopListening();
});

test('quotes are drawn once a frame, however many come', () => {
  const frames: FrameRequestCallback[] = [];
  const request = jest.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((draw) => frames.push(draw));
  const draws: unknown[] = [];
  renderHook(() => draws.push([useInstrumentPrice('F'), useInstrumentPrice('G')]));
  for (let price = 1; price <= 100; price++) {
    for (const ticker of ['F', 'G']) act(() => emitMockWebSocketEvent('eqs', `QR|${ticker}|${price}|${price}|${price}`));
  }
  act(() => frames.splice(0).forEach((draw) => draw(0)));
  expect(draws).toEqual([
    [undefined, undefined],
    [100, 100],
  ]);
  // Another account's prices go at once.
  act(resetWebSocketCache);
  expect(draws.at(-1)).toEqual([undefined, undefined]);
  request.mockRestore();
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
  syncQuoteExternal({ ...quote, ticker: 'U' });
  isExtended = false;
  expect(getPriceFromQuote(getQuote('U'))).toBe(1);

  resetWebSocketCache();
  expect(getQuote('T')).toBeNull();
  expect(getPriceFromQuote(getQuote('T'))).toBeUndefined();
});
