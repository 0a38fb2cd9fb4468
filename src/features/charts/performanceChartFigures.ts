/*
 * Derives the result and rate of return for a chart, with their colours and formatters. A missing
 * figure stays undefined through the calculations and ends as a dash, while its colour is that of
 * zero. The result is worked out first, because the rate depends on it.
 */
import { useCallback } from 'react';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import type { SignDisplay } from '@/core/l10n/platformNumberFormatter';
import type { ColorName } from '@/core/ui/palettes';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { round } from '@/core/util/rounding';
import { Dash } from '@/core/util/symbols';

/** `mwrr` is the rate of return as a fraction, weighted by the money that was there. */
export type PerformanceChartFigures = { totalValue: number; netDeposit: number; result: number; mwrr: number | null };
type Maybe<T> = T | null | undefined;
type ResultOnly = Maybe<Pick<PerformanceChartFigures, 'result'>>;

/** Since the start of the interval. A selected point counts instead of the present. */
export function getPerformanceChartResult(current: ResultOnly, selection: ResultOnly, baseline: Maybe<number>): number | undefined {
  const result = selection?.result ?? current?.result;
  // Without a baseline there is no result, rather than one counted from zero. 120.456 against
  // 100.1 gives 20.36.
  return result === undefined || baseline == null ? undefined : round(result - baseline, 2);
}

export const getPerformanceChartResultColor = (result: number | undefined): ColorName =>
  getThemeColorNameForNumber(result ?? 0, 2, 'text1');

const LEAST_RESULT = 0.05;
const LEAST_RATE = 0.001;

export function getPerformanceChartRateOfReturn(
  current: Maybe<Pick<PerformanceChartFigures, 'mwrr'>>,
  selection: Maybe<Pick<PerformanceChartFigures, 'mwrr'>>,
  result: number | undefined,
): number | undefined {
  // Unlike the result, a selected point without a rate doesn't fall back to the present one, which
  // would belong to another moment.
  const rate = selection ? selection.mwrr : current?.mwrr;
  // A result in money never stands beside a rate of nothing.
  if (rate === 0 && result !== undefined && Math.abs(result) >= LEAST_RESULT) return Math.sign(result) * LEAST_RATE;
  return rate ?? undefined;
}

/**
 * Judged in percent, so 0.001 counts as 0.1.
 */
export const getPerformanceChartRateOfReturnColor = (rate: number | undefined): ColorName =>
  getThemeColorNameForNumber((rate ?? 0) * 100, 2, 'text1');

type Options = { signDisplay?: SignDisplay };
type FormatMaybe = (value: Maybe<number>) => string;

const useDash = (format: (value: number) => string): FormatMaybe =>
  useCallback((value) => (value == null ? Dash : format(value)), [format]);

export const usePerformanceChartResultFormatter = ({ signDisplay }: Options): FormatMaybe =>
  useDash(useAccountCurrencyFormatter('const-precision', 2, signDisplay));

export const usePerformanceChartRateOfReturnFormatter = ({ signDisplay }: Options): FormatMaybe =>
  useDash(usePercentFormatter('const-precision', 1, signDisplay));
