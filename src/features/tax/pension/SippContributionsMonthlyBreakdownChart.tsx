/*
 * Draws a year's pension contributions as thin stacked bars, with month letters below and two
 * amounts at the side. The monthly data becomes chart months, from which one memo derives both the
 * ticks and the scale. Bars, grid lines and amounts all use that scale, so they must change
 * together. The bars wait until the layout has reported a size.
 */
import { useMemo, useState } from 'react';
import Svg, { Rect } from 'react-native-svg';
import { useAccountCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import type { SippMonth } from '@/core/schemas/sippContributions';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import type { CalendarDate } from '@/core/util/calendarDate';
import { computeYAxisTicks, createScale, getBar, toChartMonths } from './contributionsChart';

/**
 * In points. The corner radius of 1 is half of it, which makes the ends round; change both
 * together.
 */
const BAR_WIDTH = 2;
/** From April to March, of whatever year. */
const months = Array.from({ length: 12 }, (_, index) => `2025-${String(((index + 3) % 12) + 1).padStart(2, '0')}-01` as CalendarDate);

/**
 * Small type that grows little with the system's font size, as the axis has no room. Props come
 * last, so the month letters can set a smaller size.
 */
const AxisText = (props: CoreTextProps) => (
  <CoreText.Master plain monospacedDigits fontSize={10} lineHeight={12} maxFontSizeMultiplier={1.2} color="text2" {...props} />
);

/** The year's deposits by month, each with its tax relief on top. */
export function SippContributionsMonthlyBreakdownChart({ data }: { data: readonly SippMonth[] }) {
  const { positive, dusk } = useColors();
  // Zero until the first layout, and the drawing is left out for that long.
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const formatAmount = useAccountCurrencyFormatter('compact', 'auto', 0, 1);
  const { format: formatMonth } = useDateFormatter('custom', { month: 'long' });
  // A scale looks at all months to find its maximum and exponent, so it is made once for each set
  // of data and not for each bar.
  const { chartMonths, upper, lower, scale } = useMemo(() => {
    const all = toChartMonths(data);
    return { chartMonths: all, ...computeYAxisTicks(all), scale: createScale(all) };
  }, [data]);
  // Where that amount stands in the bars; without any in the middle.
  const middle = scale(lower) || 0.5;
  // Each above its month's letter, also while the year isn't over.
  const slot = width / Math.max(months.length, chartMonths.length);
  // The middle line splits the height into 1 - middle above and middle below, and the amounts at
  // the side repeat these shares to stay level with the lines. With months of 800 + 200 and 50,
  // the lower tick is 550 and the scale gives 0.55, so 45% lies above the line and 55% below. The
  // blank text at the end takes the place of an amount for the bottom line.
  return (
    <CoreView flexDirection="row" gap={6} flexGrow={1} minHeight={96} aria-hidden testID="sipp-contributions-chart">
      <CoreView flex={1}>
        <CoreView flex={1} onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}>
          <CoreView {...fillParent}>
            <HorizontalSeparator />
            <CoreView flex={1 - middle} />
            <HorizontalSeparator />
            <CoreView flex={middle} />
            <HorizontalSeparator />
          </CoreView>
          {width > 0 && height > 0 && (
            <Svg width={width} height={height} style={{ position: 'absolute' }}>
              {chartMonths.flatMap((month, index) => {
                const bar = getBar(month, (value) => height * scale(value));
                // A month without contributions draws nothing but keeps its slot, as the index
                // goes on counting.
                if (!bar) return [];
                // Centres the bar in its slot. At a width of 240 and 12 slots of 20, the fourth
                // month starts at 3 * 20 + 9 = 69.
                const x = index * slot + (slot - BAR_WIDTH) / 2;
                // SVG counts y from the top down. In a height of 120, a bar of 100 with a top of
                // 20 and a gap of 2 has its upper part from 20 to 40 and its lower part from 42 to
                // 120.
                const topEnd = height - bar.height + bar.top;
                // Relief alone makes the top as high as the bar, and a deposit alone makes it 0,
                // so either leaves one rectangle out.
                return [
                  bar.top > 0 && (
                    <Rect key={`${index}-top`} x={x} y={height - bar.height} width={BAR_WIDTH} height={bar.top} rx={1} fill={dusk} />
                  ),
                  bar.height > bar.top && (
                    <Rect
                      key={index}
                      x={x}
                      y={topEnd + bar.gap}
                      width={BAR_WIDTH}
                      height={height - topEnd - bar.gap}
                      rx={1}
                      fill={positive}
                    />
                  ),
                ];
              })}
            </Svg>
          )}
        </CoreView>
        <CoreView flexDirection="row" marginTop={4}>
          {months.map((month) => (
            <AxisText key={month} flex={1} fontSize={8} textAlign="center">
              {formatMonth(month).charAt(0).toLocaleUpperCase()}
            </AxisText>
          ))}
        </CoreView>
      </CoreView>
      <CoreView alignItems="flex-end" marginTop={-6} marginBottom={10}>
        <AxisText>{formatAmount(upper)}</AxisText>
        <CoreView flex={1 - middle} />
        <AxisText>{formatAmount(lower)}</AxisText>
        <CoreView flex={middle} />
        <AxisText> </AxisText>
      </CoreView>
    </CoreView>
  );
}
