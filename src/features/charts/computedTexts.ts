/*
 * Pairs patterns of text keys with the values that can fill their {}: "chart.{}.title" covers
 * chart.AreaChart.title and chart.CandleStick.title. Periods and intervals follow their schemas.
 */
import { ChartIntervalSchema, ChartPeriodSchema } from '@/features/instruments/candles';

const types = ['AreaChart', 'CandleStick'];
const intervals = ChartIntervalSchema.options;

export const computedTexts = {
  'chart.{}.title': types,
  'chart.{}.description': types,
  'chart.period.{}': ChartPeriodSchema.options,
  'chart.interval.{}': intervals,
  'chart.interval.{}.label': intervals,
  'chart-settings.{}': ['showNetDeposits'],
  'advanced-charts.alert.max-templates.{}.description': ['DRAWING', 'INDICATORS'],
};
