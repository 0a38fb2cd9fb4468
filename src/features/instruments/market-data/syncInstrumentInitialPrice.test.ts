import { getQuote } from '@/core/socket/quotes';
import { Time } from '@/core/util/time';
import { syncInstrumentInitialPrice } from './syncInstrumentInitialPrice';

test('only what was listed today has its first price from the listing', async () => {
  const listed = (ticker: string, hoursAgo: number, initialPrice: number | undefined = 10) => ({
    ticker,
    initialPrice,
    ipoTime: new Date(Date.now() - hoursAgo * Time.HOUR).toISOString(),
  });
  const list = [listed('NEW', 6), listed('OLD', 8), { ...listed('UNPRICED', 6), initialPrice: undefined }, { ticker: 'PLAIN' }];
  await syncInstrumentInitialPrice({ instruments: Object.fromEntries(list.map((each) => [each.ticker, each])) });
  expect(list.map(({ ticker }) => getQuote(ticker)?.buy)).toEqual([10, undefined, undefined, undefined]);
  expect(getQuote('NEW')).toMatchObject({ buy: 10, sell: 10, session: 'regular' });
});
