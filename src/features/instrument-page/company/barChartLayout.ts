import { BigPhoneWidthThreshold, SmallPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import type { CompanyDetailsBarChart } from '../companyDetails';

const MARGIN = { top: 10, right: 70, bottom: 25, left: 25 };
/** Of a container beside the drawing. */
export const BarChartHorizontalPadding = 20;
/** Between the zero line and the nearest other tick. */
const LEAST_TICK_DISTANCE = 13;
/** Of a label below a group, with its part of the gap to the next. */
const LETTER_WIDTH = 6.5;

type Limits = [lower: number | undefined, upper: number | undefined];

/** What is more than ten times as large as the others are on average is only drawn up to there, or it would flatten them. */
export function getChartValueLimits({ data, dataValueFormat }: CompanyDetailsBarChart): Limits {
  const values = data.flatMap(({ bars }) => bars.filter((value): value is number => !!value));
  if (values.length < 2) return [undefined, undefined];
  const sum = values.reduce((total, value) => total + Math.abs(value), 0);
  const scale = dataValueFormat.type === 'percent' ? 100 : 1;
  const getLimit = (most: number) => {
    const limit = ((sum - most) / (values.length - 1)) * 10;
    if (limit >= most) return undefined;
    return limit <= 1 / scale ? limit : Math.floor(limit * scale) / scale;
  };
  const highest = values.reduce((most, value) => Math.max(most, value));
  const lowest = values.reduce((least, value) => Math.min(least, value));
  const lower = lowest < 0 ? getLimit(-lowest) : undefined;
  return [lower && -lower, highest > 0 ? getLimit(highest) : undefined];
}

/** The share of each step that stays free between the groups. */
export function getInnerSpace(seriesCount: number, width: number): number {
  const byCount = { 1: 0.6, 2: 0.5, 3: 0.4 }[seriesCount];
  if (byCount === undefined) return 0.5;
  const size = [SmallPhoneWidthThreshold, BigPhoneWidthThreshold].filter((threshold) => width > threshold - 2 * BarChartHorizontalPadding);
  return byCount + size.length / 10;
}

export type Bar = {
  series: number;
  x: number;
  width: number;
  /** Where it ends, seen from the zero line. */
  end: number;
  isNegative: boolean;
  /** It goes on beyond the limit. */
  shouldFade: boolean;
};

function getTicks(min: number, max: number, getY: (value: number) => number): number[] {
  const quarters = [1, 0.75, 0.5, 0.25, 0];
  if (min === 0 && max === 0) return [0];
  if (min >= 0) return quarters.map((share) => max * share);
  if (max <= 0) return quarters.toReversed().map((share) => min * share + 0);
  const nearest = max < -min ? max : min;
  return Math.abs(getY(nearest) - getY(0)) >= LEAST_TICK_DISTANCE ? [max, 0, min] : [max, min];
}

/** Where all that the chart shows stands; nothing when there is nothing to show. */
export function layOutBarChart(chart: CompanyDetailsBarChart, width: number, height: number) {
  const { data } = chart;
  const count = Math.max(0, ...data.map(({ bars }) => bars.length));
  const plotWidth = width - MARGIN.left - MARGIN.right;
  if (count === 0 || plotWidth <= 0) return undefined;
  const [lower, upper] = data.length > 1 ? getChartValueLimits(chart) : [undefined, undefined];

  const points = data.flatMap(({ bars }, group) =>
    Array.from({ length: count }, (_, series) => {
      const value = bars[series] ?? 0;
      const isBelow = lower !== undefined && value < lower;
      return { group, series, value: isBelow ? lower : value, shouldFade: isBelow || (upper !== undefined && value > upper) };
    }),
  );
  const min = lower ?? points.reduce((least, { value }) => Math.min(least, value), Infinity);
  const max = upper ?? points.reduce((most, { value }) => Math.max(most, value), -Infinity);
  const [low, high] = [Math.min(0, min), Math.max(0, max)];
  const bottom = height - MARGIN.bottom;
  const getY = (value: number) => (high === low ? bottom : bottom - ((value - low) / (high - low)) * (bottom - MARGIN.top));

  const space = getInnerSpace(count, width);
  const step = plotWidth / Math.max(1, data.length - space);
  const band = step * (1 - space);
  const getX = (group: number) => MARGIN.left + (plotWidth - step * (data.length - space)) / 2 + group * step;
  const barWidth = band / count;
  // On a narrow phone the names of quarters would run into one another: the newest keeps its own.
  const longestLabel = LETTER_WIDTH * Math.max(...data.map(({ label }) => label.length));
  const labelEvery = Math.ceil(longestLabel / step) || 1;
  return {
    zeroY: getY(0),
    ticks: getTicks(min, max, getY).map((value) => ({ value, y: getY(value) })),
    groups: data
      .map(({ label }, group) => ({ label, x: getX(group) + band / 2 }))
      .filter((_, group) => (data.length - 1 - group) % labelEvery === 0),
    bars: points
      .filter(({ value }) => value !== 0)
      .map(({ group, series, value, shouldFade }): Bar => ({
        series,
        x: getX(group) + series * barWidth,
        width: barWidth,
        // A renderer may lose its way far outside of the picture.
        end: Math.max(-height, getY(value)),
        isNegative: value < 0,
        shouldFade,
      })),
  };
}
