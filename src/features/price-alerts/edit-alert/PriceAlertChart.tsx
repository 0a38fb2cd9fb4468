/*
 * Draws past closes up to a point for now, with the targets as dotted lines across the whole
 * width, and lets a finger drag the first target. A drag reports prices through onDrag and draws
 * nothing itself: the line moves when the parent passes the new price back in the targets. The
 * visible range follows prices and targets in a short animation, except that while the line is
 * held it can only widen. Timestamps of the past are in seconds and are multiplied before they are
 * formatted or compared with the clock.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Svg, { Circle, Line, Path } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useGestureInteraction } from '@/core/layout/interactions';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getStepActions } from '@/core/ui/slider/CoreSlider';
import { useColors } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import { round } from '@/core/util/rounding';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import type { Candle } from '@/features/instruments/candles';
import { getRoundStep } from './priceSteps';

export type PastPrice = Pick<Candle, 'timestamp' | 'close' | 'low' | 'high'>;

type Props = {
  width: number;
  height: number;
  past: readonly PastPrice[];
  /** Of now; the past leads there. */
  price: number;
  /** At which the alert fires. The first one can be dragged. */
  targets: readonly [number, ...number[]];
  /**
   * Digits after the point to which a dragged price is rounded.
   */
  precision: number;
  formatPrice: (price: number) => string;
  onDrag: (price: number) => void;
  /**
   * Gives only the direction, for accessibility actions on the handle; how far a step goes is up
   * to the parent.
   */
  onStep: (direction: 1 | -1) => void;
};

/** How much of the width the past takes; the rest belongs to what shall happen. */
const NOW = 0.73;
/**
 * The strip for dates below the plot. It is taken off the height before prices are turned into
 * positions.
 */
const LABELS_HEIGHT = 26;
const HANDLE = { width: 52, height: 28 };

type Range = { low: number; high: number };

/** Moves to a new range in a moment, so that the line doesn't jump. */
function useShownRange({ low, high }: Range): Range {
  const [shown, setShown] = useState({ low, high });
  // The range as last animated. A move that is interrupted halfway goes on from here and not from
  // where it was heading.
  const latest = useRef(shown);
  // Depends on the two numbers, as the range object is a new one on each render and would restart
  // the animation every time.
  useEffect(() => {
    const from = latest.current;
    const start = performance.now();
    let frame = 0;
    const move = () => {
      const duration = getMotionDuration(200);
      // Falls from 1 to 0, and the cube makes the move fast at first and slow at the end. With a
      // duration of 200, after 100 ms it is 0.5³ = 0.125, so seven eighths of the way are done. A
      // duration of 0 ends the move in the first call.
      const rest = duration ? Math.max(0, 1 - (performance.now() - start) / duration) ** 3 : 0;
      latest.current = { low: low + (from.low - low) * rest, high: high + (from.high - high) * rest };
      setShown(latest.current);
      if (rest > 0) frame = requestAnimationFrame(move);
    };
    // On the first render both are equal, so the chart starts in place without an animation.
    if (from.low !== low || from.high !== high) move();
    return () => cancelAnimationFrame(frame);
  }, [low, high]);
  return shown;
}

/** On which of the days the price was last there: also on its way from one to the next. */
export function findLastAt(past: readonly PastPrice[], target: number): { index: number; timestamp: number } | undefined {
  // Goes back from the newest day, so the first hit is the latest. It stops before index 0, as a
  // day is judged together with the one before it; fewer than two days give undefined.
  for (let index = past.length - 1; index > 0; index--) {
    const [before, { timestamp, close, low = close, high = close }] = [past[index - 1]!, past[index]!];
    // The close before belongs to the span, so a price that was jumped over between two days
    // counts as passed.
    if (target < Math.min(low, before.close) || target > Math.max(high, before.close)) continue;
    // Places the hit on the drawn line between two closes. From 100 to 110 a target of 104 has a
    // share of 0.4, so at index 5 the result is 4.4. A target that only the day's low or high
    // reached lies outside 0 to 1 and stays at the index. So does one between equal closes, where
    // the division gives NaN or an infinity.
    const share = (target - before.close) / (close - before.close);
    return { index: index - (share >= 0 && share <= 1 ? 1 - share : 0), timestamp };
  }
}

/** What the price has done, and where the alert waits for it. */
export function PriceAlertChart({ width, height, past, price, targets, precision, formatPrice, onDrag, onStep }: Props) {
  const colors = useColors();
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan');
  const interaction = useGestureInteraction();
  const [target] = targets;
  const plotHeight = height - LABELS_HEIGHT;
  const now = NOW * width;
  /** While this is on display. */
  const seen = useRef({ low: price, high: price });
  // Widened during render, so that a target the price touches while the chart is open is found at
  // the last point even if the price has moved on.
  seen.current = { low: Math.min(seen.current.low, price), high: Math.max(seen.current.high, price) };
  // The infinite timestamp marks "now": it is never older than a day, so a hit there gets no date
  // label. What was seen can only change together with the price, so the price is enough as a
  // dependency.
  const points = useMemo(() => [...past, { timestamp: Infinity, close: price, ...seen.current }], [past, price]);

  /** Where a finger took hold of the line. Under it the range only grows, or the line would run away. */
  const [grip, setGrip] = useState<Range & { target: number }>();
  /** The same at once: a busy phone hears of the whole drag before it draws again. */
  const latestGrip = useRef(grip);
  // Sets the ref and the state together. The handlers read the ref, while the state makes the
  // chart draw again.
  const hold = (value: typeof grip) => setGrip((latestGrip.current = value));
  const all = [...points.map(({ close }) => close), ...targets];
  const [least, most] = [Math.min(...all), Math.max(...all)];
  // Room above and below: an eighth of the span, but at least half a percent of the price. Closes
  // and targets from 100 to 108 get 1 on each side. If all are 100 they get 0.5, which keeps the
  // range from being empty, as getY divides by its height.
  const spare = Math.max((most - least) / 8, price / 200);
  const range = useShownRange(
    grip ? { low: Math.min(grip.low, least), high: Math.max(grip.high, most) } : { low: least - spare, high: most + spare },
  );
  // The top is 0, so higher prices have smaller values.
  const getY = (value: number) => ((range.high - value) / (range.high - range.low)) * plotHeight;
  // A single point would divide by zero, so it goes straight to the position of now.
  const getX = (index: number) => (points.length > 1 ? (index / (points.length - 1)) * now : now);

  const path = points.map(({ close }, index) => `${index ? 'L' : 'M'}${getX(index).toFixed(1)} ${getY(close).toFixed(1)}`).join('');
  const [first] = points;
  const color = price < first!.close ? colors.negative : colors.positive;
  const last = findLastAt(points, target);

  // Keeps the range as it is on the screen, even in the middle of an animation, so that the line
  // stays under the finger.
  const start = useEventCallback(() => {
    interaction.begin();
    hold({ ...range, target });
  });
  const move = useEventCallback((distance: number) => {
    const held = latestGrip.current;
    if (!held) return;
    const unit = (held.high - held.low) / plotHeight;
    const step = getRoundStep(unit, precision);
    // Distance grows downwards, hence the minus. It counts from the price at the start of the
    // drag, so rounding doesn't add up. With 100 to 200 held over 200 points, a unit is 0.5, and
    // 30 points up from 150 give 165. The lower limit of one step keeps the price above zero.
    onDrag(Math.max(step, round(Math.round((held.target - distance * unit) / step) * step, precision)));
  });
  // Without a grip the range fits itself to the prices again, in an animation.
  const end = useEventCallback(() => {
    interaction.end();
    hold(undefined);
  });
  const pan = usePanGesture({
    activeOffsetY: [-2, 2],
    // Gesture callbacks may run on the UI thread as worklets, while these handlers set React state
    // and so have to be scheduled on the RN side.
    onActivate: () => scheduleOnRN(start),
    onUpdate: ({ translationY }) => scheduleOnRN(move, translationY),
    onDeactivate: () => scheduleOnRN(end),
  });

  const [priceY, targetY] = [getY(price), getY(target)];
  // -1 if the target is above the price, otherwise 1. It turns the arrow round and moves the price
  // label to the side away from the target when the two are close.
  const side = targetY < priceY ? -1 : 1;
  // Below this distance there is no room for the arrow between the point and the line. With
  // several targets there is no single way to point.
  const hasArrow = targets.length === 1 && Math.abs(targetY - priceY) > 30;
  const label =
    last && last.timestamp * Time.SECOND < ServerTime.now() - Time.DAY && targets.length === 1
      ? translate('price-alert.chart.last-there', { date: formatDate(last.timestamp * Time.SECOND) })
      : undefined;
  // Keeps the centred label off the left edge and away from the one for now. At a width of 400,
  // now is at 292, so the centre stays within 70 and 217. At 120 or less the date of the first day
  // gives way to it.
  const labelX = last && Math.min(Math.max(getX(last.index), 70), now - 75);
  return (
    <CoreView width={width} height={height}>
      <Svg width={width} height={plotHeight} style={{ overflow: 'visible' }}>
        <Path d={path} fill="none" stroke={color} strokeWidth={1.75} strokeLinejoin="round" />
        {targets.map((value, index) => (
          <Line
            key={index}
            x1={0}
            x2={width}
            y1={getY(value)}
            y2={getY(value)}
            stroke={colors.brand}
            strokeWidth={1.5}
            strokeDasharray="2 5"
            strokeLinecap="round"
          />
        ))}
        {hasArrow && (
          <Path
            d={`M${now} ${priceY + side * 10}V${targetY - side * 7}M${now - 4} ${targetY - side * 11}l4 ${side * 4} 4 ${-side * 4}`}
            fill="none"
            stroke={colors.brand}
            strokeWidth={1.5}
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        )}
        {label && <Circle cx={getX(last!.index)} cy={targetY} r={4} fill={colors.mainBackground} stroke={colors.brand} strokeWidth={1.5} />}
        <Circle cx={now} cy={priceY} r={5} fill={color} stroke={colors.mainBackground} strokeWidth={2} />
      </Svg>
      {targets.length === 1 && (
        <CoreText.CaptionStrong
          plain
          color="text1"
          textTransform="none"
          monospacedDigits
          lineHeight={18}
          allowFontScaling={false}
          position="absolute"
          left={now + 11}
          top={priceY - 9 + (Math.abs(targetY - priceY) < 24 ? -24 * side : 0)}
        >
          {formatPrice(price)}
        </CoreText.CaptionStrong>
      )}
      <GestureDetector gesture={pan} touchAction="none">
        <CoreView
          position="absolute"
          right={10}
          top={targetY - HANDLE.height / 2}
          {...HANDLE}
          borderRadius={HANDLE.height / 2}
          backgroundColor="brand"
          alignItems="center"
          justifyContent="center"
          hitSlop={20}
          accessible
          role="slider"
          aria-label={translate('price-alert.chart.target')}
          aria-valuetext={formatPrice(target)}
          testID="price-alert-handle"
          {...getStepActions((difference) => onStep(difference > 0 ? 1 : -1))}
        >
          <Svg width={16} height={20}>
            <Path
              d="M4 7l4-4 4 4M4 13l4 4 4-4"
              fill="none"
              stroke={colors.mainBackground}
              strokeWidth={1.8}
              strokeLinecap="round"
              strokeLinejoin="round"
            />
          </Svg>
        </CoreView>
      </GestureDetector>
      {past[0] && (labelX === undefined || !label || labelX > 120) && (
        <ChartLabel left={20}>{formatDate(past[0].timestamp * Time.SECOND)}</ChartLabel>
      )}
      {label && <ChartLabel center={labelX}>{label}</ChartLabel>}
      <ChartLabel center={now}>{translate('price-alert.chart.now')}</ChartLabel>
    </CoreView>
  );
}

const LABEL_WIDTH = 130;

/**
 * A given left edge wins and aligns the text left. Otherwise the box is centred: around 292 it
 * starts at 292 - 65 = 227.
 */
const ChartLabel = ({ left, center = 0, children }: { left?: number; center?: number; children: string }) => (
  <CoreText.Caption
    allowFontScaling={false}
    lineHeight={18}
    numberOfLines={1}
    position="absolute"
    bottom={0}
    left={left ?? center - LABEL_WIDTH / 2}
    width={LABEL_WIDTH}
    textAlign={left === undefined ? 'center' : 'left'}
    pointerEvents="none"
  >
    {children}
  </CoreText.Caption>
);
