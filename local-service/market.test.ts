/*
 * Checks the simulated market through its public methods, on a clock that each test supplies as a
 * function. Candles, quotes and the reference price are compared with each other instead of with
 * fixed numbers, since all are worked out from seed and time. The rest pins opening hours to exact
 * moments, and shows that a moved price reaches both listings and that a seed repeats its course.
 */
import { Time } from '@/core/util/time';
import { ChartPeriodSchema, getHasWrongCandles } from '@/features/instruments/candles';
import { listings } from './listings';
import { createMarket } from './market';

/** New York: seven in the evening, long after the regular hours. */
const evening = Date.parse('2026-03-04T00:00:00Z');

test('quotes, candles of every length and the change of the day tell one story', () => {
  const market = createMarket(1, () => evening);
  for (const ticker of ['ALDR_EQ', 'ALDR.US_EQ', 'BRKL.US_EQ', 'LNTN_EQ', 'NOVA', 'EURUSD']) {
    for (const period of ChartPeriodSchema.options) {
      const candles = market.getCandles(ticker, { period, size: 60 });
      expect(getHasWrongCandles(candles)).toBe(false);
      expect(candles.at(-1)?.close).toBe(market.getPrice(ticker, { isExtended: false })?.bid);
      // `to` is exclusive, so asking up to candle 20 must give candles 0 to 19 again, with no
      // overlap or gap between pages.
      const older = market.getCandles(ticker, { period, size: 20, to: candles[20]!.timestamp });
      expect(older).toEqual(candles.slice(0, 20));
    }
    const [before, today] = market.getCandles(ticker, { period: 'ONE_HOUR', isExtended: true }).slice(-2);
    expect(today!.timestamp).toBeGreaterThan(before!.timestamp);
  }
  const [yesterday] = market.getCandles('BRKL.US_EQ', { period: 'ONE_DAY', size: 2 });
  expect(market.getReferencePrice('BRKL.US_EQ')?.price).toBe(yesterday!.close);
});

test('the candle of a day holds all that was traded on it', () => {
  const now = Date.parse('2026-03-04T16:00:00Z');
  const market = createMarket(1, () => now);
  for (const ticker of ['ALDR_EQ', 'BRKL_EQ', 'DUNE_EQ', 'NOVA']) {
    const today = market.getCandles(ticker, { period: 'ONE_DAY', size: 1 })[0]!;
    const prices = market.getCandles(ticker, { period: 'ONE_MINUTE', from: today.timestamp }).flatMap(({ high, low }) => [high!, low!]);
    // Each side takes in the day's own value, so equality fails only if some minute went below the
    // day's low or above its high.
    expect([today.low, today.high]).toEqual([Math.min(today.low!, ...prices), Math.max(today.high!, ...prices)]);
  }
});

// Times are in UTC: schedule 20 reopens at 08:00 on 9 March, but at 07:00 on 30 March.
// `nextWorking` is null while a session runs.
test.each([
  [10, '2026-12-25T03:00:00Z', 'OPEN', null],
  [20, '2026-03-06T16:29:00Z', 'OPEN', null],
  [20, '2026-03-06T16:30:00Z', 'CLOSED', '2026-03-09T08:00:00.000Z'],
  // The clocks went forward on the 29th.
  [20, '2026-03-30T06:59:00Z', 'CLOSED', '2026-03-30T07:00:00.000Z'],
  [30, '2026-03-04T22:00:00Z', 'CLOSED', '2026-03-05T14:30:00.000Z'],
  [31, '2026-03-04T22:00:00Z', 'AFTER_HOURS', null],
  [31, '2026-03-05T03:00:00Z', 'OVERNIGHT', null],
  [31, '2026-03-07T03:00:00Z', 'CLOSED', '2026-03-09T00:00:00.000Z'],
  [70, '2026-03-04T12:00:00Z', 'CLOSED', '2026-03-06T08:00:00.000Z'],
])('schedule %s at %s', (id, time, status, nextWorking) => {
  const now = Date.parse(time);
  expect(createMarket(1, () => now).schedules.getStatus(id, now)).toMatchObject({ status, nextWorking });
});

test('a share and the CFD on it cost the same, also after its price was moved', () => {
  let now = evening;
  const market = createMarket(1, () => now);
  now += Time.HOUR;
  market.movePrice('CDNC_EQ', 150);
  now += Time.HOUR;
  expect(market.getPrice('CDNC')?.bid).toBe(market.getPrice('CDNC_EQ')?.bid);
});

test('prices begin as listed, and go the same way each time', () => {
  const follow = (seed: number) => {
    let now = evening;
    const market = createMarket(seed, () => now);
    const first = market.getPrice('ALDR_EQ');
    now += 3 * Time.HOUR;
    return [first?.bid, market.getPrice('ALDR_EQ')?.bid];
  };
  expect(follow(1)).toEqual(follow(1));
  expect(follow(1)).not.toEqual(follow(2));
  // At the start the course counts as zero for either seed, so only the quote three hours later
  // can differ. The bid lies half a spread below the listed price, hence the tolerance.
  expect(follow(1)[0]).toBeCloseTo(listings.find(({ ticker }) => ticker === 'ALDR_EQ')!.price, 1);
});
