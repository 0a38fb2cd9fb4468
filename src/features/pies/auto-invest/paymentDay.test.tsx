import { act, renderHook, screen, waitFor } from '@testing-library/react';
import { type CalendarDate, addDays, getCalendarDateParts, getToday } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { RecurringFirstPayment } from '@/features/payments/RecurringFirstPayment';
import { useGetRecurringPaymentNextExecution } from '@/features/payments/recurringPaymentEndpoints';
import { payments } from '@/features/payments/registerPayments';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { confirmPlanPaymentNow } from '../deposit/confirmPlanPaymentNow';
import { fetchAllPies } from '../fetchPies';
import { generateCreatePieInitialAutoInvestmentPlan } from '../initialPlan';
import { pies } from '../registerPies';
import { preparePlan } from './preparePlanScreens';

const session = setUpSession({ features: [payments, pies] });
const SOMEDAY = 1013;

const today = getToday();
const tomorrow = addDays(today, 1);
const monthlyOn = (date: CalendarDate) => ({ paymentPeriodicity: 'MONTH', executionDayOfMonth: getCalendarDateParts(date).day }) as const;

afterEach(() => ServerTime.adjust(Date.now()));

test.each([
  ['behind', -1],
  ['ahead of', 1],
])('on a device whose day is %s the service’s, money moves when the service says so', async (_, days) => {
  await fetchAllPies(true);
  act(() => ServerTime.adjust(Date.now() + days * Time.DAY));

  // The first deposit is made today: the next payment mustn't follow on the same day.
  expect(await preparePlan(SOMEDAY)).toEqual({ continue: true });
  const limits = { initialMin: 20, initialMax: 500, recurringMin: 10, minInvestment: 20 };
  expect(generateCreatePieInitialAutoInvestmentPlan(limits).startDate).toBe(today);

  const read = async (params: Parameters<typeof useNextPayment>[0]) => {
    const { result } = renderHook(() => useNextPayment(params));
    await waitFor(() => expect(result.current.isLoading).toBe(false));
    return result.current;
  };
  expect(await read({ recurringInterval: monthlyOn(today) })).toMatchObject({ date: today, isPaidNow: true });
  expect(await read({ recurringInterval: monthlyOn(tomorrow) })).toMatchObject({ date: tomorrow, isPaidNow: false });
  const present = { active: true, paymentMethodId: 'card-4242' };
  const ofTomorrow = { ...present, ...monthlyOn(tomorrow), nextExecutionDate: tomorrow };
  const changed = { recurringInterval: monthlyOn(tomorrow), presentPayment: ofTomorrow };
  expect(await read(changed)).toMatchObject({ dateToCome: tomorrow, hasComeToday: false, isPaidNow: false });

  const plan = { id: 1, amount: 50, active: true };
  const texts = { amount: '£50', name: 'Visa', interval: '', isAccountCash: false };
  renderInApp(<RecurringFirstPayment recurringInterval={monthlyOn(today)} />);
  expect(await screen.findByText('First payment today')).toBeTruthy();
  expect(await confirmPlanPaymentNow({ ...plan, ...monthlyOn(tomorrow) }, texts, () => true)).toBe(true);
  const isConfirmed = confirmPlanPaymentNow({ ...plan, ...monthlyOn(today) }, texts, () => true);
  await press('pay-plan-now');
  expect(await isConfirmed).toBe(true);
});

test('who changes a payment on its day, before it is collected, reads that it comes today', async () => {
  const recurringInterval = monthlyOn(today);
  const presentPayment = { ...recurringInterval, active: true, paymentMethodId: 'card-4242', nextExecutionDate: today };
  renderInApp(<RecurringFirstPayment {...{ recurringInterval, presentPayment }} />);
  expect(await screen.findByText('Next payment today')).toBeTruthy();
});

test.each([
  [500, true],
  [403, false],
])('while nobody knows whether a press pays at once, there is none, unless the service refuses to tell (%s)', async (status, isLoading) => {
  const path = '/rest/recurring-payments/schedules/next-execution';
  const recurringInterval = { paymentPeriodicity: 'DAY' } as const;
  await session.service.control('answer', { path, status, body: {} });
  useGetRecurringPaymentNextExecution.reset();
  const { result } = renderHook(() => ({
    next: useNextPayment({ recurringInterval }),
    failure: useGetRecurringPaymentNextExecution({ body: recurringInterval }).error,
  }));
  await waitFor(() => expect(result.current.failure).not.toBeNull());
  expect(result.current.next.isLoading).toBe(isLoading);
  await session.service.control('answer', { path });
});
