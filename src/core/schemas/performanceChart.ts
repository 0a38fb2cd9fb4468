import { z } from 'zod';

export const PerformanceChartIntervals = ['LAST_DAY', 'LAST_WEEK', 'LAST_MONTH', 'LAST_THREE_MONTHS', 'LAST_YEAR', 'ALL'] as const;
export const PerformanceChartIntervalSchema = z.enum(PerformanceChartIntervals);
export type PerformanceChartInterval = z.infer<typeof PerformanceChartIntervalSchema>;

const PerformanceChartSettingsSchema = z.object({ showNetDeposits: z.boolean() });
export type PerformanceChartSettings = z.infer<typeof PerformanceChartSettingsSchema>;

export const PerformanceChartSettingsDefaultValues: PerformanceChartSettings = { showNetDeposits: false };

/** As the settings are offered. */
export const PerformanceChartSettingsOrder = Object.keys(PerformanceChartSettingsDefaultValues) as (keyof PerformanceChartSettings)[];

export const PerformanceChartSettingsByChartIdByAccountIdSchema = z.record(
  z.string(),
  z.record(z.string(), PerformanceChartSettingsSchema),
);
