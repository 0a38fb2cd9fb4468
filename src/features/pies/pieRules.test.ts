import { type Pie, PieSchema } from '@/core/schemas/pies';
import type { InstrumentsByTicker } from '@/features/instruments/instrument';
import { getIsPieOrderWithdrawAll, getPieWithdrawStepRanges } from './invest-withdraw/pieWithdrawal';
import { getPieFileName, writePieAsCsv } from './menu/savePieToCsv';
import { getExportInvestmentsPayload, getImportInvestmentsPayload } from './movePieHoldings';
import { extractIsPieActionInProgress, extractPieBalanceScore } from './pieFacts';
import { type PieGoalStatus, getPieGoalStatus } from './pieGoalStatus';
import { InstitutionalPieSchema, PieActionOrderSchema } from './pieSchemas';
import { getArePieSlicesDifferent, getPieSlicesForType, sortPieSlices } from './pieSlices';

const record = {
  id: 1,
  balanceState: { status: 'BALANCED', canRebalance: true },
  progress: 0.2,
  result: { priceAvgInvestedValue: 90, priceAvgValue: 100, priceAvgResult: 10, priceAvgResultCoef: 0.1111, cash: 0 },
  dividendDetails: { gained: 1.5, inCash: 0, reinvested: 1.5 },
  settings: {
    name: '=1+1',
    creationDate: '2026-01-01T00:00:00Z',
    goal: 1000,
    endDate: '2027-01-01T23:00:00Z',
    recurringPayment: { id: 5, amount: 75, active: true, periodicity: 'MONTH', executionDayOfMonth: 2 },
  },
  instruments: [
    {
      ticker: 'A',
      expectedShare: 1,
      currentShare: 1,
      ownedQuantity: 0.5,
      result: { priceAvgInvestedValue: 90, priceAvgValue: 100, priceAvgResult: 10 },
      issues: [],
    },
  ],
  action: { id: 1, type: 'NEWER', status: 'NEWER', progress: 0.5 },
};

const issues = [{ name: 'SUSPENDED', severity: 'REVERSIBLE' }];
test.each([
  ['BALANCED', 0.466, [], 'BALANCED'],
  ['PERFECTLY_BALANCED', 0.41, issues, 'PERFECTLY_BALANCED'],
  ['PERFECTLY_BALANCED', 0.3, issues, 'PARTLY_BALANCED'],
  ['VERY_UNBALANCED', 0.3, issues, 'VERY_UNBALANCED'],
])('called %s by the service, with %d of a target of 0.4', (status, currentShare, found, score) => {
  const [slice] = record.instruments;
  const instruments = [{ ...slice, expectedShare: 0.4, currentShare, issues: found }];
  expect(extractPieBalanceScore(PieSchema.parse({ ...record, balanceState: { status, canRebalance: false }, instruments }))).toBe(score);
});

test('newer words of the service are read where they do no harm, and days stay days', () => {
  const pie = PieSchema.parse(record);
  expect(pie.action).toMatchObject({ type: 'UNKNOWN', status: 'UNKNOWN' });
  expect(pie.settings).toMatchObject({ endDate: '2027-01-01', recurringPayment: { paymentPeriodicity: 'MONTH', executionDayOfMonth: 2 } });
  const isRead = (settings: object) => PieSchema.safeParse({ ...record, settings: { ...record.settings, ...settings } }).success;
  expect(
    [{ autoInvestDistributionType: 'CUSTOM' }, { autoInvestDistributionType: 'BY_TARGETS' }, { iconType: 'NEWER' }].map(isRead),
  ).toEqual([true, true, true]);
  // A graver issue costs nobody their pie.
  const instruments = [{ ...record.instruments[0], issues: [...issues, { name: 'NEWER', severity: 'NEWER' }] }];
  expect(PieSchema.parse({ ...record, instruments }).instruments[0]?.issues).toEqual(issues);
  const order = { id: 1, ticker: 'A', status: 'NEWER', isCancellable: true, isCancelling: false, value: 1, allShares: false };
  expect(PieActionOrderSchema.safeParse(order).success).toBe(false);
  const holdings = InstitutionalPieSchema.shape.holdings.parse([
    { ticker: 'SMALL', percent: 0.1 },
    { ticker: 'LARGE', percent: 0.9 },
  ]);
  expect(holdings[0]?.ticker).toBe('LARGE');
});

test('a pie is busy while its action runs, and not with one that has failed half-way', () => {
  const isBusy = (action: object) => extractIsPieActionInProgress(PieSchema.parse({ ...record, action: { ...record.action, ...action } }));
  expect([{ status: 'EXECUTING' }, { status: 'FAILED' }, { progress: 1 }].map(isBusy)).toEqual([true, false, false]);
});

test.each<[what: string, change: Partial<Pie> | ((pie: Pie) => void), status: PieGoalStatus | undefined]>([
  ['up to nine tenths of it', (pie) => void (pie.settings.goal = 1000 / 0.9), 'BEHIND'],
  ['near it', {}, 'ON_TRACK'],
  ['from eleven tenths on', (pie) => void (pie.settings.goal = 1000 / 1.1), 'AHEAD'],
  ['reached, whatever lies ahead', { progress: 1.2 }, 'GOAL_REACHED'],
  ['no progress yet', { progress: null }, undefined],
  ['no goal', (pie) => void (pie.settings.goal = null), undefined],
  ['a plan that rests', (pie) => void (pie.settings.recurringPayment!.active = false), undefined],
])('the goal: %s', (_what, change, status) => {
  const pie = PieSchema.parse(record);
  if (typeof change === 'function') change(pie);
  else Object.assign(pie, change);
  // Without a return the 100 and twelve deposits come to 1000.
  expect(getPieGoalStatus({ A: 0 }, pie, '2026-01-01')).toBe(status);
});

const slice = (ticker: string, expectedShare: number, currentShare?: number, issues = 0) => ({
  ticker,
  expectedShare,
  currentShare,
  issues: Array.from({ length: issues }, () => ({ name: 'X', severity: 'REVERSIBLE' as const })),
});
const slices = [slice('A', 0.2, 0.1), slice('B', 0.5, 0.6), slice('C', 0, 0.1, 1), slice('D', 0.1, 0.1, 1), slice('E', 0.2, 0.1)];

test('each slice stands in one list, sorted as the customer likes', () => {
  const lists = (['with-issues', 'tradable', 'removed'] as const).map((type) => getPieSlicesForType(slices, type));
  expect(lists.map((list) => list.map(({ originalIndex }) => originalIndex))).toEqual([[3], [0, 1, 4], [2]]);
  const names = { A: { fullName: 'Zeta' }, B: { fullName: 'beta' }, E: { fullName: 'Alpha' } } as unknown as InstrumentsByTicker;
  const sorted = (tradable?: 'alphabetical' | 'actual-weight' | 'UNKNOWN') =>
    sortPieSlices(slices, 'tradable', { tradable }, names).map(({ ticker }) => ticker);
  expect([sorted(), sorted('UNKNOWN'), sorted('alphabetical')]).toEqual([
    ['B', 'E', 'A'],
    ['B', 'E', 'A'],
    ['E', 'B', 'A'],
  ]);
});

test('targets differ from a ten-thousandth on, whatever their order', () => {
  const of = (...percents: number[]) => percents.map((percent, index) => ({ ticker: String(index), percent }));
  expect(getArePieSlicesDifferent(of(0.33331, 0.5), of(0.33334, 0.5).toReversed())).toBe(false);
  expect(getArePieSlicesDifferent(of(0.3333), of(0.3334))).toBe(true);
  expect(getArePieSlicesDifferent(of(1), of(1, 0))).toBe(true);
});

test('taking out: the cash, or enough to sell something, or everything', () => {
  const limits = { max: 100, pieCash: 10, withdrawAllThresholdCoef: 0.95 };
  const steps = getPieWithdrawStepRanges({ ...limits, minInvestment: 18 }).map(({ value }) => value);
  expect(steps.filter((value) => value > 9 && value < 20)).toEqual([10, 18]);
  expect(steps.slice(-2)).toEqual([94, 100]);
  expect(steps[steps.length >> 1]).toBe(52);
  const isAll = (amount: number, pieCash = 10) =>
    getIsPieOrderWithdrawAll({ amount, maxAmount: 100, pieCash, withdrawAllThresholdCoef: 0.95 });
  expect([isAll(95.4), isAll(95.5), isAll(99, 100), isAll(100, 100)]).toEqual([false, true, false, true]);
});

test('only as many shares move as were chosen', () => {
  const selected = [
    { ticker: 'A', quantity: 2, allShares: false },
    { ticker: 'GONE', quantity: 1, allShares: false },
  ];
  expect(getImportInvestmentsPayload([slice('A', 0.6), slice('B', 0.4)], selected)).toEqual([
    { ticker: 'A', share: 0.6, quantityChange: 2, allShares: false },
    { ticker: 'B', share: 0.4, quantityChange: 0, allShares: false },
  ]);
  expect(getExportInvestmentsPayload([slice('A', 1)], selected)).toEqual([
    { ticker: 'A', share: 1, quantityChange: -2, allShares: false },
    { ticker: 'GONE', share: 0, quantityChange: -1, allShares: false },
  ]);
});

test('as a spreadsheet a pie keeps its letters and runs nothing that its name says', () => {
  const [header, ...rows] = writePieAsCsv(PieSchema.parse(record)).split('\r\n');
  expect(header).toMatch(/^\ufeffSlice,Name,/);
  expect(rows).toEqual(['A,N/A,90,100,10,0.5,N/A,N/A,N/A', "Total,'=1+1,90,100,10,-,1.5,0,1.5"]);
  const time = new Date('2024-01-31T09:05:00.000Z');
  expect(getPieFileName('My pie: 1/2', time)).toBe('My-pie--1-2-2024-01-31T09-05-00.000Z.csv');
  expect(getPieFileName('100% tech', time)).toBe('100%-tech-2024-01-31T09-05-00.000Z.csv');
});
