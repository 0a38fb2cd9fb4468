/*
 * Drives the recurring payments' screens, endpoints and pie plans against a service that the tests
 * can steer. `control` replaces a path's answer, delays it or loses it, and `holdAnswer` keeps one
 * back until it is let through, which lets a test act while a request is under way. Typically a
 * payment is agreed with `setUp`, its editor is opened as a modal and the text on display is read.
 * Queries keep what they have read, so a replaced answer shows only after a reset, an invalidation
 * or a reading with `staleAfterMs: 0`.
 */
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { DateFormatters } from '@/core/l10n/dateFormatters';
import { closeLayers } from '@/core/layout/layers';
import type { SubSystem } from '@/core/schemas/accountKinds';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';
import type { RecurringPaymentId } from '@/core/schemas/recurringPayments';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { addDays, addYears, getCalendarDateParts, getToday } from '@/core/util/calendarDate';
import { ok } from '@/core/util/result';
import { changeSession, getSessionStamp } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { useIsPressCovered } from '@/core/util/unansweredPresses';
import { useAdyenSubmitRecurring } from '@/features/payments/adyenEndpoints';
import {
  useGetDepositFees,
  useGetDepositLimits,
  useGetSavedDepositMethod,
  useGetSavedDepositMethods,
} from '@/features/payments/depositEndpoints';
import { useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { RecurringFirstPayment } from '@/features/payments/RecurringFirstPayment';
import {
  useDeleteRecurringPayment,
  useGetRecurringPayment,
  useGetRecurringPaymentNextExecution,
  useGetRecurringPayments,
  useUpdateRecurringPayment,
} from '@/features/payments/recurringPaymentEndpoints';
import { payments } from '@/features/payments/registerPayments';
import { useNextPayment } from '@/features/payments/useNextPayment';
import { fetchAllPies, fetchPie } from '@/features/pies/fetchPies';
import {
  usePausePieAutoInvest,
  usePieInitialDepositUsingAccountCash,
  useResumePieAutoInvest,
  useSetUpPieAutoInvest,
  useUpdatePieAutoInvest,
} from '@/features/pies/piePlanEndpoints';
import { getAllPies, getPieRecurringPayment } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { wallets } from '@/features/wallets/registerWallets';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getAccountCash } from '@/store/account/cash';
import { getCustomerState, useCustomerState } from '@/store/customer/customer';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { useDisableStoredDepositMethod } from '../disableStoredDepositMethod';
import { getDepositFlowState, setDepositMethod, setDepositRecurringInterval } from '../paying/depositFlowStore';
import { deposits } from '../registerDeposits';
import { startDepositFlow } from '../startDepositFlow';
import { editRecurringPaymentScreen, recurringPaymentsScreen } from './recurringPaymentsScreen';

const session = setUpSession({ features: [payments, wallets, deposits, pies] });
/**
 * A day of the month, such as 14, and not a date. A payment agreed for this day is collected at
 * once, which the tests on charging rely on.
 */
const today = getCalendarDateParts(getToday()).day;
/**
 * A pie's id, as the plan endpoints and the pie store take it.
 */
const SOMEDAY = 1013;
const ISA = 102;
const ALLOWANCE = '/rest/v1/isa-allowance';

/**
 * Fetches first, as the store only knows what the last fetch brought. The figure is a running
 * total, so tests compare two readings instead of expecting a sum.
 */
const readPaidIn = async () => {
  await fetchAccountTradingData();
  return getAccountCash()!.netDeposit!;
};

/** As a card agrees to it, on today’s day unless told otherwise; answers its id. */
async function setUp(
  amount: number,
  executionDayOfMonth = today,
  periodicity: 'MONTH' | 'TWO_MONTHS' = 'MONTH',
): Promise<RecurringPaymentId> {
  await useAdyenSubmitRecurring.execute({
    body: {
      paymentDetails: { amount, periodicity, executionDayOfMonth },
      selectedRecurringDetailReference: 'card-4242',
    },
  });
  // The answer to the card's agreement isn't used; the payment is found in a fresh list by its
  // amount. Two payments of one amount can't be told apart, so a test should choose one that isn't
  // in use. A list that fails gives 0, and a list without the amount throws.
  const list = await useGetRecurringPayments.execute({}, { staleAfterMs: 0 });
  return list.ok ? list.data.find((payment) => payment.amount === amount)!.id : 0;
}

/**
 * Resolves only when the save button is gone, so the editor has closed by then. It therefore stays
 * pending for as long as the answer to the save is held.
 */
async function change(amount: string): Promise<void> {
  fireEvent.change(await screen.findByTestId('deposit-amount'), { target: { value: amount } });
  await press('recurring-payment-save');
  await waitFor(() => expect(screen.queryByTestId('recurring-payment-save')).toBeNull());
}

// An empty screen is enough: what is tested opens over it.
beforeEach(() => renderInApp(<></>));
// Closes without animation, so that no screen of one test is still on its way out when the next
// begins.
afterEach(() => {
  closeAllAlerts();
  act(() => closeLayers({ animated: false }));
});

test('a bank that never collects isn’t offered as one that does', async () => {
  const id = await setUp(41);
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  await screen.findByText(/^From now on/);
  // The editor has put the payment's card into the store by the time that its summary is on
  // display, which is why the text is awaited first. The bank is a copy of that card with another
  // id and type, so nothing else can explain the refusal.
  const saved = getDepositFlowState()!.depositMethod!.method as SavedDepositMethod;
  const method = { ...saved, id: 'quay-street-1', type: 'INSTANT_BANKING' } as const;
  act(() => setDepositMethod({ type: 'saved', method, supportsRecurring: true }, 'GBP', true));
  expect(await screen.findByText('This bank can’t repeat a deposit. Pay with something else.')).toBeTruthy();
  expect(screen.queryByTestId('recurring-first-payment')).toBeNull();
});

// Two ways to the same message. In the first, the provider answers 404 for the card. In the
// second, the payment names neither a provider nor a method that is among the saved ones, so no
// provider can be worked out and there is nobody to ask.
test.each([
  ['whose method is gone at its provider', '/rest/providers/1/used-methods/card-4242', 404, () => ({})],
  [
    'of an unknown provider',
    '/rest/recurring-payments/v3/payments',
    200,
    (payment: object) => ({ ...payment, paymentProviderId: null, paymentMethodId: 'gone' }),
  ],
])('a payment %s can be given another', async (_, path, status, change) => {
  const id = await setUp(48);
  const payment = await useGetRecurringPayment.execute({ path: { id } });
  await session.service.control('answer', { path, status, body: change(payment.ok ? payment.data : {}) });
  // Both queries have read the true answers by now, and the editor would begin with those. They
  // are reset again at the end, so that the replaced ones don't outlive the test.
  for (const endpoint of [useGetRecurringPayment, useGetSavedDepositMethod]) endpoint.reset();
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  expect(await screen.findByText('This payment method isn’t there any more. Choose another.')).toBeTruthy();
  await press('pies-add-payment-method');
  await press(await screen.findByText('Mastercard •••• 3220'));
  expect(await screen.findByText(/^From now on: £48.00/)).toBeTruthy();
  await session.service.control('answer', { path });
  for (const endpoint of [useGetRecurringPayment, useGetSavedDepositMethod]) endpoint.reset();
});

// The counterpart of the unknown provider above: the provider is missing here too, but the
// method's id is among the saved methods, and the provider is taken from there.
test('a payment that doesn’t name its provider is still paid as before', async () => {
  const id = await setUp(49);
  const payment = await useGetRecurringPayment.execute({ path: { id } });
  const path = '/rest/recurring-payments/v3/payments';
  await session.service.control('answer', { path, status: 200, body: { ...(payment.ok && payment.data), paymentProviderId: null } });
  useGetRecurringPayment.reset();
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  expect((await screen.findByTestId('deposit-method')).textContent).toContain('4242');
  await session.service.control('answer', { path });
  useGetRecurringPayment.reset();
});

// The two banks differ in nothing but id and name, so whether one collects is told by these alone.
test('whoever looks for another way to pay a recurring payment finds only banks that collect', async () => {
  const id = await setUp(42);
  const path = '/rest/v3/used-methods/recurring-deposit';
  const bank = { providerId: 3, type: 'INSTANT_BANKING', expired: false };
  const body = ['harbour-row-6819', 'quay-street-5432'].map((bankId) => ({ ...bank, id: bankId, name: bankId }));
  await session.service.control('answer', { path, status: 200, body });
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  await press('deposit-method');
  expect(await screen.findByText('harbour-row-6819')).toBeTruthy();
  // The second bank may be listed at first, so its going is awaited and not expected at once.
  await waitFor(() => expect(screen.queryByText('quay-street-5432')).toBeNull());
  await session.service.control('answer', { path });
});

// The first press on close only asks, and Cancel returns to an editor that still has the 46. The
// deletion afterwards goes through with a single confirmation, although that change was never
// saved.
test('what is changed on a payment isn’t lost by one press, and its deletion asks only once', async () => {
  const id = await setUp(44);
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  fireEvent.change(await screen.findByTestId('deposit-amount'), { target: { value: '46' } });
  await press('screen-header-close-button');
  fireEvent.click(await screen.findByText('Cancel'));
  expect(await screen.findByText(/^From now on: £46.00/)).toBeTruthy();
  await press('recurring-payment-delete');
  fireEvent.click(await screen.findByText('Delete'));
  await waitFor(() => expect(screen.queryByTestId('recurring-payment-save')).toBeNull());
});

test('who has another account open hears there that a payment wasn’t deleted', async () => {
  const id = await setUp(47);
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  await screen.findByText(/^From now on/);
  const path = `/rest/recurring-payments/v3/payments/${id}`;
  await session.service.control('answer', { path, status: 409, body: {} });
  // Held back so that the account can change between the request and its refusal. An answer that
  // came straight away would find the old account still open.
  const answer = holdAnswer(path);
  await press('recurring-payment-delete');
  fireEvent.click(await screen.findByText('Delete'));
  await answer.isHeld();
  const own = getSessionStamp();
  // Only the account's id differs, so the customer stays logged in. The message has to name both
  // the payment and its account, since neither is on display there.
  changeSession({ ...own, accountId: 1 });
  answer.letThrough();
  expect(await screen.findByText('Delete: Recurring deposit of £47 (Invest)')).toBeTruthy();
  changeSession(own);
  await session.service.control('answer', { path });
  fireEvent.click(screen.getByText('OK'));
  editRecurringPaymentScreen.closeAllModals();
});

// The change to 49 is left hanging at the service while the same payment is deleted. The deletion
// must neither wait for it nor leave the app blocked.
test('who deletes a payment waits no longer for what they have just changed on it', async () => {
  const id = await setUp(45);
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  fireEvent.change(await screen.findByTestId('deposit-amount'), { target: { value: '49' } });
  const answer = holdAnswer('/rest/recurring-payments/v5/');
  await press('recurring-payment-save');
  await pressButton(/pays$/);
  await answer.isHeld();
  await pressButton('Close');
  await waitFor(() => expect(screen.queryByText('Pay by card')).toBeNull());
  await press('recurring-payment-delete');
  fireEvent.click(await screen.findByText('Delete'));
  await waitFor(() => expect(screen.queryByTestId('recurring-payment-save')).toBeNull());
  // A cover over the screen might come late, so a second passes before the check that there is
  // none.
  await act(() => delay(1000));
  expect(useIsPressCovered.getState()).toBe(false);
  // The change is answered only now, long after its editor has closed, and its outcome is still
  // reported.
  answer.letThrough();
  await screen.findByText('It went through.');
});

// Agreeing to 40 for today collects 40. If the change to 60 collected again, the total would have
// grown by 100, so a growth of 40 shows that it didn't.
test('who changes a payment on its day isn’t charged again, nor told so', async () => {
  const before = await readPaidIn();
  const id = await setUp(40);
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  await screen.findByText(/^From now on/);
  await waitFor(() => expect(screen.getByTestId('recurring-first-payment').textContent).toMatch(/^Next payment on/));
  const terms = { amount: 60, currency: 'GBP', periodicity: 'MONTH', executionDayOfMonth: today } as const;
  await useUpdateRecurringPayment.execute({ path: { id }, body: { ...terms, paymentMethodId: 'card-4242', paymentProviderId: 1 } });
  expect((await readPaidIn()) - before).toBeCloseTo(40, 2);
});

test('a payment of every second month stays on its day when its amount changes', async () => {
  const id = await setUp(43, today, 'TWO_MONTHS');
  const payment = await useGetRecurringPayment.execute({ path: { id } });
  const next = payment.ok ? payment.data.nextExecutionDate! : getToday();
  // Two months in a row have at least 59 days and one has at most 31, so 50 tells the two rhythms
  // apart whatever the date.
  expect(next > addDays(getToday(), 50)).toBe(true);
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  expect(await screen.findByText(`Next payment on ${DateFormatters.localised['1 Jan']('en')(next)}`)).toBeTruthy();
  const terms = { amount: 63, currency: 'GBP', periodicity: 'TWO_MONTHS', executionDayOfMonth: today } as const;
  const body = { ...terms, paymentMethodId: 'card-4242', paymentProviderId: 1 };
  // Only the amount differs from what was agreed. The next date has to be the very one from
  // before: counting anew from today would make it earlier or move it on.
  expect(await useUpdateRecurringPayment.execute({ path: { id }, body })).toMatchObject({ data: { amount: 63, nextExecutionDate: next } });
});

test('a monthly payment that becomes a daily one is made from today on', async () => {
  // Due in two days, so nothing is collected yet. The total is read after this, and the 20 that it
  // grows by can only come from the change to daily.
  const id = await setUp(20, getCalendarDateParts(addDays(getToday(), 2)).day);
  const before = await readPaidIn();
  const body = { amount: 20, currency: 'GBP', periodicity: 'DAY', paymentMethodId: 'card-4242', paymentProviderId: 1 } as const;
  expect(await useUpdateRecurringPayment.execute({ path: { id }, body })).toMatchObject({ ok: true });
  expect((await readPaidIn()) - before).toBeCloseTo(20, 2);
});

// As a plain number, 62.5 would be written with a single decimal.
test('a payment with pence is on display to the penny', async () => {
  const id = await setUp(62.5);
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  expect(await screen.findByDisplayValue('62.50')).toBeTruthy();
});

// The service is made to answer with yesterday. The first rendering must turn that into today; the
// second is told that today is paid already and must not promise another payment for it.
test('a first payment is never past, and not today where a plan’s first deposit is', async () => {
  const nextExecutionDate = addDays(getToday(), -1);
  const read = jest
    .spyOn(useGetRecurringPaymentNextExecution.endpoint, 'executeParsed')
    .mockResolvedValue({ ok: true, data: { nextExecutionDate } });
  renderInApp(<RecurringFirstPayment recurringInterval={{ paymentPeriodicity: 'DAY' }} />);
  // Where the service is, it may still be yesterday.
  expect(await screen.findByText('First payment today')).toBeTruthy();
  renderInApp(<RecurringFirstPayment recurringInterval={{ paymentPeriodicity: 'DAY' }} isTodayPaid />);
  // The first rendering is still in the document, so the last match is the one that counts.
  expect(screen.getAllByTestId('recurring-first-payment').at(-1)?.textContent).toBe('');
  read.mockRestore();
});

// Each row alters a payment whose card had expired and names the outcome: whether money is taken
// at once, and how the text begins. Only the unaltered one makes up for the missed payment now.
// Without an error there is nothing to make up for, and an inactive payment or one without a
// method can't collect. The last row shows that a DEMO account does without a method.
test.each([
  [{}, true, 'Today for the missed payment, then on'],
  [{ lastPaymentError: null }, false, 'Next payment'],
  [{ active: false }, false, 'Nothing is paid in for now'],
  [{ paymentMethodId: null }, false, 'Nothing is paid in for now'],
  [{ paymentMethodId: null, lastPaymentError: null }, false, 'Next payment', 'DEMO'],
] as const)('a change says whether it takes money at once: %j', async (state, isPaidNow, text, type: SubSystem = 'LIVE') => {
  const { currentAccount } = getCustomerState();
  useCustomerState.setState({ currentAccount: { ...currentAccount!, type } });
  // Two days ahead, so that a payment made at once can only be the missed one and not one that is
  // due today.
  const day = getCalendarDateParts(addDays(getToday(), 2)).day;
  const recurringInterval = { paymentPeriodicity: 'MONTH', executionDayOfMonth: day } as const;
  const presentPayment = { ...recurringInterval, active: true, paymentMethodId: 'card-1881', lastPaymentError: 'EXPIRED_CARD', ...state };
  renderInApp(<RecurringFirstPayment {...{ recurringInterval, presentPayment }} />);
  expect(await screen.findByText(new RegExp(`^${text}`))).toBeTruthy();
  // The hook is asked with the same input as the component, so that the flag and the text are
  // tested against each other.
  const { result } = renderHook(() => useNextPayment({ recurringInterval, presentPayment }));
  expect(result.current.isPaidNow).toBe(isPaidNow);
  useCustomerState.setState({ currentAccount });
});

test('removing a card warns of the payments that it makes now', async () => {
  await session.logIn('nora@example.com');
  await recurringPaymentsScreen.open({}, { strategy: 'modal' });
  // One of them is gone already.
  expect(await screen.findByText('This payment method isn’t there any more. Choose another.')).toBeTruthy();
  // Answers undefined when the methods can't be read or the card isn't listed, so neither passes
  // for true or false below. It doesn't force a fresh reading: the deletion itself has to see to
  // it that the methods are read anew.
  const getIsPaying = async (id: string) => {
    const methods = await useGetSavedDepositMethods.execute({ path: { category: 'deposit' } });
    return methods.ok && methods.data.find((method) => method.id === id)?.associatedRecurringPayments;
  };
  const payments = await useGetRecurringPayments.execute({});
  const { id } = (payments.ok ? payments.data : []).find(({ paymentMethodId }) => paymentMethodId === 'card-4242')!;
  expect(await getIsPaying('card-4242')).toBe(true);
  await useDeleteRecurringPayment.execute({ path: { id } });
  expect(await getIsPaying('card-4242')).toBe(false);
  await session.logIn('ada@example.com');
});

test('a payment that another device has deleted takes its editor along', async () => {
  const id = await setUp(30);
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  await screen.findByText(/^From now on/);
  // Called on the endpoint and not through the hook, so this app doesn't take part in the
  // deletion, just as if it had happened elsewhere. The invalidation then makes the editor look
  // again and find nothing.
  await useDeleteRecurringPayment.endpoint.execute({ path: { id } });
  useGetRecurringPayment.invalidate({ path: { id } });
  await screen.findByText('This isn’t there any more');
  await waitFor(() => expect(screen.queryByTestId('recurring-payment-save')).toBeNull());
});

// Both sides start from 31 on the 10th. Here 47 is typed, while elsewhere the payment becomes 33
// on the 12th. The save is halted with a message, and the summary then joins the two: the amount
// from here, as it was touched, and the day from there, as it wasn't.
test('a payment that another device changes meanwhile keeps that, and what was typed here', async () => {
  const id = await setUp(31, 10);
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  fireEvent.change(await screen.findByTestId('deposit-amount'), { target: { value: '47' } });
  const terms = { amount: 33, currency: 'GBP', periodicity: 'MONTH', executionDayOfMonth: 12 } as const;
  await useUpdateRecurringPayment.endpoint.execute({
    path: { id },
    body: { ...terms, paymentMethodId: 'card-4242', paymentProviderId: 1 },
  });
  await press('recurring-payment-save');
  expect(await screen.findByText('This payment has changed meanwhile. Check it, then save again.')).toBeTruthy();
  expect(await screen.findByText('From now on: £47.00, Monthly, 12th')).toBeTruthy();
});

// Follows one plan through its life: set up with nothing to pay it, paid from the account's cash,
// changed through the pie, changed in the editor, nearly ended and at last deleted. The pie's
// store must show the same payment after each change in the editor, though the two are kept by
// different endpoints.
test('a pie’s plan that the account’s cash pays is changed and deleted there, and the pie knows it', async () => {
  await fetchAllPies(true);
  const path = { pieId: SOMEDAY };
  const recurringPayment = { amount: 100, paymentPeriodicity: 'MONTH', executionDayOfMonth: today } as const;
  const plan = { endDate: addYears(getToday(), 5), autoInvestDistributionType: 'SELF_BALANCING', recurringPayment } as const;
  await useSetUpPieAutoInvest.execute({ path, body: { ...plan, goal: 10_000, initialInvestment: 100 } });
  // The others can be seen all the same while nothing pays it.
  expect(await useGetRecurringPayments.execute({}, { staleAfterMs: 0 })).toMatchObject({ ok: true });
  await usePieInitialDepositUsingAccountCash.execute({ path });
  // The pie is read again after the deposit, so that the store has the payment's id and what pays
  // it now.
  await fetchPie(SOMEDAY, true);
  const { id } = getPieRecurringPayment(SOMEDAY)!;
  await useUpdatePieAutoInvest.execute({ path, body: { ...plan, recurringPayment: { ...recurringPayment, amount: 60 } } });
  await fetchPie(SOMEDAY, true);
  // Its first deposit was today's.
  expect(getPieRecurringPayment(SOMEDAY)?.lastPaymentId ?? null).toBeNull();

  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  const answer = holdAnswer(`/rest/recurring-payments/v3/payments/${id}`);
  // Not awaited here, since it can't end before the held answer is let through. In between, the
  // test types 750, and the summary must go on showing the 75 that is being saved.
  const changing = change('75');
  await answer.isHeld();
  // What is being saved stays on display.
  fireEvent.change(screen.getByTestId('deposit-amount'), { target: { value: '750' } });
  expect(screen.getByText(/^From now on into .*: £75.00,/)).toBeTruthy();
  answer.letThrough();
  await changing;
  await waitFor(() => expect(getPieRecurringPayment(SOMEDAY)?.amount).toBe(75));
  // The plan now ends tomorrow. The payment's day was today, so its next turn is about a month
  // away and falls after the end.
  const endingPlan = { ...plan, endDate: addDays(getToday(), 1), recurringPayment: { ...recurringPayment, amount: 75 } };
  await useUpdatePieAutoInvest.execute({ path, body: endingPlan });
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  expect(await screen.findByText('No further payment before the plan ends')).toBeTruthy();
  // On another device, once the pie knows of the change.
  await delay(500);
  // The payment is gone at the service before it is deleted here. The deletion must count as done
  // all the same, and the pie must lose its payment.
  await useDeleteRecurringPayment.endpoint.execute({ path: { id } });
  await press('recurring-payment-delete');
  fireEvent.click(await screen.findByText('Delete'));
  await waitFor(() => expect(getPieRecurringPayment(SOMEDAY)).toBeUndefined());
});

// Sets what the hook announces against what happens: the pair from `move` has to agree each time.
// The day is moved to today and away again, with a pause in between, to show that a day pays once
// at most.
test('a plan pays at once when its change says so, whatever was changed or paused that day', async () => {
  await fetchAllPies(true);
  const path = { pieId: SOMEDAY };
  const other = getCalendarDateParts(addDays(getToday(), 2)).day;
  const plan = { endDate: addYears(getToday(), 5), autoInvestDistributionType: 'SELF_BALANCING' } as const;
  const planFor = (executionDayOfMonth: number) =>
    ({ ...plan, recurringPayment: { amount: 10, paymentPeriodicity: 'MONTH', executionDayOfMonth } }) as const;
  await useSetUpPieAutoInvest.execute({ path, body: { ...planFor(other), goal: 10_000, initialInvestment: 100 } });
  const { id } = getPieRecurringPayment(SOMEDAY)!;
  const method = { paymentMethodId: 'ACCOUNT_CASH', paymentProviderId: 1 };
  const terms = { amount: 10, currency: 'GBP', periodicity: 'MONTH', executionDayOfMonth: other } as const;
  // Gives the plan the account's cash as its payer. Its day is still two days off, so this takes
  // no money yet.
  await useUpdateRecurringPayment.execute({ path: { id }, body: { ...terms, ...method } });
  await fetchPie(SOMEDAY, true);

  // Answers whether a payment was announced and whether one was made. The second is read from the
  // payment's last id, which changes only if something was paid. The present payment is taken
  // before the update, as the store holds the new one afterwards.
  const move = async (day: number) => {
    const presentPayment = getPieRecurringPayment(SOMEDAY)!;
    const { recurringPayment: recurringInterval } = planFor(day);
    const { result } = renderHook(() => useNextPayment({ recurringInterval, presentPayment }));
    // Until it has loaded, the announcement isn't final, and the comparison would be with a guess.
    await waitFor(() => expect(result.current.isLoading).toBe(false));
    await useUpdatePieAutoInvest.execute({ path, body: planFor(day) });
    return [result.current.isPaidNow, getPieRecurringPayment(SOMEDAY)!.lastPaymentId !== presentPayment.lastPaymentId];
  };
  const pauseAndResume = async () => {
    await usePausePieAutoInvest.execute({ path });
    await useResumePieAutoInvest.execute({ path });
  };
  await pauseAndResume();
  // The first move to today pays, and the pause before it changes nothing about that. The second
  // move to today doesn't, as today's payment was made already, and moving away never does.
  expect(await move(today)).toEqual([true, true]);
  expect(await move(other)).toEqual([false, false]);
  expect(await move(today)).toEqual([false, false]);
  await pauseAndResume();
  expect(await move(other)).toEqual([false, false]);
  await useDeleteRecurringPayment.execute({ path: { id } });
});

test('a plan’s payment that is refused later says so in the list on display, and in its pie', async () => {
  await fetchAllPies(true);
  const path = { pieId: SOMEDAY };
  const later = getCalendarDateParts(addDays(getToday(), 2)).day;
  const recurringPayment = { amount: 12, paymentPeriodicity: 'MONTH', executionDayOfMonth: later } as const;
  const plan = { endDate: addYears(getToday(), 5), autoInvestDistributionType: 'SELF_BALANCING', recurringPayment } as const;
  await useSetUpPieAutoInvest.execute({ path, body: { ...plan, goal: 10_000, initialInvestment: 100 } });
  const { id } = getPieRecurringPayment(SOMEDAY)!;
  const method = { paymentMethodId: 'ACCOUNT_CASH', paymentProviderId: 1 };
  const terms = { amount: 12, currency: 'GBP', periodicity: 'MONTH', ...method } as const;
  await useUpdateRecurringPayment.execute({ path: { id }, body: { ...terms, executionDayOfMonth: later } });
  await recurringPaymentsScreen.open({}, { strategy: 'modal' });
  expect(await screen.findByText(/^£12 • Monthly/)).toBeTruthy();
  // The next collection is to fail, but only after 300 ms. The update itself is thus accepted, and
  // the refusal reaches a list that has long been on display and that nobody refreshes.
  await session.service.control('fate', { of: 'collection', status: 'FAILED', afterMs: 300 });
  // On another device.
  await useUpdateRecurringPayment.endpoint.execute({ path: { id }, body: { ...terms, executionDayOfMonth: today } });
  expect(await screen.findByText(/^£12.00 wasn’t collected/)).toBeTruthy();
  await waitFor(() => expect(getPieRecurringPayment(SOMEDAY)?.lastPaymentError).toBe('NOT_ENOUGH_BALANCE'));
  await useDeleteRecurringPayment.execute({ path: { id } });
});

// The year's allowance is answered as used up, which would matter for a new deposit today. An
// existing payment must still open with its summary, so that it can be changed.
test('what an ISA may still take this year doesn’t keep a payment from being changed', async () => {
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: ISA, sourceUI: 'more' });
  const id = await setUp(50);
  const allowance = await useGetIsaAllowance.execute({});
  const body = { ...(allowance.ok && allowance.data), totalAccountRemaining: { ISA: 0, CASH_ISA: 0 } };
  await session.service.control('answer', { path: ALLOWANCE, status: 200, body });
  useGetIsaAllowance.reset();
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  expect(await screen.findByText('From now on: £50.00, Monthly', { exact: false })).toBeTruthy();
  await session.service.control('answer', { path: ALLOWANCE });
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 101, sourceUI: 'more' });
});

test('an ISA whose year is used up takes payments that begin in the next one', async () => {
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: ISA, sourceUI: 'more' });
  const allowance = await useGetIsaAllowance.execute({});
  const remaining = { ISA: 0, CASH_ISA: 0 };
  const context = { type: 'IsaLimitExceeded', remaining, tradingType: 'ISA' };
  // Keyed by path, so that the same object serves to set the answers and to take them back at the
  // end. The allowance says that nothing is left, and the check on deposits refuses for the same
  // reason.
  const answers = {
    [ALLOWANCE]: { status: 200, body: { ...(allowance.ok && allowance.data), totalAccountRemaining: remaining } },
    '/rest/v1/deposit-checks/restrictions': { status: 409, body: { code: 'BusinessException', context } },
  };
  for (const [path, answer] of Object.entries(answers)) await session.service.control('answer', { path, ...answer });
  useGetIsaAllowance.reset();
  // A daily payment would begin today, within the year that is used up. Any other begins a year
  // from now, which is the next tax year whatever the date, so the monthly one of 55 must be
  // accepted.
  const read = jest
    .spyOn(useGetRecurringPaymentNextExecution.endpoint, 'executeParsed')
    .mockImplementation(async ({ body }) => ok({ nextExecutionDate: addYears(getToday(), body.paymentPeriodicity === 'DAY' ? 0 : 1) }));
  await act(() => startDepositFlow({ sourceUI: 'trade', amount: 55 }));
  act(() => setDepositRecurringInterval({ paymentPeriodicity: 'MONTH', executionDayOfMonth: 8 }));
  await screen.findByText(/^From now on: £55.00/);
  await press('deposit-button');
  await press('card-checkout-4242');
  expect(await screen.findByText('£55.00 will come by itself')).toBeTruthy();
  read.mockRestore();
  for (const path of Object.keys(answers)) await session.service.control('answer', { path });
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 101, sourceUI: 'more' });
});

// Each row has a fault and what undoes it. The first makes fees and limits fail, the second keeps
// them away for a minute, which is longer than the test waits.
test.each([
  ['can’t be had', 'answer', { status: 500, body: {} }, {}],
  ['are late', 'delay', { ms: 60_000 }, { ms: 0 }],
] as const)('whoever has to pay with something else can choose it while limits and fees %s', async (_, control, fault, none) => {
  const id = await setUp(45);
  const paths = ['/rest/v2/deposit-fees', '/rest/v2/deposit-limits/1'];
  // Fees and limits may have been read by earlier tests, and the fault would go unnoticed without
  // a reset. The second call makes them be read afresh for the tests that follow.
  const forget = () => act(() => [useGetDepositFees, useGetDepositLimits].forEach((endpoint) => endpoint.reset()));
  for (const path of paths) await session.service.control(control, { path, ...fault });
  forget();
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  await press('deposit-method');
  expect(await screen.findByText('Your methods')).toBeTruthy();
  for (const path of paths) await session.service.control(control, { path, ...none });
  forget();
});

// A payment with an error is made up for on saving, so the press would take 2,500 at once. It
// comes while the fee is still held back. When the fee arrives, it is shown first, and the update
// must not have been sent.
test('a missed payment is made with no fee that wasn’t on display', async () => {
  const id = await setUp(2500);
  const fees = holdAnswer('/rest/v2/deposit-fees', true);
  act(() => useGetDepositFees.reset());
  const payment = await useGetRecurringPayment.execute({ path: { id } });
  const path = `/rest/recurring-payments/v3/payments/${id}`;
  await session.service.control('answer', {
    path,
    status: 200,
    body: { ...(payment.ok && payment.data), lastPaymentError: 'EXPIRED_CARD' },
  });
  act(() => useGetRecurringPayment.reset());
  // The spy lets calls through; it is only there to show that none was made.
  const update = jest.spyOn(useUpdateRecurringPayment, 'execute');
  await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
  await screen.findByText('Save and pay £2,500.00 now');
  await fees.isHeld();
  await press('recurring-payment-save');
  fees.letThrough();
  expect(await screen.findByText(/^The fee is £\d/)).toBeTruthy();
  expect(update).not.toHaveBeenCalled();
  await session.service.control('answer', { path });
});

// Leaves 300 of the ISA's allowance and moves two payments to today. The first, of 100, fits and
// is paid, so 200 remain. The second, of 201, is one pound too much, and the app says so.
test('who moves a payment to today reads what it costs before, and afterwards what was paid or refused', async () => {
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: ISA, sourceUI: 'more' });
  const later = getCalendarDateParts(addDays(getToday(), 2)).day;
  // Agreed for two days from now, so that setting it up uses none of the allowance. Only saving it
  // with today's day does.
  const moveToToday = async (amount: number) => {
    const id = await setUp(amount, later);
    await editRecurringPaymentScreen.open({ id }, { strategy: 'modal' });
    await screen.findByText(/^From now on/);
    act(() => setDepositRecurringInterval({ paymentPeriodicity: 'MONTH', executionDayOfMonth: today }));
  };
  const allowance = await useGetIsaAllowance.execute({});
  // Of that, 300 are left.
  await setUp((allowance.ok ? allowance.data.totalAccountRemaining.ISA! : 0) - 300);
  useGetIsaAllowance.reset();
  useGetDepositFees.reset();
  await moveToToday(100);
  expect(await screen.findByText(/^From now on: £100.00.* • Fee £\d/)).toBeTruthy();
  await press('recurring-payment-save');
  await press('card-checkout-4242');
  expect(await screen.findByText('Saved. £100.00 is paid in today.')).toBeTruthy();

  await moveToToday(201);
  expect(await screen.findByText('You can still put £200 into your ISA this tax year.')).toBeTruthy();
  // The service may know of more that was paid in.
  const body = { ...(allowance.ok && allowance.data), totalAccountRemaining: { ISA: 201, CASH_ISA: 201 } };
  // The app is told 201, so its own check lets the payment pass, while the service still counts
  // 200. The change is then saved but its collection refused, and the customer reads both in one
  // message.
  await session.service.control('answer', { path: ALLOWANCE, status: 200, body });
  await act(() => useGetIsaAllowance.execute({}, { staleAfterMs: 0 }));
  await press('recurring-payment-save');
  await press('card-checkout-4242');
  expect(await screen.findByText('Saved, but nothing was paid in')).toBeTruthy();
  await session.service.control('answer', { path: ALLOWANCE });
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 101, sourceUI: 'more' });
});

// Removing a card must take along the payments it makes, in the list as well as in the pies, and
// the next deposit must begin with another card.
test('a card that was removed takes its payments along, and no deposit begins with it', async () => {
  const id = await setUp(35);
  await fetchAllPies(true);
  const getPaidPies = () => getAllPies().filter(({ settings }) => settings.recurringPayment?.paymentMethodId === 'card-4242');
  // Some pies must be paid by the card beforehand, or finding none afterwards would prove nothing.
  expect(getPaidPies()).not.toEqual([]);
  // Nobody looks at the payments any more.
  useGetRecurringPayments.reset();
  await useGetSavedDepositMethods.execute({ path: { category: 'deposit' } });
  // It is gone, whether or not the answer arrives.
  const path = '/rest/providers/1/used-methods/card-4242';
  // The card is removed at the service, but the answer is lost on the way. The removal still has
  // to report success, or the customer would be told of a failure that didn't happen.
  await session.service.control('lose-answer', { path, status: 504 });
  const { ok } = await useDisableStoredDepositMethod.execute({ path: { providerId: 1, id: 'card-4242' } });
  await session.service.control('lose-answer', { path });
  // Read afresh, so that the list is the service's own and not one that the app has merely
  // trimmed.
  const left = await useGetRecurringPayments.execute({}, { staleAfterMs: 0 });
  expect([ok, left.ok && left.data.some((payment) => payment.id === id)]).toEqual([true, false]);
  await waitFor(() => expect(getPaidPies()).toEqual([]));
  // As a service says it that still names it.
  await session.service.control('answer', {
    path: '/rest/v3/used-methods/last',
    status: 200,
    body: { type: 'VISA', providerId: 1, id: 'card-4242' },
  });
  // The service names the removed card as the one used last, yet the flow must start with a card
  // that is still saved.
  await startDepositFlow({ sourceUI: 'trade' });
  expect(getDepositFlowState()?.depositMethod).toMatchObject({ type: 'saved', method: { id: 'card-3220' } });
});
