import { area, curveMonotoneX, line } from 'd3-shape';
import { useId, useState } from 'react';
import Svg, { Circle, Defs, Line, LinearGradient, Path, Stop } from 'react-native-svg';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';
import { useColors } from '../theme';

type Props = Pick<CoreViewProps, 'aria-label'> & {
  /** From the left (0) to the right (1). */
  points: readonly { at: number; value: number }[];
  /** Beneath; the last one is where the curve leads to. */
  labels: readonly { at: number; text: string }[];
  formatValue: (value: number) => string;
  height: number;
};

const SCALE_WIDTH = 56;
const LABELS_HEIGHT = 28;
const TOP = 22;
/** Enough for a whole date in any language. The last one lies half beneath the scale. */
const LABEL_WIDTH = 2 * SCALE_WIDTH - 4;

/** Round values, three at most, of which none is lost between two others. */
function getScale(max: number): number[] {
  const magnitude = 10 ** Math.floor(Math.log10(max / 3));
  const step = [1, 2, 5, 10].map((factor) => factor * magnitude).find((candidate) => max / candidate < 4) ?? max;
  return [1, 2, 3].map((count) => count * step).filter((value) => value <= max * 1.02);
}

/** What something may come to. The end always stands at the same height, so that the curve never jumps while what it comes of changes. */
export function ProjectionChart({ points, labels, formatValue, height, ...props }: Props) {
  const colors = useColors();
  const id = useId();
  const [width, setWidth] = useState(0);
  const max = Math.max(...points.map(({ value }) => value));
  const right = width - SCALE_WIDTH;
  const bottom = height - LABELS_HEIGHT;
  const toX = (at: number) => at * right;
  const toY = (value: number) => (max > 0 ? bottom - (value / max) * (bottom - TOP) : bottom);
  const last = points.at(-1);

  type Point = (typeof points)[number];
  const x = ({ at }: Point) => toX(at);
  const y = ({ value }: Point) => toY(value);
  const outline = line<Point>(x, y).curve(curveMonotoneX)(points) ?? undefined;
  const surface = area<Point>(x, bottom, y).curve(curveMonotoneX)(points) ?? undefined;

  return (
    <CoreView {...props} role="img" height={height} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {width > 0 && last && (
        <>
          <Svg width={width} height={height} aria-hidden>
            <Defs>
              <LinearGradient id={`${id}line`} x1="0" y1="0" x2="1" y2="0">
                <Stop offset="0" stopColor={colors.brand} stopOpacity={0.3} />
                <Stop offset="1" stopColor={colors.brand} />
              </LinearGradient>
              <LinearGradient id={`${id}surface`} x1="0" y1="0" x2="0" y2="1">
                <Stop offset="0" stopColor={colors.brand} stopOpacity={0.2} />
                <Stop offset="1" stopColor={colors.brand} stopOpacity={0.03} />
              </LinearGradient>
            </Defs>
            <Path d={surface} fill={`url(#${id}surface)`} />
            <Path d={outline} fill="none" stroke={`url(#${id}line)`} strokeWidth={2} />
            <Line x1={right} y1={0} x2={right} y2={bottom} stroke={colors.brand} strokeWidth={2} strokeDasharray="2 3" />
            <Circle cx={right} cy={toY(last.value)} r={5} fill={colors.brand} stroke={colors.mainBackground} strokeWidth={2} />
          </Svg>
          {max > 0 &&
            getScale(max).map((value) => (
              <CoreText.TinyCaption
                key={value}
                aria-hidden
                plain
                monospacedDigits
                numberOfLines={1}
                color="text2"
                position="absolute"
                right={0}
                top={toY(value) - 8}
              >
                {formatValue(value)}
              </CoreText.TinyCaption>
            ))}
          {labels.map(({ at, text }, index) => {
            const isLast = index === labels.length - 1;
            return (
              <CoreText.TinyCaption
                key={text}
                aria-hidden
                plain
                numberOfLines={1}
                color={isLast ? 'brand' : 'text2'}
                position="absolute"
                bottom={0}
                width={LABEL_WIDTH}
                left={at === 0 ? 0 : toX(at) - LABEL_WIDTH / 2}
                textAlign={at === 0 ? 'left' : 'center'}
              >
                {text}
              </CoreText.TinyCaption>
            );
          })}
        </>
      )}
    </CoreView>
  );
}
