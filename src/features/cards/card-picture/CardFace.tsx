/*
 * Draws the face of a card: a folded band of fine curves, stroked with a gradient that depends on
 * the card's colour and on whether it is frozen. The path needs no props, so the first render
 * builds it and the module keeps it for all later ones. Cards differ only in gradient, stroke
 * width and size.
 */
import { memo, useId } from 'react';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { fillParent } from '@/core/ui/CoreView';
import type { CardColor } from '../cardSchemas';

type Point = readonly [x: number, y: number];

const LINES = 46;
const STEPS = 30;
/** The middle of the ribbon: the stroke in the middle of our letter. */
const spine: readonly [Point, Point, Point, Point] = [
  [440, 0],
  [210, 30],
  [340, 200],
  [130, 330],
];

function getPoint(t: number): Point {
  const [a, b, c, d] = spine;
  // A cubic Bézier curve, one axis at a time. Its ends, (440, 0) and (130, 330), lie outside the
  // 350 by 221 view box, so the band runs off the card.
  const at = (axis: 0 | 1) => (1 - t) ** 3 * a[axis] + 3 * (1 - t) ** 2 * t * b[axis] + 3 * (1 - t) * t * t * c[axis] + t ** 3 * d[axis];
  return [at(0), at(1)];
}

/** A ribbon of fine lines, turned once. It leaves the corners to the texts and marks. */
function buildRibbon(): string {
  const lines = Array.from({ length: LINES }, (_, line) => {
    const points = Array.from({ length: STEPS + 1 }, (_, step) => {
      const t = step / STEPS;
      const [[x, y], [nextX, nextY]] = [getPoint(t), getPoint(t + 0.002)];
      const length = Math.hypot(nextX - x, nextY - y);
      const away = (92 - 10 * t) * Math.sin(-0.7 + t * 3.3 + ((2 * line) / (LINES - 1) - 1) * 1.25);
      return `${(x - ((nextY - y) / length) * away).toFixed(1)} ${(y + ((nextX - x) / length) * away).toFixed(1)}`;
    });
    return `M${points.join('L')}`;
  });
  return lines.join('');
}
let ribbon: string | undefined;

type Stops = readonly [offset: number, color: string, opacity: number][];
const inOneInk = (ink: string, [start, middle, end]: readonly [number, number, number]): Stops => [
  [0, ink, start],
  [0.5, ink, middle],
  [1, ink, end],
];
const colourful = (middle: string): Stops => [
  [0, '#19C4FF', 0.5],
  [0.4, middle, 1],
  [0.75, '#5A4FF0', 1],
  [1, '#FFA93D', 0.9],
];
const frozen = inOneInk('#DDF1FF', [0.2, 0.5, 0.25]);

/** White and black cards have it in colour, all others tone on tone. */
function getStops(color: CardColor): Stops {
  if (color === 'BLACK') return colourful('#9188FF');
  if (color === 'WHITE') return colourful('#6E64F1');
  return inOneInk(color === 'YELLOW' ? '#12151D' : '#FFFFFF', [0.3, 0.75, 0.4]);
}

/**
 * In units of the view box, which shrink with the picture: at a width of 70, 2.4 comes out as
 * 0.48.
 */
const lineWidths = { big: 0.8, medium: 1, small: 1.4, tiny: 2.4 };

type Props = { width: number; height: number; color: CardColor; size: keyof typeof lineWidths; isFrozen: boolean };

export const CardFace = memo(function CardFace({ width, height, color, size, isFrozen }: Props) {
  // Ids must differ between cards, or one could take another's gradient. Only word characters
  // stay, because the id is also used inside url(#…).
  const id = `ribbon${useId().replace(/\W/g, '')}`;
  return (
    <Svg width={width} height={height} viewBox="0 0 350 221" style={fillParent}>
      <Defs>
        <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1="350" y1="0" x2="170" y2="221">
          {(isFrozen ? frozen : getStops(color)).map(([offset, stopColor, stopOpacity]) => (
            <Stop key={offset} {...{ offset, stopColor, stopOpacity }} />
          ))}
        </LinearGradient>
      </Defs>
      <Path d={(ribbon ??= buildRibbon())} fill="none" stroke={`url(#${id})`} strokeWidth={lineWidths[size]} />
    </Svg>
  );
});
