import type { PieSlice } from '@/core/schemas/pies';
import type { PieRebalanceOrdersSnapshot } from '../pieSchemas';

type Slice = Pick<PieSlice, 'ticker' | 'expectedShare' | 'result'>;

/** Beside what can't be bought or sold now, the other slices don't get to their targets: gives them the share that they do get to. */
export function foreseeShares<S extends Slice>(
  slices: readonly S[],
  { buys, sells }: Pick<PieRebalanceOrdersSnapshot, 'buys' | 'sells'>,
): S[] {
  const changes = new Map([
    ...buys.map(({ ticker, change }) => [ticker, change] as const),
    ...sells.map(({ ticker, change }) => [ticker, -change] as const),
  ]);
  const values = slices.map(({ ticker, result }) => Math.max(0, result.priceAvgValue + (changes.get(ticker) ?? 0)));
  const total = values.reduce((sum, value) => sum + value, 0);
  return slices.map((slice, index) => {
    const share = values[index]! / total || 0;
    // What the orders cost, and prices that move, aren't worth a word.
    return Math.abs(share - slice.expectedShare) < 0.01 ? slice : { ...slice, expectedShare: share };
  });
}
