/*
 * Shows the figures of a chart as text: the value, the result with its rate of return, and the net
 * deposits, which a setting switches on. Value and deposits read the selected point if there is
 * one and the figures of now otherwise; result and rate are worked out from both. The rows wait on
 * their own: value and deposits show a bone while their figure is missing, result and rate while
 * `showSkeletons` is set. Pressing a row calls the same info action throughout.
 */
import { type ComponentType, useRef, useState } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { Icon } from '@/core/ui/Icon';
import type { PressAction } from '@/core/ui/pressAction';
import { Skeleton } from '@/core/ui/Skeleton';
import { useCustomerFact } from '@/core/util/customerFacts';
import {
  type PerformanceChartFigures,
  getPerformanceChartRateOfReturn,
  getPerformanceChartRateOfReturnColor,
  getPerformanceChartResult,
  getPerformanceChartResultColor,
  usePerformanceChartRateOfReturnFormatter,
  usePerformanceChartResultFormatter,
} from './performanceChartFigures';
import { usePerformanceChartSettingState } from './performanceChartSettings';

export type PerformanceChartHeaderStatsProps = {
  chartId: string | number;
  selectedInterval: PerformanceChartInterval;
  /** Of the point under the finger. */
  chartSelection: PerformanceChartFigures | undefined;
  realTimeSnapshot: PerformanceChartFigures | undefined;
  showSkeletons: boolean;
  /** They are those of another interval still. */
  fadeValues: boolean;
  firstSnapshotResult: number | undefined;
  onInfoPress: PressAction;
  valueTestId: string;
  sourceUI: string;
  valueTitle?: string;
  RightValueComponent?: ComponentType;
};

/** Value, result and rate of return above a value chart; they follow the finger on it. */
export function PerformanceChartHeaderStats(props: PerformanceChartHeaderStatsProps) {
  const { chartSelection, realTimeSnapshot, onInfoPress, valueTestId, valueTitle, RightValueComponent } = props;
  const currency = useCustomerFact('currencyCode');
  // The selection is taken whole: if it is there, the present isn't looked at, even for a field
  // the selection lacks. Zero is a value like others and gets drawn; only undefined brings up the
  // bone.
  const value = (chartSelection ?? realTimeSnapshot)?.totalValue;
  // Undefined until the first layout, and set by that one alone: with `width ?? ...` a first
  // measurement of 90 stays 90 when the content later shrinks to 60. It is used as a minimum, so
  // wider content can still grow.
  const [rightWidth, setRightWidth] = useState<number>();
  return (
    <CoreView marginHorizontal={20}>
      {valueTitle && <CoreText.Heading lineHeight="compact">{valueTitle}</CoreText.Heading>}
      <CoreRow>
        <CoreRow flex={1}>
          {value === undefined ? (
            <Skeleton.Bone width={85} height={40} />
          ) : (
            <CoreRow flexShrink={1} gap={5} onPress={onInfoPress} testID={valueTestId}>
              <CoreView flexShrink={1}>
                <CurrencyAmount.Large value={value} currency={currency} precision={2} color={value >= 0 ? 'text1' : 'negative'} />
              </CoreView>
              {!chartSelection && <Icon name="info-small" size={16} color="altIcon" />}
            </CoreRow>
          )}
        </CoreRow>
        {RightValueComponent && (
          // It keeps its width, so that the amount doesn't move when its content changes.
          <CoreView minWidth={rightWidth} onLayout={({ nativeEvent }) => setRightWidth((width) => width ?? nativeEvent.layout.width)}>
            <RightValueComponent />
          </CoreView>
        )}
      </CoreRow>
      <PerformanceChartResultValues {...props} onPress={onInfoPress} />
      <NetDeposits {...props} />
    </CoreView>
  );
}

/**
 * Can stand without the rest of the header: it takes the same props, and the press action comes
 * apart from them.
 */
export function PerformanceChartResultValues({
  chartSelection,
  realTimeSnapshot,
  firstSnapshotResult,
  showSkeletons,
  fadeValues,
  onPress,
}: PerformanceChartHeaderStatsProps & { onPress: PressAction }) {
  // With 'exceptZero' a gain gets a plus, a loss a minus and zero no sign: 12 reads as +12, and 0
  // stays 0.
  const formatResult = usePerformanceChartResultFormatter({ signDisplay: 'exceptZero' });
  const formatRate = usePerformanceChartRateOfReturnFormatter({ signDisplay: 'exceptZero' });
  // Both formatter hooks stand above this return, as hooks must run in every render.
  if (showSkeletons) return <Skeleton.Wurst width={150} height={20} />;
  // The rate is derived from the result just worked out, so the order matters, and both calls need
  // the same pair of figures.
  const result = getPerformanceChartResult(realTimeSnapshot, chartSelection, firstSnapshotResult);
  const rate = getPerformanceChartRateOfReturn(realTimeSnapshot, chartSelection, result);
  return (
    <CoreView flexDirection="row" gap={5} paddingVertical={2} marginVertical={-2} opacity={fadeValues ? 0.5 : 1} onPress={onPress}>
      <CoreText.DescriptionStrong lineHeight="compact" monospacedDigits color={getPerformanceChartResultColor(result)}>
        {formatResult(result)}
      </CoreText.DescriptionStrong>
      <CoreText.DescriptionStrong lineHeight="compact" monospacedDigits color={getPerformanceChartRateOfReturnColor(rate)}>
        {`(${formatRate(rate)})`}
      </CoreText.DescriptionStrong>
    </CoreView>
  );
}

function NetDeposits({ chartId, chartSelection, realTimeSnapshot, onInfoPress }: PerformanceChartHeaderStatsProps) {
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const [isShown] = usePerformanceChartSettingState(chartId, 'showNetDeposits');
  // It goes with the amount that it showed.
  const amount = useRef<number>(undefined);
  // Not updated while hidden, so the row collapses with the figure it had. A point without
  // `netDeposit` leaves the last amount too: after 500, a selection lacking it still shows 500.
  // Once an amount is known, the bone doesn't come back.
  if (isShown) amount.current = (chartSelection ?? realTimeSnapshot)?.netDeposit ?? amount.current;
  return (
    <CoreAnimations.Collapsible collapsed={!isShown} expandDuration={500} collapseDuration={100}>
      {amount.current === undefined ? (
        <Skeleton.Bone width="40%" height={30} marginTop={8} />
      ) : (
        <CoreRow
          alignSelf="flex-start"
          gap={6}
          marginTop={8}
          minHeight={30}
          paddingHorizontal={12}
          borderRadius={15}
          backgroundColor="altBackground"
          onPress={onInfoPress}
        >
          <CoreView width={10} height={10} borderRadius={5} backgroundColor="text2" />
          <CoreText.DescriptionStrong lineHeight="compact" monospacedDigits>
            {format(amount.current)}
          </CoreText.DescriptionStrong>
          <CoreText.DescriptionLight lineHeight="compact">{translate('label.net-deposits')}</CoreText.DescriptionLight>
        </CoreRow>
      )}
    </CoreAnimations.Collapsible>
  );
}
