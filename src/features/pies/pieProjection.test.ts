import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import type { CalendarDate } from '@/core/util/calendarDate';
import { type ProjectionInput, calculatePieAar, calculateProjectedValue, projectValues } from './pieProjection';

const monthly: RecurringInterval = { paymentPeriodicity: 'MONTH', executionDayOfMonth: 15 };
const halfYearly: RecurringInterval = { paymentPeriodicity: 'SIX_MONTHS', executionDayOfMonth: 15 };
const project = (change: Partial<ProjectionInput>) =>
  calculateProjectedValue({
    startDate: '2026-01-15',
    endDate: '2027-01-15',
    initialInvestmentAmount: 0,
    recurringDepositAmount: 100,
    recurringInterval: monthly,
    averageAnnualReturn: 0,
    ...change,
  });

test.each<[what: string, change: Partial<ProjectionInput>, deposits: number]>([
  ['from the next one to that of the last day', {}, 12],
  ['a day before it', { endDate: '2027-01-14' }, 11],
  ['in short months on their last day', { recurringInterval: { ...monthly, executionDayOfMonth: 31 }, endDate: '2026-02-28' }, 2],
  ['every half year', { recurringInterval: { paymentPeriodicity: 'SIX_MONTHS', executionDayOfMonth: 1 }, endDate: '2027-02-01' }, 3],
  ['every day', { recurringInterval: { paymentPeriodicity: 'DAY' }, endDate: '2026-01-25' }, 10],
  ['Thursdays', { recurringInterval: { paymentPeriodicity: 'WEEK', executionDayOfWeek: 'THURSDAY' }, endDate: '2026-02-05' }, 3],
  ['every other', { recurringInterval: { paymentPeriodicity: 'TWO_WEEKS', executionDayOfWeek: 'FRIDAY' }, endDate: '2026-02-13' }, 3],
  ['from one that is still to come today', { recurringInterval: halfYearly, nextDepositDate: '2026-01-15' }, 3],
  ['from one of months that have begun', { recurringInterval: halfYearly, nextDepositDate: '2026-06-15' }, 2],
  ['none before the end', { recurringInterval: halfYearly, nextDepositDate: '2026-06-15', endDate: '2026-06-14' }, 0],
  ['none in a plan that ends before it starts', { endDate: '2025-01-01' }, 0],
])('without a return it comes to its deposits: %s', (_what, change, deposits) => {
  expect(project({ initialInvestmentAmount: 50, additionalInvestment: 5, ...change })).toBeCloseTo(55 + 100 * deposits, 6);
});

test('what is there grows from the start, and each deposit from its day', () => {
  expect(project({ initialInvestmentAmount: 1000, recurringDepositAmount: 0, averageAnnualReturn: 10, endDate: '2036-01-15' })).toBeCloseTo(
    1000 * 1.1 ** 10,
    0,
  );
  // One by one, by the month.
  const oneByOne = Array.from({ length: 120 }, (_, index) => 100 * 1.07 ** (index / 12)).reduce((sum, value) => sum + value, 0);
  expect(project({ averageAnnualReturn: 7, endDate: '2036-01-15' })).toBeCloseTo(oneByOne, 0);
  expect(project({ averageAnnualReturn: -100 })).toBeCloseTo(100);
});

test('the curve ends where the plan does', () => {
  const input = { startDate: '2026-01-15', endDate: '2030-01-15', initialInvestmentAmount: 10, recurringDepositAmount: 20 } as const;
  const plan = { ...input, recurringInterval: monthly, averageAnnualReturn: 5 };
  const points = projectValues(plan, 5);
  expect(points.map(({ date }) => date.slice(0, 4))).toEqual(['2026', '2027', '2028', '2029', '2030']);
  expect([points[0]?.value, points.at(-1)?.value]).toEqual([10, calculateProjectedValue(plan)]);
  expect(projectValues({ ...plan, endDate: plan.startDate as CalendarDate }, 5)).toHaveLength(1);
});

test('the curve of a plan that is paid today begins with that', () => {
  const plan = { startDate: '2026-01-15', endDate: '2027-01-15', initialInvestmentAmount: 5, recurringDepositAmount: 20 } as const;
  const points = projectValues({ ...plan, recurringInterval: halfYearly, nextDepositDate: '2026-01-15', averageAnnualReturn: 0 }, 13, true);
  expect([points[0], points.at(-1)]).toEqual([
    { date: '2026-01-15', value: 25 },
    { date: '2027-01-15', value: 65 },
  ]);
});

test('a curve drawn from deposit to deposit has no steps', () => {
  const plan = { startDate: '2026-01-20', endDate: '2027-01-20', initialInvestmentAmount: 0, recurringDepositAmount: 20 } as const;
  const points = projectValues({ ...plan, recurringInterval: monthly, averageAnnualReturn: 0 }, 13, true);
  expect(points.slice(1, -1).map(({ date, value }) => [date.slice(8), value])).toEqual(
    points.slice(1, -1).map((_, index) => ['15', 20 * (index + 1)]),
  );
});

test("a pie's return is its slices' by target share, without those that were removed", () => {
  const slices = [
    { ticker: 'A', expectedShare: 0.75 },
    { ticker: 'B', expectedShare: 0.25 },
    { ticker: 'GONE', expectedShare: 0 },
  ];
  expect(calculatePieAar({ A: 8, B: 4 }, slices)).toBe(7);
  expect([calculatePieAar({ A: 8 }, slices), calculatePieAar({}, [])]).toEqual([undefined, undefined]);
});
