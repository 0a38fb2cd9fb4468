import { useEffect, useId, useMemo, useRef, useState } from 'react';
import { GestureDetector, useHoverGesture, usePanGesture, useSimultaneousGestures } from 'react-native-gesture-handler';
import Svg, { Circle, ClipPath, Defs, G, Line, Path, Rect } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsFocused } from '@/core/layout/screenFocus';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { CoreText } from '@/core/ui/CoreText';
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
import { type Point, findNearest, getChartPoints } from './chartLine';

const HEIGHT = 180;
/** Room for the highest and the lowest value, which stand at their points. */
const PADDING = 28;
const LABEL_WIDTH = 120;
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
          intervals={CashIsaChartPeriodSchema.options.map((id) => ({
            id,
            text: translate(`isa.chart-period.${id}`),
            label: translate(`isa.chart-period.${id}.label`),
          }))}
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
  const follow = ({ x }: Pick<Point, 'x'>) => {
    'worklet';
    scheduleOnRN(select, x);
  };
  const leave = () => {
    'worklet';
    scheduleOnRN(release);
  };
  const enabled = points.length > 1;
  const drag = usePanGesture({
    [touchAction]: 'pan-y',
    enabled,
    activeOffsetX: [-4, 4],
    failOffsetY: [-14, 14],
    onActivate: follow,
    onUpdate: follow,
    onDeactivate: leave,
  });
  const hover = useHoverGesture({ enabled, onActivate: follow, onUpdate: follow, onDeactivate: leave });

  const values = snapshots.map(({ totalValue }) => totalValue);
  const [highest, lowest] = [values.indexOf(Math.max(...values)), values.indexOf(Math.min(...values))];
  const color = isOld ? colors.altIcon : colors.brand;
  // What a finger is on may have been loaded anew meanwhile.
  const marked = points[selected ? snapshots.indexOf(selected) : -1] ?? points.at(-1);
  return (
    <ChartDescription title={translate('label.total-value')} formatValue={format} figures={getChartFigures(values)} hasMoneyMoved>
      <GestureDetector gesture={useSimultaneousGestures(drag, hover)}>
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
          {width > 0 && !selected && highest !== lowest && (
            <>
              <PointLabel point={points[highest]} width={width} text={format(values[highest]!)} isAbove />
              <PointLabel point={points[lowest]} width={width} text={format(values[lowest]!)} />
            </>
          )}
        </CoreView>
      </GestureDetector>
    </ChartDescription>
  );
}

type LabelProps = { point: Point | undefined; width: number; text: string; isAbove?: boolean };

function PointLabel({ point, width, text, isAbove = false }: LabelProps) {
  if (!point) return null;
  const half = LABEL_WIDTH / 2;
  // At the edge it begins or ends there.
  const textAlign = point.x < half ? 'left' : point.x > width - half ? 'right' : 'center';
  const left = Math.min(Math.max(point.x - half, 4), width - LABEL_WIDTH - 4);
  return (
    <CoreView position="absolute" width={LABEL_WIDTH} left={left} top={point.y + PADDING + (isAbove ? -24 : 8)} pointerEvents="none">
      <CoreText.Caption plain textAlign={textAlign} lineHeight="compact" numberOfLines={1} monospacedDigits>
        {text}
      </CoreText.Caption>
    </CoreView>
  );
}
