/*
 * Shows the high and low of an instrument per period, with a line that places the current price
 * between them. The main component fetches both periods at once and gives each card its own part.
 * A card draws the title, the two values and the vertical line; a horizontal line with the same
 * reckoning is exported beside it. Both lines take their percentages from one shared hook, so they
 * differ only in layout.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { WithRetry } from '@/core/ui/components/WithRetry';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import type { Instrument } from '@/features/instruments/instrument';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import {
  type HighLowPeriod,
  type HighLowValues,
  getDeviationLineInfo,
  getTitleKeyForPeriod,
  getValuePercentInRange,
  useGetInstrumentHighLow,
} from '../highLow';
import { instrumentRangeInfoFlyout } from './instrumentRangeInfoFlyout';

/**
 * The order here is the order of the cards from left to right, and the skeleton draws its columns
 * from the same list.
 */
const PERIODS: HighLowPeriod[] = ['1d', '52w'];

/** Between which prices it trades, today and within a year. */
export function InstrumentPriceRangeStatistics({ instrument }: { instrument: Instrument }) {
  // An error replaces the cards only while there is no data. If a refresh fails later, the figures
  // already held stay on display.
  const { data, error, isLoading, isLoadingWithNoData, refresh } = useGetInstrumentHighLow(instrument);
  const { mainBackground } = useColors();
  return (
    <CoreAnimations.FadeInOut condition={!isLoadingWithNoData} fadeOutDuration={0} FalseComponent={InstrumentPriceRangeStatisticsSkeleton}>
      <WithRetry
        shouldDisplayRetry={!!error && !data}
        isLoading={isLoading}
        onRetry={refresh}
        flex="unset"
        minHeight={150}
        borderRadius={20}
        padding={10}
        containerStyle={{ backgroundColor: mainBackground, borderRadius: 20, padding: 10 }}
      >
        <CoreView flexDirection="row" gap={10} minHeight={150}>
          {PERIODS.map((period) => (
            <InstrumentRangeStatistics key={period} period={period} instrument={instrument} highLow={data?.[period]} />
          ))}
          {/* Nobody has traded it yet. */}
          {data && !PERIODS.some((period) => data[period]) && <EmptyState />}
        </CoreView>
      </WithRetry>
    </CoreAnimations.FadeInOut>
  );
}

type RangeProps = { instrument: Instrument; highLow: HighLowValues };

/**
 * A card for one period, which opens the flyout for that period when pressed. highLow may be
 * undefined, as the data can lack a period; the card then draws nothing, and the other one takes
 * the full width through its flex.
 */
export function InstrumentRangeStatistics({
  period,
  instrument,
  highLow,
}: Omit<RangeProps, 'highLow'> & { period: HighLowPeriod; highLow: HighLowValues | undefined }) {
  // This hook has to stay above the early return, since hooks must run in the same order on every
  // render.
  const open = instrumentRangeInfoFlyout.useOpen(() => ({ ticker: instrument.ticker, period }));
  if (!highLow) return null;
  return (
    <CoreView
      flex={1}
      backgroundColor="mainBackground"
      borderRadius={15}
      paddingHorizontal={15}
      paddingTop={12}
      paddingBottom={20}
      onPress={open}
      testID={`instrument-range-${period}`}
    >
      <InstrumentRangeStatisticsTitle period={period} />
      <CoreView flex={1} flexDirection="row" marginTop={8} gap={12}>
        <InstrumentRangeStatisticsVerticalLine instrument={instrument} highLow={highLow} />
        <CoreView flex={1} justifyContent="space-between">
          <InstrumentRangeStatisticsValue lKey="instrument.stats.section.high" instrument={instrument} value={highLow.high} />
          <InstrumentRangeStatisticsValue lKey="instrument.stats.section.low" instrument={instrument} value={highLow.low} />
        </CoreView>
      </CoreView>
    </CoreView>
  );
}

export function InstrumentRangeStatisticsTitle({ period }: { period: HighLowPeriod }) {
  return (
    <CoreText.Caption color="text1" numberOfLines={1} adjustsFontSizeToFit>
      {useTranslate()(getTitleKeyForPeriod(period))}
    </CoreText.Caption>
  );
}

type ValueProps = {
  lKey: 'instrument.stats.section.high' | 'instrument.stats.section.low' | 'instrument.stats.section.open' | 'instrument.stats.section.now';
  instrument: Instrument;
  /**
   * It may be undefined but not left out. A missing value shows the "not available" text, while 0
   * is formatted like any other price.
   */
  value: number | undefined;
  style?: CoreViewProps['style'];
  keyTextStyle?: CoreTextProps['style'];
  valueTextStyle?: CoreTextProps['style'];
};

export function InstrumentRangeStatisticsValue({ lKey, instrument, value, style, keyTextStyle, valueTextStyle }: ValueProps) {
  const translate = useTranslate();
  const format = useInstrumentPriceFormatter(instrument);
  // Both texts keep to one line and shrink to fit, so a long price or translation does not make
  // the card taller.
  const oneLine = { lineHeight: 'compact', numberOfLines: 1, adjustsFontSizeToFit: true } as const;
  return (
    <CoreView style={style}>
      <CoreText.FinePrint {...oneLine} color="text2" style={keyTextStyle}>
        {translate(lKey)}
      </CoreText.FinePrint>
      <CoreText.DescriptionRegular {...oneLine} monospacedDigits style={valueTextStyle}>
        {value === undefined ? translate('ChartDeltasCell.notAvailable') : format(value)}
      </CoreText.DescriptionRegular>
    </CoreView>
  );
}

/**
 * Turns prices into percentages of the way from low to high, for either direction of the line. The
 * quote is read here, within the line components, so the card around them does not subscribe to
 * it.
 */
const useRange = ({ instrument, highLow: { open, low, high } }: RangeProps) => {
  const price = getValuePercentInRange(useInstrumentPrice(instrument.ticker), low, high);
  // The coloured bar is worked out from two places on the same scale, that of the opening price
  // and that of the current one.
  const line = getDeviationLineInfo(getValuePercentInRange(open, low, high), price);
  const colors = useColors();
  // A bar of zero percent is dropped like a missing one. Otherwise the colour's name is replaced
  // by the theme's colour, ready for drawing.
  return { price, line: line?.percent ? { ...line, color: colors[line.colorName] } : undefined };
};

/** Low beneath, high above; the arrow is at the price. */
export function InstrumentRangeStatisticsVerticalLine(props: RangeProps) {
  // The price is compared with undefined, so an arrow at 0 still shows, at the very bottom. The
  // shift by 7 is half the icon's size of 14 and puts its middle at the price. A bar with offset
  // 40 and percent 35 fills the line from 40% to 75% of its height.
  const { price, line } = useRange(props);
  return (
    <CoreView width={25} minHeight={90} flexDirection="row" justifyContent="flex-end" aria-hidden>
      {price !== undefined && (
        <CoreView position="absolute" left={0} bottom={`${price}%`} transform={[{ translateY: 7 }, { rotate: '-90deg' }]}>
          <Icon name="arrow-indicator" size={14} color="icon" />
        </CoreView>
      )}
      <CoreView width={5} borderRadius={6} overflow="hidden" backgroundColor="stroke">
        {line && (
          <CoreView
            position="absolute"
            left={0}
            right={0}
            bottom={`${line.offset}%`}
            height={`${line.percent}%`}
            borderRadius={6}
            backgroundColor={line.color}
          />
        )}
      </CoreView>
    </CoreView>
  );
}

/**
 * The same line laid flat, with low at the left and high at the right. The arrow hangs 14 above
 * the line, outside this view's own height of 5, so whoever places it must leave room there. The
 * margin of -7 centres the icon on the price.
 */
export function InstrumentRangeStatisticsLine(props: RangeProps) {
  const { price, line } = useRange(props);
  return (
    <CoreView aria-hidden>
      {price !== undefined && (
        <CoreView position="absolute" top={-14} left={`${price}%`} marginLeft={-7}>
          <Icon name="arrow-indicator" size={14} color="icon" />
        </CoreView>
      )}
      <CoreView height={5} borderRadius={6} overflow="hidden" backgroundColor="stroke">
        {line && (
          <CoreView
            position="absolute"
            height={5}
            borderRadius={6}
            left={`${line.offset}%`}
            width={`${line.percent}%`}
            backgroundColor={line.color}
          />
        )}
      </CoreView>
    </CoreView>
  );
}

/** Marks a place on the line. @public */
export const InstrumentRangeInfoVerticalIndicator = ({ valuePercent, height }: { valuePercent: number; height: number }) => (
  <CoreView position="absolute" top={5} left={`${valuePercent}%`}>
    <CoreView marginTop={5} width={1} height={height} backgroundColor="stroke" />
  </CoreView>
);

/**
 * Stands in for the cards until the first data arrives. Each column needs 155 of the 170 in
 * height: 30 of padding, 20 for the title, a gap of 5 and 100 for the line with its values. The
 * empty flexible view pushes the second pair of bones to the bottom, where the low value will be.
 */
export const InstrumentPriceRangeStatisticsSkeleton = () => (
  <Skeleton.Container flexDirection="row" height={170} gap={10}>
    {PERIODS.map((period) => (
      <CoreView key={period} flex={1} padding={15} gap={5}>
        <Skeleton.Bone height={20} width="50%" />
        <CoreView flexDirection="row" gap={10}>
          <Skeleton.Bone width={25} height={100} />
          <CoreView height={100} gap={5}>
            <Skeleton.Bone width={40} height={10} />
            <Skeleton.Bone width={80} height={15} />
            <CoreView flex={1} />
            <Skeleton.Bone width={40} height={10} />
            <Skeleton.Bone width={80} height={15} />
          </CoreView>
        </CoreView>
      </CoreView>
    ))}
  </Skeleton.Container>
);
