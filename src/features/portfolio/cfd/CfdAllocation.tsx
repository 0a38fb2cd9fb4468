/*
 * Draws a CFD account's allocation as a ring with the free share in its middle, and below it one
 * bar for each entry. The entries come from the positions store, which is given the instruments,
 * the cash total and the free funds. Ring and bars go through the same list in the same order and
 * ask the same function for colours, so a slice and its bar match by index.
 */
import { memo } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { PieChart } from '@/core/ui/components/PieChart';
import { getPieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors, useThemeContentType } from '@/core/ui/theme';
import { Dash } from '@/core/util/symbols';
import { useInstrument, useInstrumentsByTicker } from '@/features/instruments/instrumentsStore';
import type { AllocationItem } from '@/store/account/accountFigures';
import { useCashTotal, useCfdFreeFunds } from '@/store/account/cash';
import { useCfdPortfolioAllocationItems } from '@/store/account/positions';

const CHART_SIZE = 170;
/**
 * The thickness of the ring: the inner radius comes to 170 / 2 - 14 = 71.
 */
const RING = 14;

/** Free funds and what is gathered have colours of their own; instruments always start with the first of the palette. */
export function getCfdAllocationColor<Color extends string>(
  entries: readonly Pick<AllocationItem, 'type'>[],
  index: number,
  { positive, altBackground }: { positive: Color; altBackground: Color },
  contentType: 'dark' | 'light',
): Color | ColorCode {
  // An index outside the list gives undefined here and falls through to the palette.
  const type = entries[index]?.type;
  if (type === 'freeFunds') return positive;
  if (type === 'others') return altBackground;
  // Free funds in first place use up an index but no palette colour, so the instrument at index 1
  // takes colour 0. Without them index 0 takes it. Only the first place is looked at, so this
  // counts on free funds leading the list.
  return getPieChartColor(contentType, entries[0]?.type === 'freeFunds' ? index - 1 : index);
}

/** What the account's money is bound by, and what is free. */
export function CfdAllocation() {
  const colors = useColors();
  const contentType = useThemeContentType();
  const format = usePercentFormatter('integer');
  const translate = useTranslate();
  const freeFunds = useCfdFreeFunds();
  const entries = useCfdPortfolioAllocationItems(useInstrumentsByTicker(), useCashTotal(), freeFunds);
  // The longest bar fills the width and the others are measured against it: with 50 and 20 percent
  // the bars are 100% and 40% wide. An empty list gives -Infinity here, which is never used
  // because of the return below.
  const most = Math.max(...entries.map(({ percent }) => percent));
  // Zero when there is no such entry; the middle of the ring still shows a dash while the free
  // funds themselves are unknown.
  const free = entries.find(({ type }) => type === 'freeFunds')?.percent ?? 0;
  const getColor = (index: number) => getCfdAllocationColor(entries, index, colors, contentType);
  // Has to stay below the hooks, as React needs the same hooks to run on each render.
  if (entries.length === 0) return null;
  return (
    <CoreView paddingHorizontal={20} paddingBottom={20}>
      <PieChart
        slices={entries.map(({ percent }, index) => ({ length: percent, height: RING, color: getColor(index), cornerRadius: 3 }))}
        innerRadius={CHART_SIZE / 2 - RING}
        size={CHART_SIZE}
        startAngle={0}
        endAngle={360}
        maxSlicePaddingAngle={2}
        alignSelf="center"
        marginTop={5}
        marginBottom={20}
      >
        <CoreText.Subheading monospacedDigits lineHeight="compact">
          {freeFunds === undefined ? Dash : format(free / 100)}
        </CoreText.Subheading>
        <CoreText.Caption color="text2">{translate('cfd.allocation.free')}</CoreText.Caption>
      </PieChart>
      {entries.map((allocation, index) => (
        <CfdPortfolioAllocationBar
          key={allocation.type === 'instrument' ? allocation.ticker : allocation.type}
          type={allocation.type}
          ticker={allocation.type === 'instrument' ? allocation.ticker : undefined}
          percent={allocation.percent}
          color={getColor(index)}
          progressBarWidth={most > 0 ? `${Number(((100 * allocation.percent) / most).toFixed(2))}%` : '0%'}
        />
      ))}
    </CoreView>
  );
}

type BarProps = { type: AllocationItem['type']; ticker?: string; percent: number; color: ColorCode; progressBarWidth: `${number}%` };

/**
 * The row gets flat values instead of the allocation object, so memo can skip it when a new list
 * brings the same numbers. A change of the largest share alters the width of the other bars, and
 * those render again.
 */
const CfdPortfolioAllocationBar = memo(function CfdPortfolioAllocationBar({ type, ticker, percent, color, progressBarWidth }: BarProps) {
  const translate = useTranslate();
  const format = usePercentFormatter('const-precision', 2);
  // The ticker stands in until the instrument is known. For other types it is undefined, and the
  // name isn't shown.
  const name = useInstrument(ticker)?.fullName ?? ticker;
  return (
    <CoreView paddingVertical={8} gap={6}>
      <CoreView flexDirection="row" justifyContent="space-between" gap={10}>
        <CoreText.DescriptionRegular plain lineHeight="compact" numberOfLines={1} flexShrink={1}>
          {type === 'instrument' ? name : translate(`cfd.allocation.${type}`)}
        </CoreText.DescriptionRegular>
        <CoreText.DescriptionStrong lineHeight="compact" monospacedDigits>
          {format(percent / 100)}
        </CoreText.DescriptionStrong>
      </CoreView>
      <CoreView height={3} borderRadius={1.5} width={progressBarWidth} backgroundColor={color} />
    </CoreView>
  );
});
