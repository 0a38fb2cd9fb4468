import { useEffect, useId, useMemo, useRef, useState } from 'react';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Svg, { Circle, ClipPath, Defs, G, Line, Path, Rect } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsFocused } from '@/core/layout/screenFocus';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { touchAction } from '@/core/ui/touchAction';
import { useEventCallback } from '@/core/util/hooks';
import { ChartDescription, getChartFigures } from '@/features/charts/ChartDescription';
import { ChartIntervalSelector } from '@/features/charts/ChartIntervalSelector';
import { type CashIsaChartSnapshot, CashIsaChartPeriodSchema, useGetCashIsaChartSnapshots } from '@/features/wallets/cashIsaEndpoints';
import { setSelectedChartPeriod, setSelectedChartSnapshot, useSelectedChartPeriod, useSelectedChartSnapshot } from './cashIsaHomeStore';
import { findNearest, getChartPoints } from './chartLine';

const HEIGHT = 180;
const PADDING = 12;
/** Room for the last point. */
const RIGHT = 20;

export function CashIsaChart() {
  const translate = useTranslate();
  const period = useSelectedChartPeriod();
  const { data: snapshots, error, isLoading, isLoadingWithNoData, refresh } = useGetCashIsaChartSnapshots({ query: { period } });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) setSelectedChartSnapshot(undefined);
  }, [isFocused]);
  return (
    <CoreView marginBottom={15}>
      <CoreView height={HEIGHT}>
        {snapshots?.length === 0 ? (
          <EmptyState />
        ) : snapshots ? (
          <ValueLine snapshots={snapshots} isOld={error !== null} />
        ) : isLoadingWithNoData ? (
          <Skeleton.Bone height={HEIGHT - 24} marginVertical={12} marginHorizontal={DefaultScrollViewPadding} />
        ) : (
          <Retry isLoading={isLoading} onRetry={refresh} />
        )}
      </CoreView>
      <CoreView marginHorizontal={DefaultScrollViewPadding} marginTop={8}>
        <ChartIntervalSelector
          intervals={CashIsaChartPeriodSchema.options.map((id) => ({ id, text: translate(`isa.chart-period.${id}`) }))}
          selectedIntervalId={period}
          onIntervalPress={setSelectedChartPeriod}
        />
      </CoreView>
    </CoreView>
  );
}

/** In the cash ISA's own colour: paying in is no gain, and taking out no loss. */
function ValueLine({ snapshots, isOld }: { snapshots: readonly CashIsaChartSnapshot[]; isOld: boolean }) {
  const colors = useColors();
  const translate = useTranslate();
  const format = useAccountCurrencyFormatter('precision-2');
  const clipId = useId();
  const [width, setWidth] = useState(0);
  const selected = useSelectedChartSnapshot();
  const points = useMemo(() => getChartPoints(snapshots, Math.max(0, width - RIGHT), HEIGHT - 2 * PADDING), [snapshots, width]);
  const path = useMemo(() => points.map(({ x, y }, index) => `${index === 0 ? 'M' : 'L'}${x} ${y + PADDING}`).join(''), [points]);

  const shown = useRef(-1);
  const select = useEventCallback((x: number) => {
    const index = findNearest(points, x);
    if (index === shown.current) return;
    shown.current = index;
    setSelectedChartSnapshot(snapshots[index]);
  });
  const release = useEventCallback(() => {
    shown.current = -1;
    setSelectedChartSnapshot(undefined);
  });
  const drag = usePanGesture({
    [touchAction]: 'pan-y',
    enabled: points.length > 1,
    activeOffsetX: [-4, 4],
    failOffsetY: [-14, 14],
    onActivate: ({ x }) => {
      scheduleOnRN(select, x);
    },
    onUpdate: ({ x }) => {
      scheduleOnRN(select, x);
    },
    onDeactivate: () => {
      scheduleOnRN(release);
    },
  });

  const color = isOld ? colors.altIcon : colors.brand;
  // What a finger is on may have been loaded anew meanwhile.
  const marked = points[selected ? snapshots.indexOf(selected) : -1] ?? points.at(-1);
  return (
    <ChartDescription
      title={translate('label.total-value')}
      formatValue={format}
      figures={getChartFigures(snapshots.map(({ totalValue }) => totalValue))}
    >
      <GestureDetector gesture={drag}>
        <CoreView height={HEIGHT} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} testID="cash-isa-chart">
          {width > 0 && marked && (
            <Svg width={width} height={HEIGHT} pointerEvents="none">
              <Defs>
                <ClipPath id={clipId}>
                  <Rect x={0} y={0} width={marked.x} height={HEIGHT} />
                </ClipPath>
              </Defs>
              {selected && (
                <>
                  <Path d={path} fill="none" stroke={color} strokeOpacity={0.25} strokeWidth={2} />
                  <Line x1={marked.x} y1={0} x2={marked.x} y2={HEIGHT} stroke={colors.strongStroke} />
                </>
              )}
              <G clipPath={selected && `url(#${clipId})`}>
                <Path d={path} fill="none" stroke={color} strokeWidth={2} strokeLinejoin="round" />
              </G>
              <Circle cx={marked.x} cy={marked.y + PADDING} r={5} fill={color} stroke={colors.mainBackground} strokeWidth={2} />
            </Svg>
          )}
        </CoreView>
      </GestureDetector>
    </ChartDescription>
  );
}
