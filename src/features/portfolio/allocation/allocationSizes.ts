import { useMemo } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { BigPhoneWidthThreshold } from '@/core/layout/windowThresholds';
import { useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import type { AllocationItem } from '@/store/account/accountFigures';
import { useEquityPortfolioAllocationItems } from '@/store/account/positions';
import { EquityPortfolioAllocationMarginHorizontal } from '../portfolioChartRecords';

/** The instruments that have a tile of their own, in an order that holds while prices move. */
export function useAllocationTreemapTickers(): readonly string[] {
  const items = useEquityPortfolioAllocationItems(useInstrumentsByTicker());
  const key = items
    .flatMap((item) => (item.type === 'instrument' ? item.ticker : []))
    .toSorted()
    .join(' ');
  return useMemo(() => (key ? key.split(' ') : []), [key]);
}

const HEIGHT_TO_WIDTH = 0.8;
const MOST_HEIGHT = 360;

export function useAllocationTreemapDimensions(): { width: number; height: number } {
  const width = Math.max(0, useContainerDimensions().width - 2 * EquityPortfolioAllocationMarginHorizontal);
  return { width, height: Math.min(MOST_HEIGHT, Math.round(width * HEIGHT_TO_WIDTH)) };
}

/** Description, map and button. */
const AROUND_MAP = 100;
/** @public */
export const useAllocationTreemapDefaultHeight = (): number => useAllocationTreemapDimensions().height + AROUND_MAP;

const clamp = (value: number, low: number, high: number) => Math.min(high, Math.max(low, value));

/** In percent: the fewer tiles there are, the larger the one must be that stands for all others. */
export function getLeastOthersPercent(tickersCount: number, containerWidth: number): number {
  const base = containerWidth <= BigPhoneWidthThreshold ? 2 : 1;
  const start = base + 1.5;
  return base + start - clamp((start * (tickersCount - 1)) / 5, 0, start);
}

export function useAllocationValuesWithAdjustedOthersValue(): AllocationItem[] {
  const least = getLeastOthersPercent(useAllocationTreemapTickers().length, useContainerDimensions().width);
  return useEquityPortfolioAllocationItems(useInstrumentsByTicker(), least);
}
