import type { EditedSlice } from './new-pie/createPieStore';

// Targets are whole ten-thousandths: fractions such as a third never add up to one

export const WholePie = 10_000;

type Share = Pick<EditedSlice, 'expectedShare'>;

export const toParts = ({ expectedShare }: Share): number => Math.round(expectedShare * WholePie);

export const sumParts = (slices: readonly Share[]): number => slices.reduce((sum, slice) => sum + toParts(slice), 0);

const sum = (numbers: readonly number[]): number => numbers.reduce((total, number) => total + number, 0);

/** Whole parts that add up to `total`, as near to the weights as they can be, none of them 0. */
export function divide(total: number, weights: readonly number[]): number[] {
  const whole = sum(weights);
  const ideal = weights.map((weight) => (whole > 0 ? (total * weight) / whole : total / weights.length));
  const parts = ideal.map((part) => Math.max(1, Math.floor(part)));
  let rest = total - sum(parts);
  // Whoever lost most by rounding gets some of the rest; of equals the first.
  const byLoss = parts.map((_, index) => index).toSorted((a, b) => ideal[b]! - parts[b]! - (ideal[a]! - parts[a]!));
  for (const index of byLoss) if (rest > 0) [parts[index]!, rest] = [parts[index]! + 1, rest - 1];
  while (rest < 0) {
    const largest = parts.indexOf(Math.max(...parts));
    if (parts[largest]! <= 1) break;
    [parts[largest]!, rest] = [parts[largest]! - 1, rest + 1];
  }
  return parts;
}

const isKept = ({ expectedShare }: Share): boolean => expectedShare > 0;

function divideAmong<Slice extends Share>(slices: readonly Slice[], getWeight: (slice: Slice) => number): Slice[] {
  const parts = divide(WholePie, slices.filter(isKept).map(getWeight));
  return slices.map((slice) => (isKept(slice) ? { ...slice, expectedShare: parts.shift()! / WholePie } : slice));
}

export const shareEqually = <Slice extends Share>(slices: readonly Slice[]): Slice[] => divideAmong(slices, () => 1);

/** Gives away what is left, or takes back what is too much, from each by its weight. */
export const shareOut = <Slice extends Share>(slices: readonly Slice[]): Slice[] => divideAmong(slices, toParts);

export function areSharedEqually(slices: readonly Share[]): boolean {
  const kept = slices.filter(isKept);
  const equal = shareEqually(kept);
  return kept.every((slice, index) => toParts(slice) === toParts(equal[index]!));
}

export const setTarget = (slices: readonly EditedSlice[], ticker: string, expectedShare: number): readonly EditedSlice[] =>
  slices.map((slice) => (slice.ticker === ticker ? { ...slice, expectedShare } : slice));

const LEAST_NEW_SHARE = 100;

/**
 * Follows what was picked. Targets that nobody has set yet stay equal; else those who come get what is left to give, and 1 %
 * each where there is none. Who goes leaves a gap, or a slice without a target while the pie still holds its shares.
 */
export function pickTickers(slices: readonly EditedSlice[], tickers: readonly string[]): readonly EditedSlice[] {
  const staying = slices.flatMap((slice): EditedSlice[] => {
    if (tickers.includes(slice.ticker)) return [slice];
    return slice.currentShare ? [{ ...slice, expectedShare: 0 }] : [];
  });
  const isComing = (ticker: string) => !slices.some((slice) => slice.ticker === ticker && isKept(slice));
  const coming = tickers.filter(isComing);
  const left = WholePie - sumParts(staying);
  const parts =
    coming.length > 0
      ? divide(
          Math.max(left, coming.length * LEAST_NEW_SHARE),
          coming.map(() => 1),
        )
      : [];
  const getShare = (ticker: string) => parts[coming.indexOf(ticker)]! / WholePie;
  const picked = [
    ...staying.map((slice) => (coming.includes(slice.ticker) ? { ...slice, expectedShare: getShare(slice.ticker) } : slice)),
    ...coming
      .filter((ticker) => !staying.some((slice) => slice.ticker === ticker))
      .map((ticker): EditedSlice => ({ ticker, expectedShare: getShare(ticker), issues: [] })),
  ];
  return areSharedEqually(slices) ? shareEqually(picked) : picked;
}
