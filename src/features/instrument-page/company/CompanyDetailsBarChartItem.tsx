/*
 * Draws a company's figures as grouped bars with a legend, and describes them in words for screen
 * readers. The layout function turns the data and the size into coordinates, and the component
 * only paints them. The position of a label in `labels` is the number of its series, which picks
 * both its values and its colour.
 */
import Color from 'color';
import { useId, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { ClipPath, Defs, G, Line, LinearGradient, Rect, Stop, Text } from 'react-native-svg';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useContainerDimensions } from '@/core/layout/container';
import { getPieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { getFontFamilyForWeight } from '@/core/ui/fonts';
import { useColors, useThemeContentType } from '@/core/ui/theme';
import { filterFalsy } from '@/core/util/collections';
import type { CompanyDetailsBarChart } from '../companyDetails';
import { BarChartHorizontalPadding, layOutBarChart } from './barChartLayout';
import { CompanyDetailsBarChartPresets } from './companySummaryPresets';
import { getCompanyFieldValueText } from './getCompanyFieldValueText';

type Props = { barChart: CompanyDetailsBarChart; onLayout?: CoreViewProps['onLayout'] };

/** A company's figures over the years, side by side. */
export function CompanyDetailsBarChartItem({ barChart, onLayout }: Props) {
  const { width } = useContainerDimensions();
  const { Height, Gap } = CompanyDetailsBarChartPresets;
  // The drawing needs its width as a number, so the padding on both sides is taken off by hand.
  return (
    <CoreView
      paddingHorizontal={BarChartHorizontalPadding}
      gap={Gap}
      onLayout={onLayout}
      accessible
      role="img"
      aria-label={useBarChartDescription(barChart)}
    >
      <CompanyDetailsBarChartItemContent barChart={barChart} height={Height} width={width - 2 * BarChartHorizontalPadding} />
      <LegendList labels={barChart.labels} />
    </CoreView>
  );
}

/**
 * Writes one sentence for each series. With 5 in 2021, nothing in 2022 and 8 in 2023, it runs from
 * 5 in 2021 to 8 in 2023, with 8 as the highest and 5 as the lowest.
 */
function useBarChartDescription({ labels, data, dataValueFormat }: CompanyDetailsBarChart): string {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const write = (value: number) => getCompanyFieldValueText({ ...dataValueFormat, value }, languageCode);
  const sentences = labels.map((key, series) => {
    const points = data.flatMap(({ label, bars }) => {
      // Null and undefined are left out, but a zero is a value like the others.
      const value = bars[series];
      return value == null ? [] : [{ label, value }];
    });
    const [first, last] = [points[0], points.at(-1)];
    const label = translate(key);
    if (!label || !first || !last) return undefined;
    // Compares the objects, not their values: they are the same only if there is a single point.
    // Two years with equal figures still get the longer sentence.
    if (first === last) return translate('company.chart.one-value', { label, period: first.label, value: write(first.value) });
    const values = points.map(({ value }) => value);
    return translate('company.chart.values', {
      label,
      first: write(first.value),
      firstPeriod: first.label,
      last: write(last.value),
      lastPeriod: last.label,
      highest: write(Math.max(...values)),
      lowest: write(Math.min(...values)),
    });
  });
  // Series without a name or without values gave undefined and drop out here.
  return filterFalsy(sentences).join(' ');
}

/** What the colours stand for. */
export function LegendList({ labels }: { labels: readonly string[] }) {
  const translate = useTranslate();
  const contentType = useThemeContentType();
  return (
    <CoreView flexDirection="row" flexWrap="wrap" columnGap={15} rowGap={5}>
      {labels.map((label, index) => {
        // The index counts unnamed labels too, so leaving one out doesn't shift the colours of
        // those after it.
        const color = getPieChartColor(contentType, index);
        const text = translate(label);
        if (!text) return null;
        return (
          <CoreRow key={label} gap={5} flexShrink={1}>
            <CoreView width={10} height={10} borderRadius={3} backgroundColor={color} />
            <CoreText.Caption color={color} flexShrink={1}>
              {text}
            </CoreText.Caption>
          </CoreRow>
        );
      })}
    </CoreView>
  );
}

/** From the right edge to where the lines end. */
const AXIS_WIDTH = 45;
/**
 * Height of the strip that blends a fading bar into the background: at the top of the chart for a
 * positive bar, just above its end for a negative one.
 */
const FADE_HEIGHT = 30;

/**
 * What comes later is painted over what came before: tick lines and their labels, bars, the zero
 * line, the group labels, and last the fades, which have to cover the ends of their bars.
 */
export function CompanyDetailsBarChartItemContent({
  barChart,
  height,
  width,
}: {
  barChart: CompanyDetailsBarChart;
  height: number;
  width: number;
}) {
  // Prefixes the ids of gradients and clip paths, so that several charts shown together don't use
  // each other's.
  const id = useId();
  const contentType = useThemeContentType();
  const languageCode = useTranslationLanguageCode();
  const { altBackground, mainBackground, stroke, text2 } = useColors();
  const layout = useMemo(() => layOutBarChart(barChart, width, height), [barChart, width, height]);
  // No layout, no drawing. The hooks above have to run before this return.
  if (!layout) return null;
  // A bar that doesn't fade is clipped by a larger rounded rectangle, so that only its far end
  // looks round. At a height of 200, a positive bar ending at 40 is clipped from 41 to 245, and a
  // negative one ending at 180 from -19 to 179. The other round corners thus lie away from the
  // bar's end.
  const { zeroY, ticks, groups, bars } = layout;
  const outline = Color(altBackground).lighten(0.1).hex();
  const text = { fontSize: 10, fontFamily: getFontFamilyForWeight(500), fill: text2 };
  return (
    <Svg aria-hidden width={width} height={height} style={{ overflow: 'hidden' }}>
      <Defs>
        <LinearGradient id={`${id}up`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={mainBackground} stopOpacity={1} />
          <Stop offset="1" stopColor={mainBackground} stopOpacity={0} />
        </LinearGradient>
        <LinearGradient id={`${id}down`} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={mainBackground} stopOpacity={0} />
          <Stop offset="1" stopColor={mainBackground} stopOpacity={1} />
        </LinearGradient>
        {bars.map(
          ({ x, width: barWidth, end, isNegative, shouldFade }, index) =>
            !shouldFade && (
              <ClipPath key={index} id={`${id}bar${index}`}>
                <Rect
                  x={x + 1}
                  y={isNegative ? end + 1 - height : end + 1}
                  width={Math.max(0, barWidth - 2)}
                  height={isNegative ? height - 2 : height + 4}
                  rx={4}
                />
              </ClipPath>
            ),
        )}
      </Defs>
      {ticks.map(({ value, y }) => {
        // Zero gets a label but no dashes, since a solid line is drawn there after the bars.
        const label = getCompanyFieldValueText({ ...barChart.dataValueFormat, value }, languageCode);
        // An estimate of 6 per character instead of a measurement. The patch behind the text hides
        // the dashes: 8 characters make 48, which is more than the 45 kept free at the edge.
        const labelWidth = 6 * label.length;
        return (
          <G key={value}>
            {value !== 0 && <Line x1={0} x2={width - AXIS_WIDTH} y1={y} y2={y} stroke={stroke} strokeDasharray="2 2" />}
            <Rect x={width - labelWidth} y={y - 3} width={labelWidth} height={6} rx={3} fill={mainBackground} />
            <Text {...text} x={width} y={y + 3.5} textAnchor="end">
              {label}
            </Text>
          </G>
        );
      })}
      {bars.map(({ series, x, width: barWidth, end, shouldFade }, index) => (
        <Rect
          key={index}
          x={x}
          y={Math.min(end, zeroY)}
          width={barWidth}
          height={Math.abs(end - zeroY)}
          fill={getPieChartColor(contentType, series)}
          stroke={outline}
          strokeWidth={StyleSheet.hairlineWidth}
          clipPath={shouldFade ? undefined : `url(#${id}bar${index})`}
        />
      ))}
      <Line x1={0} x2={width - AXIS_WIDTH} y1={zeroY} y2={zeroY} stroke={stroke} />
      {groups.map(({ label, x }, index) => (
        <Text key={index} {...text} x={x} y={height - 3} textAnchor="middle">
          {label}
        </Text>
      ))}
      {bars.map(
        ({ x, width: barWidth, end, isNegative, shouldFade }, index) =>
          shouldFade && (
            <Rect
              key={index}
              x={x}
              y={isNegative ? end - FADE_HEIGHT : 0}
              width={barWidth}
              height={FADE_HEIGHT}
              fill={`url(#${id}${isNegative ? 'down' : 'up'})`}
            />
          ),
      )}
    </Svg>
  );
}
