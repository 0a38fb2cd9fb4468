import { foreseeShares } from './foreseeShares';

const slice = (ticker: string, expectedShare: number, priceAvgValue: number) => ({
  ticker,
  expectedShare,
  result: { priceAvgValue, priceAvgInvestedValue: 0, priceAvgResult: 0 },
});
const order = (ticker: string, change: number) => ({ ticker, change, allShares: false });

test.each([
  ['each gets to its target, but for the costs', [slice('A', 0.5, 700), slice('B', 0.5, 300)], [0.5, 0.5]],
  [
    'beside one that can’t be bought, the others end up above theirs',
    [slice('A', 0.4, 700), slice('B', 0.4, 300), slice('C', 0.2, 0)],
    [0.5, 0.5, 0],
  ],
])('%s', (_name, slices, shares) => {
  const after = foreseeShares(slices, { buys: [order('B', 199)], sells: [order('A', 200)] });
  after.forEach(({ expectedShare }, index) => expect(expectedShare).toBeCloseTo(shares[index]!, 2));
});
