import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { type CalendarDate, addDays, addYears, getCalendarDateParts, getToday } from '@/core/util/calendarDate';
import { delay } from '@/core/util/time';
import { CloseOnlyReasonNone, useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { RecurringFirstPayment } from '@/features/payments/RecurringFirstPayment';
import { payments } from '@/features/payments/registerPayments';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies, fetchPie } from '../fetchPies';
import { pieAutoInvestScreen } from '../pieAutoInvestScreen';
import { useUpdatePieSlices } from '../pieEndpoints';
import { dismissPieInlineNotification, useShouldDisplayPieRecurringPaymentError } from '../pieInlineNotifications';
import type { PieInvestmentPlanDepositLimits } from '../pieInvestmentLimits';
import {
  getHasPlan,
  useGetPieAutoInvestLimitsFromSlices,
  usePausePieAutoInvest,
  usePieInitialDepositUsingAccountCash,
  useSetUpPieAutoInvest,
  useUpdatePieAutoInvest,
} from '../piePlanEndpoints';
import { editPieInvestmentPlanScreen, selectInitialPiePaymentMethodScreen, setUpPieInvestmentPlanScreen } from '../piePlanScreens';
import { PiesActions, getAllPies, getPie, getPiesCount } from '../pieStore';
import { pies } from '../registerPies';
import { findPlanProblem } from '../usePieInvestmentPlanNavigation';
import { PieAutoInvestWidget } from './PieAutoInvestWidget';
import { preparePlan } from './preparePlanScreens';

const session = setUpSession({ features: [payments, pies] });
afterEach(closeAllAlerts);

/** It may pay at once: a press that comes before anybody can have read that does nothing. */
async function save(): Promise<void> {
  await delay(1500);
  await press('plan-save');
}

const limits: PieInvestmentPlanDepositLimits = { initialMin: 20, initialMax: 500, recurringMin: 10, minInvestment: 20 };
test.each([
  [{ recurringAmount: 10, initialAmount: 500 }, undefined],
  [
    { recurringAmount: 9.99, initialAmount: 501 },
    { key: 'AmountViewController.alertMin', amount: 10 },
  ],
  [
    { recurringAmount: 501, initialAmount: 20 },
    { key: 'AmountViewController.alertMax', amount: 500 },
  ],
  [
    { recurringAmount: 500, initialAmount: 19 },
    { key: 'create-pie.investment-plan.minInitialAmountError', amount: 20 },
  ],
  [
    { recurringAmount: 500, initialAmount: 501 },
    { key: 'create-pie.investment-plan.maxInitialAmountError', amount: 500 },
  ],
  [{ recurringAmount: 500, initialAmount: 501, skipInitialAmountValidation: true }, undefined],
  [{ recurringAmount: undefined }, { key: 'AmountViewController.alertMin', amount: 10 }],
])('a plan of %j is told %j', (plan, problem) => {
  const found = findPlanProblem({ ...plan, limits });
  expect(found && { key: found.key, amount: found.amount }).toEqual(problem);
});

const SOMEDAY = 1013;

test('a pie gets its plan once, though the first request finds no answer, and goes on to its first deposit', async () => {
  await fetchAllPies(true);
  expect(getPiesCount()).toBeGreaterThan(0);
  renderInApp(<></>);
  await act(async () => void (await setUpPieInvestmentPlanScreen.open({ pieId: SOMEDAY, sourceUI: 'test' })));
  expect(await screen.findByText(/It may turn out less/)).toBeTruthy();
  await press('plan-next');

  const path = `/rest/autoinvest/buckets/${SOMEDAY}/recurring`;
  await session.service.control('answer', { path, status: 504 });
  await press('submit-button');
  await waitFor(() => expect(screen.getByTestId('submit-button').getAttribute('aria-busy')).not.toBe('true'));
  expect(getPie(SOMEDAY)?.settings.recurringPayment).toBeFalsy();

  await session.service.control('answer', { path });
  await press('submit-button');
  expect((await screen.findByTestId('pie-initial-deposit-amount')).textContent).toBe('£100.00');
  expect(getPie(SOMEDAY)?.settings).toMatchObject({ endDate: addYears(getToday(), 10), recurringPayment: { amount: 100 } });
});

test('a plan that nothing pays yet is neither on track nor has a next payment', async () => {
  renderInApp(<></>);
  // The next one isn't told of on its own day.
  const executionDayOfMonth = getToday().endsWith('-01') ? 2 : 1;
  const pay = (paymentMethodId?: string) =>
    act(() =>
      PiesActions.updatePie(SOMEDAY, ({ settings }) => {
        settings.goal = 20_000;
        Object.assign(settings.recurringPayment!, { paymentMethodId, executionDayOfMonth });
      }),
    );
  pay('ACCOUNT_CASH');
  await act(async () => void (await pieAutoInvestScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  expect(await screen.findByText('Next payment')).toBeTruthy();
  expect(await screen.findByTestId('pie-goal-scale')).toBeTruthy();
  act(() => useGetCustomerCloseOnlyReason.setData({}, 'RISK_TOLERANCE'));
  // The service tells of none here.
  expect(await screen.findByText(/^You can’t buy for now/)).toBeTruthy();
  expect(screen.queryByText('Next payment')).toBeNull();
  act(() => useGetCustomerCloseOnlyReason.setData({}, CloseOnlyReasonNone));
  expect(await screen.findByText('Next payment')).toBeTruthy();
  pay();
  expect(screen.queryByText('Next payment')).toBeNull();
  expect(screen.queryByTestId('pie-goal-scale')).toBeNull();
  closeLayers({ maxZIndex: 0 });
});

test('a plan promises only what is still paid in before it ends', async () => {
  const executionDayOfMonth = getCalendarDateParts(addDays(getToday(), 2)).day;
  const recurringInterval = { paymentPeriodicity: 'MONTH', executionDayOfMonth } as const;
  renderInApp(
    <>
      <RecurringFirstPayment recurringInterval={recurringInterval} lastDay={addDays(getToday(), 1)} />
      <PieAutoInvestWidget pieId={SOMEDAY} sourceUI="test" />
    </>,
  );
  expect(await screen.findByText('No further payment before the plan ends')).toBeTruthy();
  const { settings } = getPie(SOMEDAY)!;
  const planUntil = (endDate: CalendarDate) =>
    act(() =>
      PiesActions.updatePie(SOMEDAY, (pie) => {
        const interval = { paymentPeriodicity: 'SIX_MONTHS', executionDayOfMonth: 1, nextExecutionDate: addDays(getToday(), 90) };
        Object.assign(pie.settings, {
          endDate,
          recurringPayment: { ...settings.recurringPayment, paymentMethodId: 'ACCOUNT_CASH', ...interval },
        });
      }),
    );
  const widget = screen.getByTestId('pie-autoinvest-widget');
  planUntil(addDays(getToday(), 90));
  expect(widget.textContent).toContain('£');
  planUntil(addDays(getToday(), 89));
  expect(widget.textContent).not.toContain('£');
  await act(async () => void (await pieAutoInvestScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  expect((await screen.findByTestId('plan-projected-value')).textContent).toBe('£0');
  planUntil(addDays(getToday(), -1));
  expect(await screen.findByText('Ended')).toBeTruthy();
  closeLayers({ maxZIndex: 0 });
  act(() => PiesActions.updatePie(SOMEDAY, (pie) => void (pie.settings = settings)));
});

test('a plan is changed as it is shown, and not lost without a question', async () => {
  renderInApp(<></>);
  act(() => PiesActions.updatePie(SOMEDAY, (pie) => void (pie.settings.autoInvestDistributionType = 'UNKNOWN')));
  await act(async () => void (await editPieInvestmentPlanScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  const years = (await screen.findByTestId('years-input')).querySelector('input')!;
  fireEvent.focus(years);
  fireEvent.change(years, { target: { value: '55' } });
  expect(years.value).toBe('40');
  fireEvent.change(years, { target: { value: '' } });
  fireEvent.blur(years);
  expect(years.value).toBe('40');
  await press(screen.getAllByTestId('screen-header-close-button').at(-1)!);
  await press(await screen.findByText('Cancel'));
  await save();
  await waitFor(() =>
    expect(getPie(SOMEDAY)?.settings).toMatchObject({ endDate: addYears(getToday(), 40), autoInvestDistributionType: 'SELF_BALANCING' }),
  );
  await waitFor(() => expect(screen.queryByTestId('plan-save')).toBeNull());
});

test('a plan that another device has changed is read again before it is edited, and its pence are shown', async () => {
  renderInApp(<></>);
  const { endDate, recurringPayment } = getPie(SOMEDAY)!.settings;
  const payment = { ...RecurringIntervalBaseSchema.parse(recurringPayment), amount: 24.5 };
  const body = { endDate: endDate!, autoInvestDistributionType: 'SELF_BALANCING', recurringPayment: payment } as const;
  await useUpdatePieAutoInvest.endpoint.execute({ path: { pieId: SOMEDAY }, body });
  expect(getPie(SOMEDAY)?.settings.recurringPayment?.amount).toBe(100);
  await act(async () => void (await editPieInvestmentPlanScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  expect(await within(await screen.findByTestId('monthly-deposit-input')).findByDisplayValue('24.50')).toBeTruthy();
  closeLayers({ maxZIndex: 0 });
});

test('an amount that is set back is sent, though the change before it was never heard of', async () => {
  await fetchAllPies(true);
  const { endDate, recurringPayment } = getPie(SOMEDAY)!.settings;
  const planOf = (amount: number) => ({
    endDate: endDate!,
    autoInvestDistributionType: 'SELF_BALANCING' as const,
    recurringPayment: { ...RecurringIntervalBaseSchema.parse(recurringPayment), amount },
  });
  const path = { pieId: SOMEDAY };
  await useUpdatePieAutoInvest.execute({ path, body: planOf(50) });
  await useUpdatePieAutoInvest.endpoint.execute({ path, body: planOf(60) });
  expect(getPie(SOMEDAY)?.settings.recurringPayment?.amount).toBe(50);
  expect(await useUpdatePieAutoInvest.execute({ path, body: planOf(50) })).toMatchObject({ ok: true });
});

test('a plan whose amount was emptied is neither saved as it was nor with the least that takes its place', async () => {
  renderInApp(<></>);
  await act(async () => void (await editPieInvestmentPlanScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  const before = getPie(SOMEDAY)!.settings.recurringPayment!.amount;
  const amount = within(await screen.findByTestId('monthly-deposit-input')).getByLabelText<HTMLInputElement>('Amount', {
    selector: 'input',
  });
  fireEvent.focus(amount);
  fireEvent.change(amount, { target: { value: '' } });
  const save = screen.getByTestId('plan-save');
  fireEvent.mouseDown(save);
  fireEvent.blur(amount);
  await press(save);
  fireEvent.mouseUp(save);
  expect(await screen.findByText(/You need to enter at least/)).toBeTruthy();
  await waitFor(() => expect(amount.value).not.toBe(''));
  await fetchPie(SOMEDAY, true);
  expect(getPie(SOMEDAY)!.settings.recurringPayment!.amount).toBe(before);
  closeAllAlerts();
  closeLayers({ maxZIndex: 0 });
});

test('who changes only a plan’s end keeps the amount that another device has set meanwhile', async () => {
  renderInApp(<></>);
  await act(async () => void (await editPieInvestmentPlanScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  const years = (await screen.findByTestId('years-input')).querySelector('input')!;
  fireEvent.focus(years);
  fireEvent.change(years, { target: { value: '7' } });
  fireEvent.blur(years);
  const { endDate, recurringPayment } = getPie(SOMEDAY)!.settings;
  const payment = { ...RecurringIntervalBaseSchema.parse(recurringPayment), amount: 60 };
  const body = { endDate: endDate!, autoInvestDistributionType: 'SELF_BALANCING', recurringPayment: payment } as const;
  await useUpdatePieAutoInvest.endpoint.execute({ path: { pieId: SOMEDAY }, body });
  await save();
  expect(await screen.findByText('The plan has changed')).toBeTruthy();
  closeAllAlerts();
  expect(await within(screen.getByTestId('monthly-deposit-input')).findByDisplayValue('60')).toBeTruthy();
  await save();
  await waitFor(() => expect(screen.queryByTestId('plan-save')).toBeNull());
  expect(getPie(SOMEDAY)?.settings).toMatchObject({ endDate: addYears(getToday(), 7), recurringPayment: { amount: 60 } });
});

test('a payment that comes at once with a change names its fee, and what later ones may cost', async () => {
  const path = '/rest/v2/deposit-fees';
  await session.service.control('answer', { path, status: 200, body: { GBP: { fee: 0.007, threshold: 2000, used: 1950 } } });
  renderInApp(<></>);
  await act(async () => void (await editPieInvestmentPlanScreen.open({ pieId: 1011, sourceUI: 'test' }, { strategy: 'modal' })));
  await press('recurring-interval');
  await press(`recurring-${getCalendarDateParts(getToday()).day}`);
  await press('recurring-confirm');
  expect(await screen.findByText('Fee £0.70, later up to £1.05')).toBeTruthy();
  await session.service.control('answer', { path });
  closeLayers({ maxZIndex: 0 });
});

test('the limits of slices that another device has set are there before a plan is shown: it has no page without them', async () => {
  await fetchAllPies(true);
  await useUpdatePieSlices.endpoint.execute({ path: { pieId: SOMEDAY }, body: { instrumentShares: { BRKL_EQ: 0.93, GILT_EQ: 0.07 } } });
  expect(await preparePlan(SOMEDAY)).toEqual({ continue: true });
  expect(useGetPieAutoInvestLimitsFromSlices.getData({ body: { percent: 0.07 } })).toBeTruthy();
});

test('who pauses a plan by mistake lets it go on with the next press, however slow the service is', async () => {
  renderInApp(<></>);
  await act(async () => void (await pieAutoInvestScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  const path = `/rest/autoinvest/buckets/${SOMEDAY}/pause`;
  await session.service.control('delay', { path, ms: 1000 });
  const isActive = () => getPie(SOMEDAY)?.settings.recurringPayment?.active;
  await press('pie-plan-switch');
  expect(isActive()).toBe(false);
  await delay(400);
  await press('pie-plan-switch');
  await waitFor(() => expect(isActive()).toBe(true));
  await fetchPie(SOMEDAY, true);
  expect(isActive()).toBe(true);
  await session.service.control('delay', { path, ms: 0 });
  closeLayers({ maxZIndex: 0 });
});

test('a paused plan that another device has made pay more isn’t switched on before that was seen', async () => {
  renderInApp(<></>);
  await usePausePieAutoInvest.endpoint.execute({ path: { pieId: SOMEDAY } });
  await fetchPie(SOMEDAY, true);
  await act(async () => void (await pieAutoInvestScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  const { endDate, recurringPayment } = getPie(SOMEDAY)!.settings;
  const payment = { ...RecurringIntervalBaseSchema.parse(recurringPayment), amount: 500 };
  const body = { endDate: endDate!, autoInvestDistributionType: 'SELF_BALANCING', recurringPayment: payment } as const;
  await useUpdatePieAutoInvest.endpoint.execute({ path: { pieId: SOMEDAY }, body });
  await press('pie-plan-switch');
  expect(await screen.findByText('The plan has changed')).toBeTruthy();
  closeAllAlerts();
  expect(getPie(SOMEDAY)?.settings.recurringPayment).toMatchObject({ amount: 500, active: false });
  await press('pie-plan-switch');
  await waitFor(() => expect(getPie(SOMEDAY)?.settings.recurringPayment?.active).toBe(true));
  closeLayers({ maxZIndex: 0 });
});

test('screens about a plan that ended on another device close', async () => {
  renderInApp(<></>);
  const plan = getPie(SOMEDAY)!.settings.recurringPayment;
  await act(async () => void (await pieAutoInvestScreen.open({ pieId: SOMEDAY, sourceUI: 'test' })));
  await press('pie-edit-plan');
  expect(await screen.findByTestId('plan-save')).toBeTruthy();
  act(() => PiesActions.updatePie(SOMEDAY, (pie) => void (pie.settings.recurringPayment = undefined)));
  for (const { id } of [pieAutoInvestScreen, editPieInvestmentPlanScreen])
    await waitFor(() => expect(getOpenScreens().map(({ screenId }) => screenId)).not.toContain(id));
  act(() => PiesActions.updatePie(SOMEDAY, (pie) => void (pie.settings.recurringPayment = plan)));
});

function Warning() {
  return <>{useShouldDisplayPieRecurringPaymentError(SOMEDAY) ? 'failed' : 'fine'}</>;
}

test('a failed payment is told of until it is put away, and the next one anew', async () => {
  const fail = (lastPaymentId: number | undefined) =>
    act(async () =>
      PiesActions.updatePie(
        SOMEDAY,
        ({ settings }) => void Object.assign(settings.recurringPayment!, { lastPaymentId, lastPaymentError: 'EXPIRED_CARD' }),
      ),
    );
  const { container } = renderInApp(<Warning />);
  const getText = () => container.textContent;
  await fail(undefined);
  expect(getText()).toContain('fine');
  await fail(7);
  expect(getText()).toContain('failed');
  await act(async () => void dismissPieInlineNotification(7, 'last-deposit-error'));
  expect(getText()).toContain('fine');
  await fail(8);
  expect(getText()).toContain('failed');
});

test('who comes back to a plan that is set up already is offered no other first deposit than the one that will be paid', async () => {
  renderInApp(<></>);
  await act(async () => void (await setUpPieInvestmentPlanScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  expect(await screen.findByTestId('monthly-deposit-input')).toBeTruthy();
  act(() => PiesActions.updatePie(SOMEDAY, (pie) => void (pie.settings.initialInvestment = 250)));
  expect(screen.queryByTestId('initial-deposit-input')).toBeNull();
  await press('plan-next');
  expect(await screen.findByText('£250.00')).toBeTruthy();
  closeLayers({ maxZIndex: 0 });
});

test('a plan that was set up and paid on another device meanwhile is neither replaced nor paid again', async () => {
  await fetchPie(SOMEDAY, true);
  renderInApp(<></>);
  await act(async () => void (await setUpPieInvestmentPlanScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  await press('plan-next');
  expect(await screen.findByTestId('submit-button')).toBeTruthy();
  await usePieInitialDepositUsingAccountCash.endpoint.execute({ path: { pieId: SOMEDAY } });
  const { amount } = getPie(SOMEDAY)!.settings.recurringPayment!;
  act(() => PiesActions.updatePie(SOMEDAY, (pie) => void (pie.settings.recurringPayment = undefined)));
  const setUp = jest.fn();
  const stop = useSetUpPieAutoInvest.onWillExecute(setUp);
  await press('submit-button');
  await waitFor(() => expect(screen.queryByTestId('submit-button')).toBeNull());
  expect(await screen.findByText('The plan has changed')).toBeTruthy();
  closeAllAlerts();
  expect(getOpenScreens().map(({ screenId }) => screenId)).not.toContain(selectInitialPiePaymentMethodScreen.id);
  expect(setUp).not.toHaveBeenCalled();
  expect(getPie(SOMEDAY)?.settings.recurringPayment).toMatchObject({ paymentMethodId: 'ACCOUNT_CASH', amount });
  stop();
});

test('who confirms another first deposit than another device has set up sees that one before they pay', async () => {
  renderInApp(<></>);
  await act(async () => void (await setUpPieInvestmentPlanScreen.open({ pieId: SOMEDAY, sourceUI: 'test' }, { strategy: 'modal' })));
  act(() => PiesActions.updatePie(SOMEDAY, (pie) => void (pie.settings.recurringPayment = undefined)));
  await press('plan-next');
  expect(await screen.findByTestId('submit-button')).toBeTruthy();
  const recurringPayment = { amount: 100, paymentPeriodicity: 'MONTH', executionDayOfMonth: 28 } as const;
  const terms = { endDate: addYears(getToday(), 10), autoInvestDistributionType: 'SELF_BALANCING', recurringPayment } as const;
  await useSetUpPieAutoInvest.endpoint.execute({ path: { pieId: SOMEDAY }, body: { ...terms, goal: 10_000, initialInvestment: 275 } });
  // At once: soon the app hears of it by itself.
  fireEvent.click(screen.getByTestId('submit-button'));
  expect(await screen.findByText('The plan has changed')).toBeTruthy();
  closeAllAlerts();
  expect(await screen.findByText('£275.00')).toBeTruthy();
  await press('submit-button');
  expect((await screen.findByTestId('pie-initial-deposit-amount')).textContent).toBe('£275.00');
  closeLayers({ maxZIndex: 0 });
});

test('a plan without a first deposit is the same plan, whether the service says so or nothing', async () => {
  await fetchAllPies(true);
  const { settings } = getAllPies().find((pie) => pie.settings.recurringPayment)!;
  PiesActions.updatePie(SOMEDAY, { settings: { ...settings, initialInvestment: undefined } });
  expect([0, undefined, 100].map((initialInvestment) => getHasPlan(SOMEDAY, { ...settings, initialInvestment }))).toEqual([
    true,
    true,
    false,
  ]);
});
