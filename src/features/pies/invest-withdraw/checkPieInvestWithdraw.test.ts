/*
 * Checks the rules behind investing in a pie and withdrawing from it, without rendering or
 * fetching anything. One table feeds variations of a valid investment to the check and compares
 * the type of the first problem found. The other tests follow a custom split: which slices can be
 * traded, which orders come of it, and what is left of it after the reducer has handled a series
 * of actions.
 */
import type { PieSlice } from '@/core/schemas/pies';
import { checkPieInvestWithdraw } from './checkPieInvestWithdraw';
import { findTradedSlices, generateOrdersForCustomDistribution, getCustomDistribution } from './customDistribution';
import { type OpenPieInvestWithdraw, type PieInvestWithdrawState, pieInvestWithdrawSlice } from './pieInvestWithdrawSlice';

/**
 * The percentage follows from the change, so a change of 0 also gives 0 percent, which exempts a
 * slice from the minimum trade value.
 */
const order = (ticker: string, change: number, allShares = false) => ({ ticker, change, percent: change / 100, allShares });
/**
 * Valid as it stands: 100 minus 0 pie cash is just covered by 100 of free funds, and both orders
 * exceed the minimum of 1. Each row changes only what it is about.
 */
const input: Parameters<typeof checkPieInvestWithdraw>[0] = {
  mode: 'invest',
  amount: 100,
  withdrawAll: false,
  isCustom: false,
  isDistributionComplete: true,
  fetchFailed: false,
  isWaitingForOrders: false,
  usedPieCash: 0,
  freeFunds: 100,
  minAmount: 4,
  tickers: ['A', 'B'],
  dataByTicker: { A: order('A', 60), B: order('B', 40) },
  minInstrumentTradeValue: 1,
  // Matters for custom withdrawals alone. With the leeway of 1%, up to 50.5 passes: 50.02 does, 60
  // doesn't.
  getHeldValue: () => 50,
};
/**
 * No free funds, since a withdrawal must not depend on them. The amount of 100 is kept from the
 * input unless a row replaces it.
 */
const withdrawal = { mode: 'withdraw', maxAmount: 250, freeFunds: 0 } as const;

// Rows with two faults at once pin the order of the checks. With amount 3, minimum 4 and maximum
// 2, the least withdrawal drops to 2, so the answer is the maximum, not the minimum.
test.each<[string, Partial<typeof input>, string | undefined]>([
  ['exactly the free money', {}, undefined],
  ['a penny more than there is', { amount: 100.01 }, 'insufficient-funds'],
  ['more than there is, of which the pie pays a part', { amount: 130, usedPieCash: 30 }, undefined],
  ['nothing', { amount: 0 }, 'zero-amount'],
  ['only what the pie has itself, and too little', { amount: 2, usedPieCash: 2 }, 'zero-amount'],
  ['only what the pie has itself', { amount: 30, usedPieCash: 30, freeFunds: 0 }, undefined],
  ['an unfinished split, before all else', { isCustom: true, isDistributionComplete: false, amount: 0 }, 'distribution'],
  ['an amount whose orders are unknown', { fetchFailed: true, amount: 900 }, 'fetch-failed'],
  [
    'what only the orders of an earlier amount say',
    { amount: 130, dataByTicker: { A: order('A', 0.5) }, isWaitingForOrders: true },
    undefined,
  ],
  ['an order that is too small', { dataByTicker: { A: order('A', 99.5), B: order('B', 0.5) } }, 'instrument-min'],
  ['a slice that gets nothing', { dataByTicker: { A: order('A', 100), B: order('B', 0) } }, undefined],
  ['less than can be taken out', { ...withdrawal, amount: 3 }, 'min-amount'],
  ['more than a pie has that is worth less than that', { ...withdrawal, amount: 3, maxAmount: 2 }, 'max-amount'],
  ['more than can be taken out', { ...withdrawal, amount: 251 }, 'max-amount'],
  ['more of a slice than there is', { ...withdrawal, isCustom: true }, 'instrument-max'],
  [
    'all of each slice, whose price has fallen since',
    { ...withdrawal, isCustom: true, dataByTicker: { A: order('A', 50.02), B: order('B', 49.98) } },
    undefined,
  ],
  [
    'everything, also where that is little',
    { ...withdrawal, amount: 3, withdrawAll: true, dataByTicker: { A: order('A', 0.4, true), B: order('B', 2.6, true) } },
    undefined,
  ],
])('%s', (_, changes, expected) => expect(checkPieInvestWithdraw({ ...input, ...changes })?.type).toBe(expected));

test("a withdrawal that the pie's cash pays sells nothing, and a larger one sells what the customer says", () => {
  // B is worth 0, so a withdrawal has nothing to take from it and it must get no order.
  const slice = (ticker: string, priceAvgValue: number) => ({ ticker, expectedShare: 0.5, result: { priceAvgValue } }) as PieSlice;
  const slices = [slice('A', 50), slice('B', 0)];
  const state = {
    open: true,
    mode: 'withdraw',
    amount: 20,
    tickers: ['A'],
    dataByTicker: { A: order('A', 15) },
  } as unknown as OpenPieInvestWithdraw;
  // The 15 entered for A is still in the state, but 20 of cash covers the whole amount, so it is
  // ignored.
  expect(generateOrdersForCustomDistribution(state, 20, slices)).toEqual({ usedPieCash: 20, orders: [] });
  // The cash is needed twice: as an argument for the orders, and in the state for the
  // distribution, where 35 - 20 leaves 15 to share out.
  const larger = { ...state, amount: 35, usedPieCash: { change: 20, percent: 0.57 } };
  expect(generateOrdersForCustomDistribution(larger, 20, slices)).toEqual({
    usedPieCash: 20,
    orders: [{ ticker: 'A', change: 15, allShares: false }],
  });
  expect(getCustomDistribution(larger)).toEqual({ total: 15, given: 15 });
});

test('money is shared out only among what can be bought', () => {
  const slice = (ticker: string, ...severities: PieSlice['issues'][number]['severity'][]) =>
    ({ ticker, expectedShare: 0.25, issues: severities.map((severity) => ({ name: 'ANY', severity })) }) as unknown as PieSlice;
  // A has no issues and passes; C shows that a single issue beyond an informative one is enough to
  // rule a slice out.
  const slices = [slice('A'), slice('B', 'INFORMATIVE'), slice('C', 'INFORMATIVE', 'REVERSIBLE'), slice('D', 'IRREVERSIBLE')];
  expect(findTradedSlices(slices, 'invest').map(({ ticker }) => ticker)).toEqual(['A', 'B']);
});

test('who takes out less than everything after all splits it anew, unless the sale of everything was never on display', () => {
  const { open, setAmount, setOrderChange, setWithdrawAll, setOrders } = pieInvestWithdrawSlice.actions;
  const limits = { minInstrumentTradeValue: 1, minAmount: 1, maxAmount: 100 };
  const opening = open({ ...limits, mode: 'withdraw', pieId: 1, sourceUI: '', distributionType: 'CUSTOM', tickers: ['A', 'B'] });
  const everything = setOrders({ orders: [order('A', 60, true), order('B', 40, true)], usedPieCash: 0 });
  const start = [opening, setAmount(20), setOrderChange({ ticker: 'A', change: 20 }), setWithdrawAll(100)];
  // Runs the real reducer from the closed state, so the opening action has to come first: a closed
  // state reports 0 given.
  const getGiven = (...actions: Parameters<typeof pieInvestWithdrawSlice.reducer>[1][]) =>
    getCustomDistribution(actions.reduce<PieInvestWithdrawState>(pieInvestWithdrawSlice.reducer, { open: false })).given;
  // The sale of everything had no orders yet, so the 20 given to A survives.
  expect(getGiven(...start, setAmount(20))).toBe(20);
  // Here the orders of 60 and 40 had replaced the customer's own figures, and the split starts
  // again from 0.
  expect(getGiven(...start, everything, setAmount(20))).toBe(0);
});
