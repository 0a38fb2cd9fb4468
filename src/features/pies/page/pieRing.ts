import { type DefaultArcObject, arc, pie } from 'd3-shape';
import { getPadAngle } from '@/core/ui/components/PieChart';
import { PieSize, PieSizeConfig } from '../pieSizes';

/** Only how the shares relate matters: fractions or percents. */
export type PieCompositionSlice = { ticker: string; expectedShare: number; currentShare: number };

export type RingSlice = {
  ticker: string;
  /** In radians, clockwise from the top. */
  startAngle: number;
  endAngle: number;
  /** What would be filled if the slice held its target. */
  channel?: string;
  path: string;
  /** What it holds beyond its target. */
  excess?: string;
};

type Options = {
  renderAllSlicesAsBalanced: boolean;
  /** Stands out from the others. */
  raisedTicker?: string;
  /** What the target shares come to once all of the pie is given away; less leaves a gap at the end. */
  total?: number;
};

const RAISED_BY = 8;
/** A thinner band isn't seen as one. */
const LEAST_EXCESS = 3.5;
const LEAST_IN_GAPS = 1.5;

/** The angle tells the target, the thickness how much of it is there. */
export function getPieRing(
  slices: readonly PieCompositionSlice[],
  size: PieSize,
  { renderAllSlicesAsBalanced, raisedTicker, total = 0 }: Options,
): { slices: RingSlice[]; missingFrom: number } {
  const { size: diameter, overweightSize, balancedSliceThickness: thickness } = PieSizeConfig[size];
  const isSmall = size <= PieSize.Small;
  const radius = diameter / 2;
  const inner = radius - thickness;
  const isEmpty = !renderAllSlicesAsBalanced && slices.every(({ currentShare }) => currentShare === 0);

  const padAngle =
    (getPadAngle({ slices: slices.length, startAngle: 0, endAngle: 360, maxSlicePaddingAngle: isSmall ? 6 : 2 }) * Math.PI) / 180;
  // An instrument that was removed from the pie, but is still held, keeps a place of what is held.
  const shares = slices.map(({ expectedShare, currentShare }) => expectedShare || currentShare);
  const given = shares.reduce((sum, share) => sum + share, 0);
  const endAngle = total > given ? (2 * Math.PI * given) / total : 2 * Math.PI;
  // A tiny one would be lost between the gaps.
  const least = (given * LEAST_IN_GAPS * padAngle) / endAngle;
  const lengths = shares.map((share) => share && Math.max(share, least));
  const arrange = pie<number>().sort(null).endAngle(endAngle);
  const draw = arc<DefaultArcObject>().cornerRadius(isSmall ? 1 : 3);

  const placed = arrange(lengths).map(({ startAngle, endAngle: end }, index): RingSlice => {
    const { ticker, expectedShare, currentShare } = slices[index]!;
    const band = (innerRadius: number, outerRadius: number) =>
      draw.padRadius(radius)({ innerRadius, outerRadius, startAngle, endAngle: end, padAngle: slices.length > 1 ? padAngle : 0 }) ?? '';
    const place = { ticker, startAngle, endAngle: end };
    const channel = band(inner, radius);
    if (isEmpty) return { ...place, channel, path: band(inner, inner + Math.max(1.2, thickness / 4)) };

    const fill = renderAllSlicesAsBalanced ? 1 : expectedShare > 0 ? currentShare / expectedShare : Infinity;
    const height = thickness * (1 - 0.8 * Math.min(1, Math.max(0, 1 - fill) / 0.5));
    const excess = Math.min(1, (fill - 1) / 0.5) * (overweightSize / 2 - radius);
    return {
      ...place,
      ...(fill < 0.98 && { channel }),
      path: band(inner, inner + height + (ticker === raisedTicker ? RAISED_BY : 0)),
      ...(excess > LEAST_EXCESS && { excess: band(radius + 2, radius + excess + 1) }),
    };
  });
  return { slices: placed, missingFrom: endAngle };
}

/** Which slice lies there; `x` and `y` count from the ring's middle. */
export function findSliceAt(slices: readonly RingSlice[], size: PieSize, x: number, y: number): RingSlice | undefined {
  const { size: diameter, overweightSize, balancedSliceThickness } = PieSizeConfig[size];
  const distance = Math.hypot(x, y);
  // Fingers are wider than a slice is thick.
  if (distance < diameter / 2 - balancedSliceThickness - 15 || distance > overweightSize / 2 + 10) return undefined;
  const angle = (Math.atan2(x, -y) + 2 * Math.PI) % (2 * Math.PI);
  return slices.find(({ startAngle, endAngle }) => angle >= startAngle && angle < endAngle);
}
