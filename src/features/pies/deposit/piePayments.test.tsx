/*
 * Runs the pages that pay a plan's first deposit, or change what pays the plan, against a service
 * whose answers can be replaced, delayed or lost. A test typically creates a pie or takes one from
 * the store, loads the payment methods, renders a page and presses its buttons by test ID. What
 * counts in the end is mostly the pie as read anew: its value tells what was booked, its recurring
 * payment which method the plan has. Overrides of the service and of the customer store reach
 * beyond the page, so many tests take theirs back at the end.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { Pie } from '@/core/schemas/pies';
import type { RecurringPayment } from '@/core/schemas/recurringPayments';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import * as toasts from '@/core/ui/components/showToast';
import { addYears, getToday } from '@/core/util/calendarDate';
import { ok } from '@/core/util/result';
import { delay } from '@/core/util/time';
import { instruments } from '@/features/instruments/registerInstruments';
import { useGetDepositFees, useGetSavedDepositMethods } from '@/features/payments/depositEndpoints';
import { useDeleteRecurringPayment, useUpdateRecurringPayment } from '@/features/payments/recurringPaymentEndpoints';
import { recurringPaymentsArch } from '@/features/payments/recurringPaymentsArch';
import { payments } from '@/features/payments/registerPayments';
import { useCreateCustomPie } from '@/features/pie-creation/createPieEndpoints';
import { isaDeclarationRenewalScreen } from '@/features/tax/isaDeclarationRenewalScreen';
import { wallets } from '@/features/wallets/registerWallets';
import { useCustomerStore } from '@/store/customer/customer';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import { PieAutoInvestWidget } from '../auto-invest/PieAutoInvestWidget';
import { prepareMethodChange, preparePaymentMethods } from '../auto-invest/preparePlanScreens';
import { fetchAllPies, fetchPie } from '../fetchPies';
import { calculatePieTotalValue } from '../pieFacts';
import { usePausePieAutoInvest, usePieInitialDepositUsingAccountCash, useUpdatePieAutoInvest } from '../piePlanEndpoints';
import type { CreatePieRequestPayload } from '../piePlanSchemas';
import { selectPiePaymentMethodScreen } from '../piePlanScreens';
import { getAllPies, getPie } from '../pieStore';
import { pies } from '../registerPies';
import { SelectPiePaymentMethodContent } from './SelectPiePaymentMethodContent';
import { SelectPiePaymentMethodScreenContent } from './SelectPiePaymentMethodScreenContent';

const session = setUpSession({ features: [instruments, payments, wallets, pies] });
afterEach(closeAllAlerts);

/**
 * The two amounts tell the payments apart on screen: £100.00 is the first deposit, £50.00 the
 * recurring one. Day 28 exists in each month.
 */
const plan = {
  endDate: addYears(getToday(), 5),
  autoInvestDistributionType: 'SELF_BALANCING',
  goal: 10_000,
  initialInvestment: 100,
  recurringPayment: { amount: 50, paymentPeriodicity: 'MONTH', executionDayOfMonth: 28 },
} as const;

/** A pie with a plan that nothing pays yet. */
async function createPie(recurringPayment: CreatePieRequestPayload['recurringPayment'] = plan.recurringPayment): Promise<Pie> {
  const instrumentShares = { WRLD_EQ: 0.5, GILT_EQ: 0.5 };
  // recurringPayment stands after the spread plan, so a schedule passed by the caller replaces the
  // default one while the first deposit stays 100.
  const pie = await useCreateCustomPie.execute({ body: { name: 'New', instrumentShares, ...plan, recurringPayment } });
  // getPie below reads the store, which has to be fetched again before it can give the new pie.
  await fetchAllPies(true);
  if (!pie.ok) throw new Error(JSON.stringify(pie.error));
  return getPie(pie.data.id)!;
}

/**
 * Fetches by force first, so that the value is the service's and not one the store kept from
 * before the payment.
 */
const readValue = async (pieId: number) => {
  await fetchPie(pieId, true);
  return calculatePieTotalValue(getPie(pieId)!);
};

/**
 * Creates a pie and pays its first deposit by card. The answers are pressed in order: first the
 * card, then, where the bank asks, what it is told. It returns without waiting for an outcome;
 * that is left to the caller.
 */
async function payWithCard(answers: readonly string[]) {
  const { id } = await createPie();
  await preparePaymentMethods();
  const onSuccess = jest.fn();
  renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={onSuccess} />);
  expect((await screen.findByTestId('pie-initial-deposit-amount')).textContent).toBe('£100.00');
  await press('deposit-method-NEW_CARD');
  for (const answer of answers) await press(`card-checkout-${answer}`);
  return { id, onSuccess };
}

test.each([
  { answers: ['4242'], value: 100 },
  { answers: ['3220', 'approve'], value: 100 },
  // Its money is on the way.
  { answers: ['3063'], value: 0 },
])('a first deposit with the card $answers goes on', async ({ answers, value }) => {
  const { id, onSuccess } = await payWithCard(answers);
  await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
  // With a precision of -1 a difference below 10 / 2 = 5 passes: 97 would do for 100, 94 wouldn't.
  // A second deposit, which makes about 200, would fail.
  expect(await readValue(id)).toBeCloseTo(value, -1);
});

test('a first deposit that is on its way isn’t asked for again', async () => {
  const { id, onSuccess } = await payWithCard(['3063']);
  await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
  // Taking the first page away means that the widget can't learn of the pending deposit from that
  // page's own state.
  cleanup();
  renderInApp(<PieAutoInvestWidget pieId={id} sourceUI="test" />);
  expect(await screen.findByText('£100.00 is on its way to your pie')).toBeTruthy();
  expect(screen.queryByTestId('pies-add-payment-method')).toBeNull();
  // The same widget, not rendered again, has to get from the pending deposit to the recurring
  // £50.00, and has up to ten seconds for it.
  await waitFor(() => expect(screen.getByTestId('pie-autoinvest-widget').textContent).toContain('£50.00'), { timeout: 10_000 });
});

test('the fee of a first deposit stays as it was agreed to until its answer comes', async () => {
  const path = '/rest/v2/deposit-fees';
  const readFees = async (used: number) => {
    // The replaced answer stays in force for this path until control is called without one.
    // staleAfterMs: 0 makes the hook ask again although it has just loaded the fees.
    await session.service.control('answer', { path, status: 200, body: { GBP: { fee: 0.007, threshold: 50, used } } });
    await act(() => useGetDepositFees.execute({}, { staleAfterMs: 0 }));
  };
  const { id } = await createPie();
  await preparePaymentMethods();
  await readFees(0);
  const onSuccess = jest.fn();
  renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={onSuccess} />);
  // Has to be in place before the card is pressed, or the payment's answer could slip through.
  // Once it is held, the deposit is certain to be under way when the fees change.
  const answer = holdAnswer(`/${id}/initial-deposit/adyen`);
  await press('deposit-method-NEW_CARD');
  await press('pie-initial-deposit-with-fees-confirm-button');
  await press('card-checkout-4242');
  await answer.isHeld();
  await readFees(100);
  // £0.35 is 0.007 × (100 − 50), the part of the deposit above the threshold while nothing is
  // used. The fees read a moment ago say that 100 is used, and the row must not follow them yet.
  expect(screen.getByTestId('deposit-method-NEW_CARD').textContent).toContain('Fee £0.35');
  answer.letThrough();
  await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
  // Without the path's own answer back and the loaded fees dropped, later card deposits could stop
  // at the fee flyout.
  await session.service.control('answer', { path });
  useGetDepositFees.reset();
});

test.each([{ answers: ['0002'] }, { answers: ['3220', 'refuse'] }])(
  'a first deposit that is refused with $answers can be paid otherwise',
  async ({ answers }) => {
    const { id, onSuccess } = await payWithCard(answers);
    expect(await screen.findByText(/first deposit isn’t paid yet/)).toBeTruthy();
    expect(onSuccess).not.toHaveBeenCalled();
    expect(await readValue(id)).toBe(0);
    await press('deposit-method-NEW_CARD');
    await screen.findByTestId('card-checkout-4242');
    // The notice belongs to the attempt before: once the next one has reached the card, it must be
    // gone.
    expect(screen.queryByText(/first deposit isn’t paid yet/)).toBeNull();
    await press('card-checkout-4242');
    await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
  },
);

test('who leaves once their bank has agreed to a first deposit isn’t told that nothing was booked', async () => {
  await payWithCard(['3220']);
  await screen.findByTestId('card-checkout-approve');
  await act(() => delay(450));
  // No await stands between this click and the cleanup, so the page goes away while the approval
  // is being answered. Waiting here would let the payment end on its page, which is another case.
  fireEvent.click(screen.getByTestId('card-checkout-approve'));
  cleanup();
  // An empty page in the app's surroundings gives the message a place to appear without the
  // payment page.
  renderInApp(<></>);
  expect(await screen.findByText(/couldn’t find out whether it went through/)).toBeTruthy();
});

test('an ISA that has to be declared anew takes no first deposit before that', async () => {
  const { id } = await createPie();
  await preparePaymentMethods();
  const path = '/rest/v1/deposit-checks/restrictions';
  // This refusal is what the restrictions check reads as 'IsaInactive', the one error for which
  // checkRestrictions opens the renewal page. It then gives false, confirm ends, and the deposit
  // counts as unpaid before a card was asked for.
  const body = { code: 'BusinessException', context: { type: 'IsaAccountNotFound' } };
  await session.service.control('answer', { path, status: 409, body });
  const open = jest.spyOn(isaDeclarationRenewalScreen, 'open').mockResolvedValue({ ok: false, error: 'NavigationFailed' });
  renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={() => {}} />);
  await press('deposit-method-NEW_CARD');
  expect(await screen.findByText(/first deposit isn’t paid yet/)).toBeTruthy();
  expect(open).toHaveBeenCalledWith({ sourceUI: 'pie-deposit' });
  expect(screen.queryByTestId('card-checkout-4242')).toBeNull();
  await session.service.control('answer', { path });
});

test('a first deposit from the account goes out once, however often it is pressed, and the plan is paid from there', async () => {
  const { id } = await createPie();
  await preparePaymentMethods();
  const onSuccess = jest.fn();
  renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={onSuccess} />);
  await press('deposit-method-ACCOUNT_CASH');
  // Clicked while the first attempt still waits for the cash notice. The card page must not come
  // up, now or after the deposit, because one pie has one attempt at a time.
  fireEvent.click(screen.getByTestId('deposit-method-NEW_CARD'));
  await press('pie-fund-notice-confirm');
  await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
  expect(screen.queryByTestId('card-checkout-4242')).toBeNull();
  expect(await readValue(id)).toBeCloseTo(100, -1);
  expect(getPie(id)?.settings.recurringPayment?.paymentMethodId).toBe('ACCOUNT_CASH');
});

test('German customers are told before a plan’s first deposit that nobody checks whether its shares suit them', async () => {
  const { id } = await createPie();
  await preparePaymentMethods();
  // Set only after the pie exists and its methods are loaded, so that just the payment runs under
  // this dealer. It is set back at the end, or the tests that follow would meet the same question.
  useCustomerStore.setState({ dealer: 'ZELVDE' });
  const onSuccess = jest.fn();
  renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={onSuccess} />);
  await press('deposit-method-ACCOUNT_CASH');
  await screen.findByText(/whether this suits you/);
  // confirm asks about the risks first and shows the cash notice only after a yes, so its button
  // can't be there yet.
  expect(screen.queryByTestId('pie-fund-notice-confirm')).toBeNull();
  await act(() => delay(450));
  fireEvent.click(screen.getByRole('button', { name: 'Continue' }));
  await press('pie-fund-notice-confirm');
  await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
  useCustomerStore.setState({ dealer: 'KORAUK' });
});

test('who pays a plan’s first deposit into a pension is told first that the money stays there', async () => {
  const { id } = await createPie();
  await preparePaymentMethods();
  const { currentAccount } = useCustomerStore.getState();
  useCustomerStore.setState({ currentAccount: { ...currentAccount!, tradingType: 'SIPP' } });
  const onSuccess = jest.fn();
  renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={onSuccess} />);
  // A card, since the pension warning is the last step of confirm for methods other than the
  // account's cash; cash returns earlier, with its own notice.
  await press('deposit-method-NEW_CARD');
  await screen.findByTestId('sipp-warning-confirm');
  expect(screen.queryByTestId('card-checkout-4242')).toBeNull();
  await press('sipp-warning-confirm');
  await press('card-checkout-4242');
  await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
  useCustomerStore.setState({ currentAccount });
});

// before is the index of the press ahead of which the plan gets paid elsewhere. At 0 nothing has
// been asked yet, and the pie read at the start tells. At 1 the customer is already confirming,
// and it takes the second read, in send, to stop the payment just before it goes out.
test.each([
  { presses: ['deposit-method-ACCOUNT_CASH'], before: 0 },
  { presses: ['deposit-method-ACCOUNT_CASH', 'pie-fund-notice-confirm'], before: 1 },
  { presses: ['deposit-method-NEW_CARD', 'card-checkout-4242'], before: 1 },
])(
  'a first deposit that was paid elsewhere before press $before of $presses isn’t paid again, nor told as paid now',
  async ({ presses, before }) => {
    const { id } = await createPie();
    await preparePaymentMethods();
    const onSuccess = jest.fn();
    renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={onSuccess} />);
    const toast = jest.spyOn(toasts, 'showToast');
    for (const [index, testID] of presses.entries()) {
      if (index === before) {
        await screen.findByTestId(testID);
        // Calls the bare endpoint and not the hook, as another device would, so the page has to
        // find the payment by reading the pie.
        await usePieInitialDepositUsingAccountCash.endpoint.execute({ path: { pieId: id } });
      }
      await press(testID);
    }
    await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
    // Compares the whole list of calls: exactly one toast, with nothing about a payment made now.
    // The value of about 100 below shows that the deposit was booked once.
    expect(toast.mock.calls).toEqual([[expect.stringContaining('Nothing was paid now')]]);
    toast.mockRestore();
    expect(await readValue(id)).toBeCloseTo(100, -1);
  },
);

test('a first deposit isn’t paid before its customer has seen what another device has made of the plan', async () => {
  const { id } = await createPie();
  await preparePaymentMethods();
  renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={() => {}} />);
  const { endDate, autoInvestDistributionType } = plan;
  const body = { endDate, autoInvestDistributionType, recurringPayment: { ...plan.recurringPayment, amount: 500 } };
  // Raises the recurring amount from 50 to 500 behind the page's back. The first press reads the
  // pie anew, finds that it differs from the deposit on the page, and ends as 'changed' without
  // asking for confirmation.
  await useUpdatePieAutoInvest.endpoint.execute({ path: { pieId: id }, body });
  await press('deposit-method-ACCOUNT_CASH');
  expect(await screen.findByText('The plan has changed')).toBeTruthy();
  closeAllAlerts();
  // The page has taken over the new amount by now, so the second press compares like with like and
  // gets as far as the cash notice. It isn't confirmed: the test ends before anything is paid.
  expect(screen.getByTestId('pie-initial-deposit-state').textContent).toContain('£500.00');
  await press('deposit-method-ACCOUNT_CASH');
  await screen.findByTestId('pie-fund-notice-confirm');
  closeLayers({ maxZIndex: 0 });
});

// Each method sends its deposit to a path of its own, so each case loses the answer on the path
// that its method uses.
test.each([
  ['NEW_CARD', 'card-checkout-4242', '/rest/autoinvest/buckets/v2'],
  ['ACCOUNT_CASH', 'pie-fund-notice-confirm', '/rest/autoinvest/v1/buckets'],
])('a first deposit by %s that is done, and answered with a failure, is found in the pie', async (method, answer, path) => {
  const { id } = await createPie();
  await preparePaymentMethods();
  const onSuccess = jest.fn();
  renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={onSuccess} />);
  // The service does the work and then reports a failure. The plan's new payment method is the
  // trace that findPlanMethod looks for, and it turns the failed answer into a success without a
  // second payment.
  await session.service.control('lose-answer', { path, status: 500 });
  await press(`deposit-method-${method}`);
  await press(answer);
  await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1));
  expect(await readValue(id)).toBeCloseTo(100, -1);
  await session.service.control('lose-answer', { path });
});

test('a plan whose card has expired says so, and another card takes over', async () => {
  await session.logIn('nora@example.com');
  await fetchAllPies(true);
  const pie = getAllPies()[0]!;
  const recurringPayment = pie.settings.recurringPayment!;
  await prepareMethodChange();
  // The pie’s page, which is seen then, must not ask for a method once more.
  const goBack = jest.fn(() => getPie(pie.id)?.settings.recurringPayment);
  const props = { navigation: { goBack } } as unknown as ScreenProps;
  renderInApp(<SelectPiePaymentMethodScreenContent pieId={pie.id} recurringPayment={recurringPayment} {...props} />);
  expect(await screen.findByText(/£250.00 wasn’t collected: the card has expired/)).toBeTruthy();
  // The first of the two cards is the expired one and is skipped; the second can still pay.
  const [, working] = screen.getAllByTestId('deposit-method-VISA');
  fireEvent.click(working!);
  // What was missed is collected at once, if it can be.
  await session.service.control('fate', { of: 'collection', status: 'FAILED', reason: 'NOT_ENOUGH_BALANCE' });
  await press('pay-plan-now');
  await press('card-checkout-4242');
  // Saving the method and collecting the missed amount are two outcomes. When only the first
  // succeeds, the page stays open, so the same card can be pressed again below.
  expect(await screen.findByText('Saved, but nothing was paid in')).toBeTruthy();
  closeAllAlerts();
  fireEvent.click(working!);
  await press('pay-plan-now');
  // Slows down the reads of the pie. If the page went back before the pie was loaded again, goBack
  // would still find the old card and its error in the store.
  await session.service.control('delay', { path: '/rest/autoinvest', ms: 500 });
  await press('card-checkout-4242');
  await waitFor(() => expect(goBack).toHaveBeenCalled());
  await session.service.control('delay', { path: '/rest/autoinvest', ms: 0 });
  // What goBack returned is the plan as the store had it at that moment, not as it is by the time
  // of this check.
  const seen = goBack.mock.results[0]!.value;
  expect([seen.paymentMethodId, seen.lastPaymentError]).toEqual(['card-4242', undefined]);
});

test('a plan that changed meanwhile is seen before it goes over to the account’s cash, then to a new card, which is asked only once', async () => {
  const pie = getAllPies()[0]!;
  await prepareMethodChange();
  // Kept from before the update below and handed to the page, which thus starts out with a plan
  // that is no longer true.
  const recurringPayment = pie.settings.recurringPayment!;
  const { settings } = pie;
  const changed = { amount: 75, paymentPeriodicity: 'MONTH', executionDayOfMonth: 3 } as const;
  await useUpdatePieAutoInvest.endpoint.execute({
    path: { pieId: pie.id },
    body: { endDate: settings.endDate!, autoInvestDistributionType: 'BY_TARGETS', recurringPayment: changed },
  });
  renderInApp(<SelectPiePaymentMethodScreenContent pieId={pie.id} recurringPayment={recurringPayment} {...({} as ScreenProps)} />);
  const waitForMethod = (id: string) => waitFor(() => expect(getPie(pie.id)?.settings.recurringPayment?.paymentMethodId).toBe(id));
  await press('deposit-method-ACCOUNT_CASH');
  expect(await screen.findByText('The plan has changed')).toBeTruthy();
  closeAllAlerts();
  expect(await screen.findByText('£75.00')).toBeTruthy();
  // The new terms are on screen now, so the same press that was stopped before goes through.
  await press('deposit-method-ACCOUNT_CASH');
  await waitForMethod('ACCOUNT_CASH');
  await press('deposit-method-NEW_CARD');
  await press('card-checkout-3220');
  await press('card-checkout-approve');
  await waitForMethod('card-3220');
  // By which the plan finds its name.
  expect(useGetSavedDepositMethods.getData({ path: { category: 'autoinvest' } })?.map(({ id }) => id)).toContain('card-3220');
  // Neither change of method may touch the terms: amount 75, monthly, on day 3, as the other
  // device left them.
  expect(getPie(pie.id)?.settings.recurringPayment).toMatchObject(changed);

  // This bank lets nothing be collected.
  const bank = { providerId: 3, id: 'quay-street-1', type: 'INSTANT_BANKING', name: '1', expired: false, providerLogoUrl: null } as const;
  // Puts the bank into the loaded list only, in front of the others, which is why the first
  // matching row is the one to click.
  act(() => void useGetSavedDepositMethods.updateData({ path: { category: 'autoinvest' } }, (methods) => [bank, ...methods]));
  fireEvent.click((await screen.findAllByTestId('deposit-method-INSTANT_BANKING'))[0]!);
  expect(await screen.findByText('This bank doesn’t let you set up recurring deposits.')).toBeTruthy();
});

test('a plan whose first payment falls today isn’t paid from an account with too little in it', async () => {
  // A daily plan has its first payment today, and 15,000 is more than the account holds. With a
  // later first payment there would still be time to pay money in.
  const { id } = await createPie({ amount: 15_000, paymentPeriodicity: 'DAY' });
  await prepareMethodChange();
  const recurringPayment = getPie(id)!.settings.recurringPayment!;
  renderInApp(<SelectPiePaymentMethodScreenContent pieId={id} recurringPayment={recurringPayment} {...({} as ScreenProps)} />);
  await press('deposit-method-ACCOUNT_CASH');
  expect(await screen.findByText(/is missing in your account/)).toBeTruthy();
  // The service collects no more than there is, whatever was agreed to.
  const { amount, currency } = recurringPayment;
  const own = { paymentMethodId: 'ACCOUNT_CASH', paymentProviderId: 2, periodicity: 'DAY' } as const;
  // Goes past the page, which has just refused this, to see what the service makes of it: the
  // method is accepted, yet nothing is collected, not even a part.
  await useUpdateRecurringPayment.execute({ path: { id: recurringPayment.id }, body: { amount, currency: currency!, ...own } });
  expect(await readValue(id)).toBe(0);
  expect(getPie(id)?.settings.recurringPayment?.lastPaymentError).toBe('NOT_ENOUGH_BALANCE');

  // Another method, chosen during a pause, hasn't failed.
  await usePausePieAutoInvest.execute({ path: { pieId: id } });
  // Keeps the daily schedule from own and replaces just the method and its provider, since the
  // later keys win.
  const card = { ...own, paymentMethodId: 'card-4242', paymentProviderId: 1 };
  await useUpdateRecurringPayment.execute({ path: { id: recurringPayment.id }, body: { amount, currency: currency!, ...card } });
  expect(await readValue(id)).toBe(0);
  expect(getPie(id)?.settings.recurringPayment?.lastPaymentError).toBeUndefined();
});

test('who gives a plan a method for later pays its first deposit from there, which isn’t part of that', async () => {
  const { id, settings } = await createPie();
  renderInApp(<></>);
  const recurringPayment = settings.recurringPayment!;
  await act(async () => void (await selectPiePaymentMethodScreen.open({ pieId: id, recurringPayment })));
  await press('pie-pay-first-deposit');
  expect((await screen.findByTestId('pie-initial-deposit-amount')).textContent).toBe('£100.00');
  // Two pages list the account's cash now, the one for later payments and the first deposit's on
  // top of it. The last match is the one on top.
  await press(screen.getAllByTestId('deposit-method-ACCOUNT_CASH').at(-1)!);
  await press('pie-fund-notice-confirm');
  // Paying the first deposit has given the plan its method, so the page that asked for one has
  // nothing left to ask and closes by itself.
  await waitFor(() => expect(getOpenScreens().map(({ screenId }) => screenId)).not.toContain(selectPiePaymentMethodScreen.id));
  expect(await readValue(id)).toBeCloseTo(100, -1);
  expect(getPie(id)?.settings.recurringPayment?.paymentMethodId).toBe('ACCOUNT_CASH');
});

test('a plan that ended on another device isn’t changed, and its page closes', async () => {
  const pie = getAllPies()[0]!;
  const recurringPayment = pie.settings.recurringPayment!;
  await prepareMethodChange();
  const navigation = { close: jest.fn() } as unknown as ScreenProps['navigation'];
  renderInApp(
    <SelectPiePaymentMethodScreenContent {...({ navigation } as ScreenProps)} pieId={pie.id} recurringPayment={recurringPayment} />,
  );
  // This device doesn't hear of it.
  const emit = jest.spyOn(recurringPaymentsArch, 'emit').mockImplementation(() => {});
  await useDeleteRecurringPayment.execute({ path: { id: recurringPayment.id } });
  // Silent for the deletion only; whatever the page causes later is heard again.
  emit.mockRestore();
  // Shows that the page hasn't noticed the end of the plan by itself, so the close further down is
  // the result of the press.
  expect(navigation?.close).not.toHaveBeenCalled();
  // Watches without replacing: a change that was sent after all would really reach the service,
  // and fail the check below.
  const change = jest.spyOn(useUpdateRecurringPayment, 'execute');
  await press('deposit-method-ACCOUNT_CASH');
  await waitFor(() => expect(navigation?.close).toHaveBeenCalled());
  expect(change).not.toHaveBeenCalled();
  change.mockRestore();
});

test('a change that is answered in another account isn’t told there', async () => {
  await session.logIn('ada@example.com');
  await fetchAllPies(true);
  const pie = getAllPies().find(({ settings }) => settings.recurringPayment?.paymentMethodId)!;
  const recurringPayment = pie.settings.recurringPayment!;
  await prepareMethodChange();
  renderInApp(<SelectPiePaymentMethodScreenContent pieId={pie.id} recurringPayment={recurringPayment} {...({} as ScreenProps)} />);
  let answer = (_payment: Awaited<ReturnType<typeof useUpdateRecurringPayment.execute>>) => {};
  // The promise's function runs at once, so answer is the real resolve before the page can call
  // execute. The change then stays open until the test answers it, after the switch to the other
  // account.
  const change = jest.spyOn(useUpdateRecurringPayment, 'execute').mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await press('deposit-method-ACCOUNT_CASH');
  await waitFor(() => expect(change).toHaveBeenCalled());
  expect(await switchAccount({ type: 'by-trading-type', tradingType: 'EQUITY', subSystem: 'DEMO', sourceUI: 'more' })).toBe(true);
  await waitFor(() => expect(screen.queryByText(/From now on paid with/)).toBeNull());
  answer(ok({} as RecurringPayment));
  // That something doesn't appear can't be waited for, so a late message gets half a second to
  // show up first.
  await act(() => delay(500));
  expect(screen.queryByText(/From now on paid with/)).toBeNull();
});

test('who has left a first deposit on its way lets nothing else pay the plan meanwhile', async () => {
  const path = '/rest/autoinvest/buckets/v2';
  // A 504 tells neither that the deposit was paid nor that it wasn't, so the attempt stays open
  // for this pie after its page is gone.
  await session.service.control('answer', { path, status: 504 });
  const { id } = await payWithCard(['4242']);
  await act(() => delay(1000));
  cleanup();
  await session.service.control('answer', { path });
  await prepareMethodChange();
  const { recurringPayment } = getPie(id)!.settings;
  renderInApp(<SelectPiePaymentMethodScreenContent pieId={id} recurringPayment={recurringPayment!} {...({} as ScreenProps)} />);
  await press('deposit-method-ACCOUNT_CASH');
  // The text comes from describe, with the amount that was sent and the name from createPie. It
  // shows that the press on the cash met the open deposit and didn't just fail.
  expect(await screen.findByText('First deposit of £100.00 into New', {}, { timeout: 60_000 })).toBeTruthy();
  await fetchPie(id, true);
  // Read from the service again: the plan still has no method, so the change to cash wasn't made
  // behind the message.
  expect(getPie(id)?.settings.recurringPayment?.paymentMethodId).toBeFalsy();
});

test('who has no answer yet learns on the same page that their first deposit has arrived, and pays no second one', async () => {
  const { id } = await createPie();
  await preparePaymentMethods();
  const onSuccess = jest.fn();
  renderInApp(<SelectPiePaymentMethodContent pieId={id} onSuccess={onSuccess} />);
  await session.service.control('answer', { path: '/rest/autoinvest/buckets/v2', status: 504 });
  await press('deposit-method-NEW_CARD');
  await press('card-checkout-4242');
  expect(await screen.findByText(/We have no answer/, {}, { timeout: 60_000 })).toBeTruthy();
  // "unknown" mustn't pass for a success: the page stays and goes on waiting.
  expect(onSuccess).not.toHaveBeenCalled();
  // Gives the plan its method from outside the page, which is what a deposit that arrived would
  // look like in the pie. The waiting page finds it there and reports it through onLateOutcome;
  // nobody presses anything again.
  await usePieInitialDepositUsingAccountCash.execute({ path: { pieId: id } });
  await waitFor(() => expect(onSuccess).toHaveBeenCalledTimes(1), { timeout: 60_000 });
  await session.service.control('answer', { path: '/rest/autoinvest/buckets/v2' });
});
