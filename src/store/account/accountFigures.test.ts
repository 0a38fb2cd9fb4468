import { NotReadyToTradeAccountCash } from '@/core/api/interceptors';
import type { Cash } from '@/core/schemas/accountSummaries';
import type { OpenPosition } from '@/core/schemas/openPosition';
import {
  calculateCfdGrossPpl,
  calculateCfdResultBreakdownTotal,
  extractIsPieOnlyPosition,
  extractPositionManualQuantity,
  getAllocations,
  getCfdAllocationItems,
  getCfdTotal,
  getCurrentResult,
  getEquityAllocationItems,
  getFreeForStocks,
  getFreeFunds,
  getFundsReservedForOrders,
  getLockedQuantity,
  getPortfolioValue,
  getSellableQuantity,
  getTotalQuantity,
  getTradableFunds,
} from './accountFigures';

const invest: Cash = {
  ppl: 12.3,
  result: 40.1,
  total: 1112.4,
  blockedForStocks: 100,
  pieCash: 20,
  stockInvestment: 780.1,
  investPot: 150,
  spendingPot: 50,
  netDeposit: 1060,
};
const cfd: Cash = { ppl: -3, result: 0, total: 500, free: -5, margin: 502 };
const bare: Cash = { ppl: 0, result: 0, total: 0, investPot: null, free: null };

const open = (fields: Partial<OpenPosition>): OpenPosition => ({
  category: 'open-position',
  code: 'A',
  positionId: 'a',
  humanId: 'a',
  ppl: 0,
  quantity: 10,
  averagePrice: 1,
  ...fields,
});

test.each<[string, unknown, unknown]>([
  ['the value of the holdings and of the cash in pies', getPortfolioValue(invest), 812.4],
  ['no cash in pies', getPortfolioValue({ ...invest, pieCash: null }), 792.4],
  ['an unknown investment', getPortfolioValue(bare), undefined],
  ['an account that holds nothing yet', getPortfolioValue(NotReadyToTradeAccountCash), 0],
  ['the result of all that was ever held', getCurrentResult(invest), 52.4],
  ['free for stocks', [getFreeForStocks(invest), getFreeForStocks(bare)], [150, undefined]],
  ['reserved', [getFundsReservedForOrders(invest), getFundsReservedForOrders(bare)], [100, undefined]],
  ['free funds', [getFreeFunds(invest, false), getFreeFunds(cfd, true), getFreeFunds(bare, true)], [150, -5, undefined]],
  [
    'tradable funds',
    [
      getTradableFunds(invest, 'ISA'),
      getTradableFunds(cfd, 'CFD'),
      getTradableFunds(invest, 'CASH_ISA'),
      getTradableFunds(invest, undefined),
    ],
    [150, -5, undefined, undefined],
  ],

  ['a gross result', [calculateCfdGrossPpl({ ppl: 10, fxFee: 1.5 }), calculateCfdGrossPpl({ ppl: 10 })], [8.5, 10]],
  ['a total with one adjustment', calculateCfdResultBreakdownTotal({ ppl: 10, dividendAdjustments: -2 }), 8],
  ['a total without result', calculateCfdResultBreakdownTotal({ ppl: undefined, overnightInterest: -2 }), undefined],
  ['a sum without the noise of adding', getCfdTotal([open({ ppl: 0.1 }), open({ ppl: 0.2 })], 'totalPpl'), 0.3],
  ['the fees of positions without any', getCfdTotal([open({})], 'totalFxFee'), undefined],
  ['the fee of one of two', getCfdTotal([open({}), open({ fxFee: 2 })], 'totalFxFee'), 2],
  ['positions that cancel out', getTotalQuantity([open({ quantity: 0.3 }), open({ quantity: -0.1 }), open({ quantity: -0.2 })]), 0],
])('%s', (_, figure, expected) => expect(figure).toEqual(expected));

test('the parts of an invest account make the whole', () => {
  const { total, spendingPot, netDeposit } = invest;
  expect(getFreeForStocks(invest)! + spendingPot! + getFundsReservedForOrders(invest)! + getPortfolioValue(invest)!).toBeCloseTo(total);
  expect(getCurrentResult(invest)).toBeCloseTo(total - netDeposit!);
});

test.each<[string, OpenPosition, { manual: number; isPieOnly: boolean; sellable: number; locked: number }]>([
  ['bought by hand', open({}), { manual: 10, isPieOnly: false, sellable: 10, locked: 0 }],
  ['in pies', open({ autoInvestQuantity: 10, sellableQuantity: 0 }), { manual: 0, isPieOnly: true, sellable: 0, locked: 0 }],
  [
    'in both, partly locked',
    open({ autoInvestQuantity: 4.3, sellableQuantity: 2 }),
    { manual: 5.7, isPieOnly: false, sellable: 2, locked: 3.7 },
  ],
  ['all locked, as a bonus is', open({ sellableQuantity: 0 }), { manual: 10, isPieOnly: false, sellable: 0, locked: 10 }],
])('the parts of a holding: %s', (_, position, { manual, isPieOnly, sellable, locked }) => {
  expect(extractPositionManualQuantity(position)).toBe(manual);
  expect(extractIsPieOnlyPosition(position)).toBe(isPieOnly);
  expect(getSellableQuantity(position)).toBe(sellable);
  expect(getLockedQuantity(position)).toBe(locked);
});

describe('how an account is spread', () => {
  const catalogue = Object.fromEntries(Array.from({ length: 300 }, (_, index) => [`T${index}`, {}]));
  const worth = (...values: number[]) => values.map((value, index) => open({ code: `T${index}`, value, margin: value }));

  test('over instruments, with what is small gathered at the end', () => {
    const items = getEquityAllocationItems(worth(298, 697, 3, 2), catalogue, 4);
    expect(items).toEqual([
      { type: 'instrument', ticker: 'T1', percent: 69.7 },
      { type: 'instrument', ticker: 'T0', percent: 29.8 },
      { type: 'others', percent: 4 },
    ]);
    expect(getEquityAllocationItems(worth(1, 2), catalogue, 4).map(({ type }) => type)).toEqual(['instrument', 'instrument']);
    expect(getEquityAllocationItems([], catalogue, 4)).toEqual([]);
    expect(getEquityAllocationItems(worth(...Array<number>(150).fill(1)), catalogue).at(-1)).toEqual({ type: 'others', percent: 33.33 });
  });

  test('a holding that the catalogue lacks counts, and has no row', () => {
    const positions = [...worth(50), open({ code: 'NEW', value: 150 })];
    expect(getAllocations(positions, catalogue)).toEqual([{ ticker: 'T0', percent: 25 }]);
    expect(getEquityAllocationItems(positions, catalogue).at(-1)).toEqual({ type: 'others', percent: 75 });
  });

  test('of a CFD account, after its free funds', () => {
    expect(getCfdAllocationItems(worth(20, 60), catalogue, 1000, 400)).toEqual([
      { type: 'freeFunds', percent: 40 },
      { type: 'instrument', ticker: 'T1', percent: 45 },
      { type: 'instrument', ticker: 'T0', percent: 15 },
    ]);
    expect(getCfdAllocationItems(worth(20, 60), catalogue)[0]).toEqual({ type: 'instrument', ticker: 'T1', percent: 75 });
    expect(getCfdAllocationItems([], catalogue, 1000, 1200)).toEqual([{ type: 'freeFunds', percent: 100 }]);
    // Of an account that owes more than it has, nothing is free.
    expect(getCfdAllocationItems(worth(20, 60), catalogue, -100, -300)[0]).toEqual({ type: 'instrument', ticker: 'T1', percent: 75 });
  });
});
