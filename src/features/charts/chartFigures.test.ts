/*
 * Checks the figures and times that the charts show: visible ranges, clock shifts, price labels,
 * results and rates, the merging and ageing of snapshots, and position labels. Most cases call
 * plain functions with small made-up inputs and compare exact values. Candle times are in seconds,
 * while performance snapshots carry ISO dates. The two tests about clock changes expect figures
 * that hold only while the device's time zone is New York's.
 */
import Color from 'color';
import { translate } from '@/core/l10n/translate';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { type ThemeName, ThemesByName } from '@/core/ui/palettes';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import type { Candle } from '@/features/instruments/candles';
import { createChartTimestampConverter, getDailySessionStart, getVisibleRangeForInterval } from './chartTime';
import { getInstrumentChartPositions } from './instrument-chart/instrumentChartPositions';
import { getPerformanceChartPriceFormatType } from './performance-chart/usePerformanceChartPriceFormatType';
import { getPerformanceChartRateOfReturn, getPerformanceChartResult } from './performanceChartFigures';
import { mergePerformanceChartSnapshots } from './performanceChartSnapshots';
import { convertIsoDateToPerformanceChartTime, isPerformanceChartSnapshotsOutdated } from './performanceChartTime';

const seconds = (date: string) => Date.parse(date) / Time.SECOND;
const candle = (date: string): Candle => ({ timestamp: seconds(date), close: 1 });

// Going back from 14:40, the gap before 14:30 is 17 h 40 min, longer than the shortest night of 3
// hours, so the session starts at 14:30. The week ignores that start: seven days before 14:40 on 6
// March is 14:40 on 28 February, and one more candle of the week's default period gives 13:40.
test('a day begins with its session, other spans before their newest candle', () => {
  const candles = ['2024-03-05T20:50Z', '2024-03-06T14:30Z', '2024-03-06T14:40Z'].map(candle);
  const start = getDailySessionStart(candles);
  expect(start).toBe(candles[1]!.timestamp);
  expect(getVisibleRangeForInterval('day', candles, start)).toEqual({ from: start, to: candles[2]!.timestamp });
  expect(getVisibleRangeForInterval('week', candles, start)?.from).toBe(seconds('2024-02-28T13:40Z'));
  // Without an interval there is no range to impose, even though candles and a session start are
  // at hand.
  expect(getVisibleRangeForInterval(undefined, candles, start)).toBeNull();
});

test('short periods show the clock of the device, with one offset for all candles; days keep their date', () => {
  // The clocks of New York went forward on 10 March.
  const newest = seconds('2024-03-11T14:00Z');
  // On 8 March New York was still five hours behind UTC. The expected shift is four, because the
  // offset is taken from the newest candle and not from the one being converted.
  const before = seconds('2024-03-08T14:00Z');
  expect(createChartTimestampConverter('TEN_MINUTES', newest)(before) - before).toBe(-4 * 3600);
  expect(createChartTimestampConverter('ONE_DAY', newest)(before)).toBe(before);
});

// "volume" shortens thousands and millions, "custom" writes the number out. Between 1090 and 1050
// shortening would make neighbouring labels the same, so size alone doesn't decide: the spread
// counts too.
test.each([
  ['under a thousand', 990, 10, 'custom'],
  ['short labels would be alike', 1090, 1050, 'custom'],
  ['short labels differ', 2000, 1000, 'volume'],
  ['across a million', 1_200_000, 950_000, 'volume'],
])('the price scale when %s', (_, greatest, smallest, type) => {
  expect(getPerformanceChartPriceFormatType(greatest, smallest, 2)).toBe(type);
});

test('a result counts from the start of the interval, and never stands beside a rate of nothing', () => {
  // The selected 2.999 is used, not the latest 5. Less the starting 3 it leaves -0.001, which must
  // round to 0; toBe tells -0 from 0, so a rounding that keeps the sign fails here.
  expect(getPerformanceChartResult({ result: 5 }, { result: 2.999 }, 3)).toBe(0);
  // Passing null stands for a selected point that has no rate; leaving it out means that no point
  // is selected.
  const rate = (mwrr: number | null, result: number, selected?: null) =>
    getPerformanceChartRateOfReturn({ mwrr }, selected === null ? { mwrr: null } : undefined, result);
  // A rate of 0 beside a result of 0.07 becomes 0.001 with the result's sign, while 0.04 is small
  // enough to leave it at 0. A selected point without a rate gives undefined and doesn't fall back
  // to the latest 0.2.
  expect([rate(0, 0.07), rate(0, -0.07), rate(0, 0.04), rate(0.2, 1), rate(0.2, 1, null)]).toEqual([0.001, -0.001, 0, 0.2, undefined]);
});

test('the hour that comes twice in autumn is drawn once', () => {
  // On New York's clock these are 01:30, then 01:00 after the clocks go back, then 02:00. The
  // second would step back in time, so it is dropped and the first stays.
  const points = ['2024-11-03T05:30:00Z', '2024-11-03T06:00:00Z', '2024-11-03T07:00:00Z'].map((date) => ({
    value: 1,
    rawData: date,
    time: convertIsoDateToPerformanceChartTime(date, 'any'),
  }));
  expect(mergePerformanceChartSnapshots(points).map(({ rawData }) => rawData)).toEqual([points[0]!.rawData, points[2]!.rawData]);
});

test('snapshots are old once the next one must be there', () => {
  // Ages are counted from ServerTime.now(), so the cases hold whatever the real time is.
  const ago = (time: number) => ({ time: new Date(ServerTime.now() - time).toISOString() });
  expect(isPerformanceChartSnapshotsOutdated([], 'LAST_DAY')).toBe(false);
  expect(isPerformanceChartSnapshotsOutdated([ago(14 * Time.MINUTE)], 'LAST_DAY')).toBe(false);
  expect(isPerformanceChartSnapshotsOutdated([ago(16 * Time.MINUTE)], 'LAST_DAY')).toBe(true);
  // The two snapshots lie 50 minutes apart, so one that is 40 minutes old isn't late yet, though a
  // lone snapshot is already old after 16.
  expect(isPerformanceChartSnapshotsOutdated([ago(90 * Time.MINUTE), ago(40 * Time.MINUTE)], 'LAST_DAY')).toBe(false);
});

test.each<ThemeName>(['light', 'dark', 'navy'])(
  'a CFD’s label on the chart can be read in the %s theme, and says once that it was sold',
  (theme) => {
    const { colors } = ThemesByName[theme];
    // A loss, a zero and a gain, so that the colours chosen for each are measured. The quantity is
    // negative, yet the text must read "SELL 40" without a minus.
    const positions = [-12, 0, 12].map((ppl) => ({ positionId: String(ppl), averagePrice: 75, quantity: -40, ppl }) as OpenPosition);
    const lines = getInstrumentChartPositions(positions, 0, 'CFD', 'GBP', colors, translate, 'en', undefined);
    expect(lines.map(({ options }) => options.text.trim())).toEqual(['SELL 40  →  -£12.00', 'SELL 40  →  £0.00', 'SELL 40  →  £12.00']);
    // 4.5 is the contrast that WCAG level AA asks for text of normal size.
    for (const { options } of lines) expect(Color(options.color).contrast(Color(options.textColor))).toBeGreaterThan(4.5);
  },
);
