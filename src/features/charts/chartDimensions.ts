import type { TradingDirection } from '@/core/schemas/tradingDirection';

/** The band above a chart's plot. */
export const ChartHeaderHeight = 25;
export const ChartContainerSkeletonMarginTop = 45;
export const ChartContainerSkeletonMarginBottom = 30;
export const ChartIntervalSelectorHeight = 40;

export const DefaultChartDirection: TradingDirection = 'buy';
export const DefaultAdvancedChartDirection: TradingDirection = 'buy';

const LOWEST = 180;
const HIGHEST = 250;

/** Leaves room for the price above and the first facts below. */
export const getLightweightChartHeight = ({ height }: { width: number; height: number }): number =>
  Math.round(Math.min(HIGHEST, Math.max(LOWEST, height * 0.3)));
