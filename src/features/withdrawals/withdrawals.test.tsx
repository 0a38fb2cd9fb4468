import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { HomeScreenWidgetsContext } from '@/core/layout/homeScreenWidgetsContext';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { openAppLink } from '@/core/util/appLinking';
import { delay } from '@/core/util/time';
import { LocalAuthentication } from '@/features/authentication/localAuthentication';
import { useGetPaymentMethods } from '@/features/payments/customerPaymentMethods';
import { handlePaymentMethodVerificationStatusChange } from '@/features/payments/paymentMethodVerification';
import { payments } from '@/features/payments/registerPayments';
import { answerAtBank } from '@/features/payments/testing';
import { type WithdrawalMethod, useGetWithdrawalMethods } from '@/features/payments/withdrawalMethods';
import { wallets } from '@/features/wallets/registerWallets';
import { walletsSlice } from '@/features/wallets/walletsSlice';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { getPendingOrders, setPendingOrders } from '@/store/account/pendingOrders';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, press, pressAnyway, renderInApp, setUpSession } from '@/store/testing';
import { WithdrawalSchema, useGetActiveWithdrawals } from './activeWithdrawals';
import { withdrawalAddBankAccountScreen } from './addBankAccountScreen';
import { useCancelWithdrawalRequest } from './cancelWithdrawalRequest';
import { HomeScreenWithdrawalsWidgetGroup } from './HomeScreenWithdrawalsWidgetGroup';
import { paymentMethodDetailsScreen } from './paymentMethodDetailsScreen';
import { withdrawals } from './registerWithdrawals';
import { canWithdrawAmountUsingPaymentMethod } from './withdraw/canWithdrawAmount';
import { followTotal, getWithdrawalBounds } from './withdraw/withdrawalAmount';
import { findWithdrawalRestriction } from './withdraw/withdrawalRestriction';
import { withdrawalAmountScreen } from './withdrawalAmountScreen';
import { useGetWithdrawalSettings, useGetWithdrawalTotalCash } from './withdrawalEndpoints';
import { useGetWithdrawalRequests } from './withdrawalRequests';
import { withdrawalRequestsScreen } from './withdrawalRequestsScreen';

const session = setUpSession({ features: [payments, wallets, withdrawals], email: 'juno@example.com' });
beforeAll(() => LocalAuthentication.init({ customerId: 10, deviceId: 'device' }));
afterEach(closeAllAlerts);

test.each([
  [0, 0, false],
  [0, undefined, false],
  [100, 100, true],
  [100.01, 100, false],
  [1e6, null, true],
])('%d to a method with the limit %p: %p', (amount, withdrawalLimit, expected) => {
  expect(canWithdrawAmountUsingPaymentMethod(amount, { withdrawalLimit })).toBe(expected);
});

test.each([
  [10, 6, 6],
  [1, 0, 1],
  [1, -12.5, 1],
  [undefined, 6, undefined],
  [1, undefined, 1],
])('with a minimum of %p and %p to withdraw, the least is %p', (minimum, maximum, expected) => {
  expect(getWithdrawalBounds(minimum, maximum).minAmount).toBe(expected);
});

test.each([
  [500, 500, 480, 480],
  [100, 500, 480, 100],
  [500, 500, 0, 500],
  [600, 500, 1000, 600],
  [600, 500, 480, 480],
])('%d of %d becomes, once there are %d, %d', (amount, previous, next, expected) => {
  expect(followTotal(amount, previous, next)).toBe(expected);
});

test.each([
  [{ canWithdraw: true, status: 'YES', tradingType: 'EQUITY' }, undefined],
  [{ tradingType: 'SIPP' }, 'pension'],
  [{ canWithdraw: false, tradingType: 'EQUITY' }, 'action-required'],
  [{ status: 'NO_LIMIT_REACHED', tradingType: 'EQUITY' }, 'limit-reached'],
  [{ status: 'ONLY_EQUITY_ISA', tradingType: 'ISA' }, undefined],
  [{ canWithdraw: false, status: 'ONLY_EQUITY_ISA', tradingType: 'CFD' }, 'other-account'],
  [{ status: 'UNKNOWN', tradingType: 'CFD' }, undefined],
] as const)('%j is held back by %p', (known, expected) => expect(findWithdrawalRestriction(known)).toBe(expected));

/** Two presses of one button count as one when they follow sooner than anybody means them. */
const readTotal = async () => {
  const result = await useGetWithdrawalTotalCash.execute({ query: { currency: 'GBP' } }, { staleAfterMs: 0 });
  if (!result.ok) throw new Error('The total is missing');
  return result.data.amount;
};
const readRequests = async () => {
  const result = await useGetWithdrawalRequests.endpoint.execute({ query: { limit: 20, offset: 0 } });
  return result.ok ? result.data.map(({ quantity }) => quantity) : undefined;
};
const confirm = async () => fireEvent.click(await screen.findByText('Yes, that’s me'));

async function open(methodId = 'bank-6819'): Promise<void> {
  renderInApp(<></>);
  closeAllAlerts();
  withdrawalAmountScreen.closeAllModals();
  withdrawalRequestsScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId(/^screen-withdrawal/)).toBeNull());
  await withdrawalAmountScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  await screen.findByTestId(`withdrawal-method-${methodId}`);
}
const type = (amount: string) => fireEvent.change(screen.getByTestId('withdrawal-amount'), { target: { value: amount } });

test('what can’t be withdrawn is told before the press', async () => {
  await open();
  type('9999999');
  expect(await screen.findByText(/^You can withdraw up to £/)).toBeTruthy();
  type('600');
  expect(await screen.findByText('Choose where your money goes')).toBeTruthy();
  const card = within(screen.getByTestId('withdrawal-method-card-4242'));
  expect(card.getByRole('radio').getAttribute('aria-disabled')).toBe('true');
  // What says why can still be pressed.
  expect(card.getByRole('button').closest('[aria-disabled="true"]')).toBeNull();
  const limited = (methods: readonly WithdrawalMethod[]) => methods.map((method) => ({ ...method, withdrawalLimit: 100 }));
  act(() => void useGetWithdrawalMethods.updateData({ query: { currency: 'GBP' } }, limited));
  expect(await screen.findByText('None of these takes more than £100.00')).toBeTruthy();
  type('50');
  await press('withdrawal-method-card-4242');
  await waitFor(() => expect(screen.queryByText('Choose where your money goes')).toBeNull());
  type('600');
  expect(await screen.findByText('None of these takes more than £100.00')).toBeTruthy();
  useGetWithdrawalMethods.reset();
});

test('an amount that is there isn’t asked for while the sum is on its way', async () => {
  const path = '/rest/withdrawals/v2/total-cash';
  useGetWithdrawalTotalCash.reset();
  await session.service.control('delay', { path, ms: 3000 });
  await open();
  expect(await screen.findByText('Enter how much to withdraw')).toBeTruthy();
  type('600');
  expect(await screen.findByText('Choose where your money goes')).toBeTruthy();
  expect(screen.queryByText(/^You can withdraw/)).toBeNull();
  await session.service.control('delay', { path, ms: 0 });
});

test('where the sum can’t be had, another currency can still be chosen', async () => {
  const path = '/rest/withdrawals/v2/total-cash';
  useGetWithdrawalTotalCash.reset();
  await session.service.control('answer', { path, status: 500, body: {} });
  renderInApp(<></>);
  withdrawalAmountScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId(/^screen-withdrawal/)).toBeNull());
  await withdrawalAmountScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  const retry = await screen.findByTestId('retry-button');
  expect(screen.getByTestId('withdrawal-amount-currency')).toBeTruthy();
  await session.service.control('answer', { path });
  // It may have been asked for again by itself meanwhile.
  fireEvent.click(retry);
  expect(await screen.findByTestId('withdrawal-total')).toBeTruthy();
});

test('who has cash in another currency alone begins with it, also when nobody has asked for the wallets yet', async () => {
  const path = '/rest/trading/v1/account/wallets';
  const body = { GBP: { investPot: 0, spendingPot: 0, primary: true }, USD: { investPot: 50, spendingPot: 0 } };
  await session.service.control('answer', { path, status: 200, body });
  dispatch(walletsSlice.actions.resetState());
  renderInApp(<></>);
  withdrawalAmountScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId(/^screen-withdrawal/)).toBeNull());
  await withdrawalAmountScreen.open({ sourceUI: 'test' }, { strategy: 'modal' });
  expect((await screen.findByTestId('withdrawal-total')).textContent).toContain('$');
  await session.service.control('answer', { path });
  dispatch(walletsSlice.actions.resetState());
});

async function withdraw(amount: string): Promise<void> {
  await open();
  type(amount);
  await press('withdrawal-method-bank-6819');
  await press('withdraw-button');
}

test('who presses twice withdraws once, and the cash is that much less', async () => {
  const before = await readTotal();
  await withdraw('100.5');
  await pressAnyway('withdraw-button');
  await session.service.control('delay', { path: '/rest/withdrawals/v9/requests', ms: 700 });
  await confirm();
  await pressAnyway('withdraw-button');
  expect(await screen.findByText('Withdrawal submitted')).toBeTruthy();
  await session.service.control('delay', { path: '/rest/withdrawals/v9/requests', ms: 0 });
  expect(await readTotal()).toBeCloseTo(before - 100.5);
  expect(await readRequests()).toEqual([100.5]);
});

test('one that was made and answered with a failure is submitted', async () => {
  const path = '/rest/withdrawals/v9/requests';
  await session.service.control('lose-answer', { path, status: 500 });
  await withdraw('13.13');
  await confirm();
  expect(await screen.findByText('Withdrawal submitted')).toBeTruthy();
  await session.service.control('lose-answer', { path });
  expect(await readRequests()).toEqual([13.13, 100.5]);
});

test('one that was refused while nobody heard of it isn’t told as submitted', async () => {
  const [list, sending] = ['/rest/v4/withdraw/requests', '/rest/withdrawals/v9/requests'];
  await withdraw('16.16');
  await screen.findByText('Yes, that’s me');
  const refused = { id: 'refused', currency: 'GBP', quantity: 16.16, status: 'REFUSED', time: new Date().toISOString() };
  await session.service.control('answer', { path: list, status: 200, body: [refused] });
  await session.service.control('answer', { path: sending, status: 500, body: {} });
  await confirm();
  expect(await screen.findByText('£16.16 wasn’t paid out', {}, { timeout: 60_000 })).toBeTruthy();
  for (const path of [list, sending]) await session.service.control('answer', { path });
});

test('who has reached their limit since the form opened reads so once the service refuses', async () => {
  const [settings, sending] = ['/rest/v1/customers/withdraw/settings', '/rest/withdrawals/v9/requests'];
  await withdraw('18.18');
  await session.service.control('answer', { path: settings, status: 200, body: { canWithdrawStatus: 'NO_LIMIT_REACHED' } });
  await session.service.control('answer', { path: sending, status: 403, body: {} });
  await confirm();
  expect(await screen.findByText('You’ve reached your limit')).toBeTruthy();
  for (const path of [settings, sending]) await session.service.control('answer', { path });
  useGetWithdrawalSettings.reset();
});

test('who uses up their limit by a withdrawal sees that it was submitted', async () => {
  const path = '/rest/v1/customers/withdraw/settings';
  await withdraw('19.19');
  await session.service.control('answer', { path, status: 200, body: { canWithdrawStatus: 'NO_LIMIT_REACHED' } });
  const answer = holdAnswer('/rest/withdrawals/v9/requests');
  await confirm();
  await answer.isHeld();
  // The account's figures tell of it first.
  act(() => noteMovedMoney());
  await waitFor(() => expect(useGetWithdrawalSettings.getData({})?.canWithdrawStatus).toBe('NO_LIMIT_REACHED'));
  answer.letThrough();
  expect(await screen.findByText('Withdrawal submitted')).toBeTruthy();
  await session.service.control('answer', { path });
  useGetWithdrawalSettings.reset();
});

test.each([
  ['REFUSED', /^Your withdrawal of £17.17 wasn’t paid out/],
  ['EXECUTED', /^Your withdrawal of £17.17 has been paid out/],
])('who has left before the answer hears that it is %s', async (status, told) => {
  await session.service.control('fate', { of: 'withdrawal', status });
  await withdraw('17.17');
  const answer = holdAnswer('/rest/withdrawals/v9/requests');
  await confirm();
  await answer.isHeld();
  withdrawalAmountScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId('screen-withdrawalAmount')).toBeNull());
  answer.letThrough();
  expect(await screen.findByText(told)).toBeTruthy();
  fireEvent.click(screen.getByText('OK'));
});

test('what failed before anything was sent reads as a failure, and the amount stays', async () => {
  const path = '/rest/v1/customers/withdrawal-declaration';
  await session.service.control('answer', { path, status: 504, body: {} });
  await withdraw('15.15');
  expect(await screen.findByText(/^(?:Something went wrong|No internet)/)).toBeTruthy();
  expect(screen.getByTestId('withdraw-button').textContent).toContain('15.15');
  await session.service.control('answer', { path });
});

test('who takes out all still does when the sum moves while it is sent, and that is refused', async () => {
  const [total, requests] = ['/rest/withdrawals/v2/total-cash', '/rest/withdrawals/v9/requests'];
  const setTotal = async (amount: number) => {
    await session.service.control('answer', { path: total, status: 200, body: { amount } });
    await act(() => readTotal());
  };
  await setTotal(500);
  await withdraw('500');
  await screen.findByText('Yes, that’s me');
  await setTotal(480);
  expect(screen.getByText('No fee. £0.00 is left to withdraw.')).toBeTruthy();
  await session.service.control('answer', { path: requests, status: 400, body: { code: 'InsufficientFunds' } });
  await confirm();
  await waitFor(() => expect(screen.getByTestId('withdraw-button').textContent).toBe('Withdraw £480'));
  await session.service.control('answer', { path: requests });
  await session.service.control('answer', { path: total });
  await act(() => readTotal());
});

test('a great sum is declared first; who declines sends nothing', async () => {
  const before = await readTotal();
  await withdraw('5000');
  expect(await screen.findByText(/you have withdrawn £149.99/)).toBeTruthy();
  await press('declaration-decline');
  await waitFor(() => expect(screen.getByTestId('withdraw-button').getAttribute('aria-busy')).not.toBe('true'));
  expect(screen.queryByText('Yes, that’s me')).toBeNull();
  await press('withdraw-button');
  await press('declaration-accept');
  await confirm();
  expect(await screen.findByText('Withdrawal submitted')).toBeTruthy();
  expect(await readTotal()).toBeCloseTo(before - 5000);
});

test('a withdrawal that is still checked can be cancelled, and its cash is back', async () => {
  const before = await readTotal();
  renderInApp(<></>);
  withdrawalAmountScreen.closeAllModals();
  await withdrawalRequestsScreen.open({}, { strategy: 'modal' });
  fireEvent.click(await screen.findByText('£5,000.00'));
  fireEvent.click(await screen.findByText('Cancel withdrawal'));
  expect(await screen.findByText('Cancelled')).toBeTruthy();
  expect(await readTotal()).toBeCloseTo(before + 5000);
});

test('one that was cancelled elsewhere meanwhile is shown as it is', async () => {
  await withdraw('1200');
  await confirm();
  await screen.findByText('Withdrawal submitted');
  withdrawalAmountScreen.closeAllModals();
  await withdrawalRequestsScreen.open({}, { strategy: 'modal' });
  fireEvent.click(await screen.findByText('£1,200.00'));
  const button = await screen.findByText('Cancel withdrawal');
  const cancelled = screen.queryAllByText('Cancelled').length;
  const requests = await useGetWithdrawalRequests.endpoint.execute({ query: { limit: 1, offset: 0 } });
  await useCancelWithdrawalRequest.endpoint.execute({ path: { requestId: requests.ok ? requests.data[0]!.id : '' } });
  fireEvent.click(button);
  fireEvent.click(await screen.findByText('OK'));
  await waitFor(() => expect(screen.queryAllByText('Cancelled')).toHaveLength(cancelled + 1));
});

test('what became of one while nobody could tell is shown once money may have moved', async () => {
  await withdraw('1300');
  await confirm();
  await screen.findByText('Withdrawal submitted');
  withdrawalAmountScreen.closeAllModals();
  await withdrawalRequestsScreen.open({}, { strategy: 'modal' });
  await screen.findByText('£1,300.00');
  const cancelled = screen.queryAllByText('Cancelled').length;
  const requests = await useGetWithdrawalRequests.endpoint.execute({ query: { limit: 1, offset: 0 } });
  await useCancelWithdrawalRequest.endpoint.execute({ path: { requestId: requests.ok ? requests.data[0]!.id : '' } });
  noteMovedMoney();
  await waitFor(() => expect(screen.queryAllByText('Cancelled')).toHaveLength(cancelled + 1));
});

describe('on home', () => {
  const drawHome = () =>
    renderInApp(
      <HomeScreenWidgetsContext.Provider
        value={{
          contentMarginHorizontal: 15,
          contentMarginTop: 10,
          isInInteractiveList: false,
          isBaseWidgetsInfoLoaded: true,
          isValueNamed: true,
        }}
      >
        <HomeScreenWithdrawalsWidgetGroup />
      </HomeScreenWidgetsContext.Provider>,
    );

  test('what is on its way is one row, even if the service fails at first, and leads to the requests', async () => {
    const path = '/rest/v4/withdraw/requests/active';
    await session.service.control('answer', { path, status: 503 });
    useGetActiveWithdrawals.reset();
    drawHome();
    await delay(100);
    const withdrawal = { methodType: 'BANK', methodName: '6819', currency: 'GBP', amount: 20, status: 'PROCESSING' };
    const body = [
      { ...withdrawal, withdrawalRequestId: '1' },
      { ...withdrawal, withdrawalRequestId: '2', status: 'FAILED' },
    ];
    await session.service.control('answer', { path, status: 200, body });
    expect(await screen.findByText('On its way • Failed')).toBeTruthy();
    fireEvent.click(screen.getByText('2 withdrawals'));
    expect(await screen.findByTestId('withdrawal-requests-list')).toBeTruthy();
    await session.service.control('answer', { path });
  });

  test('a status that is new reads as on its way, and an amount that is missing as none', () => {
    const withdrawal = { withdrawalRequestId: '1', methodType: 'VISA', methodName: '4242', currency: 'GBP' };
    expect(WithdrawalSchema.parse({ ...withdrawal, amount: '12.5', status: 'NEW' })).toMatchObject({ amount: 12.5, status: 'PROCESSING' });
    expect(WithdrawalSchema.safeParse({ ...withdrawal, amount: '' }).success).toBe(false);
  });
});

describe('a payment method', () => {
  const openDetails = async (id: string, params: object) => {
    renderInApp(<></>);
    withdrawalRequestsScreen.closeAllModals();
    paymentMethodDetailsScreen.closeAllModals();
    await waitFor(() => expect(screen.queryByTestId('screen-paymentMethodDetails')).toBeNull());
    const method = { paymentMethodProviderId: id.startsWith('card') ? 1 : 4, paymentMethodType: 'BANK', paymentMethodId: id } as const;
    await paymentMethodDetailsScreen.open({ variant: 'withdrawal', ...method, ...params }, { strategy: 'modal' });
  };

  test('tells its limit in the currency that is withdrawn, also while it is read again, and why a document was refused', async () => {
    await openDetails('bank-9034', { currency: 'EUR' });
    expect(await screen.findByText(/The name on it isn’t yours/)).toBeTruthy();
    expect(screen.getByTestId('withdrawal-limit').textContent).toContain('€1,000.00');
    await session.service.control('delay', { path: '/rest/v1/providers', ms: 1000 });
    act(noteMovedMoney);
    fireEvent.click(screen.getByTestId('learn-more-button'));
    expect((await screen.findByTestId('withdrawal-limit-info-flyout')).textContent).toContain('€1,000.00');
    await session.service.control('delay', { path: '/rest/v1/providers', ms: 0 });
  });

  test('that is verified takes any amount at once, wherever it is on display', async () => {
    await openDetails('bank-9034', { currency: 'GBP' });
    await screen.findByTestId('verify-payment-method-button');
    handlePaymentMethodVerificationStatusChange('VERIFIED', 'bank-9034', 'CARD');
    expect(screen.getByTestId('withdrawal-limit')).toBeTruthy();
    handlePaymentMethodVerificationStatusChange('VERIFIED', 'bank-9034', 'BANK');
    await waitFor(() => expect(screen.queryByTestId('withdrawal-limit')).toBeNull());
  });

  test('stays on display while all are asked for anew, and goes once the service doesn’t name it', async () => {
    await openDetails('bank-9034', { variant: 'payment-methods' });
    await screen.findByTestId('deposit-with-method');
    act(() => useGetPaymentMethods.reset({}));
    expect(screen.queryByTestId('deposit-with-method')).toBeNull();
    expect(await screen.findByTestId('deposit-with-method')).toBeTruthy();
    act(() => useGetPaymentMethods.setData({}, []));
    await waitFor(() => expect(screen.queryByTestId('screen-paymentMethodDetails')).toBeNull());
    useGetPaymentMethods.reset({});
  });

  test('that the service doesn’t name can be asked for again', async () => {
    await openDetails('bank-gone', { currency: 'GBP' });
    expect(await screen.findByTestId('retry-button')).toBeTruthy();
  });
});

test.each([
  ['REFUSED', '£31.31 wasn’t paid out'],
  ['ACTION_REQUIRED', 'Action required'],
])('who looks at a withdrawal that ends as %s after its answer reads so, and not of the one before', async (status, title) => {
  await session.service.control('fate', { of: 'withdrawal', status, afterMs: 4000 });
  await withdraw('31.31');
  await confirm();
  expect(await screen.findByText(/^We check your withdrawal of £31.31/)).toBeTruthy();
  expect(await screen.findByText(title)).toBeTruthy();
  expect(screen.queryByText('Withdrawal submitted')).toBeNull();
});

test('what orders hold is part of the sum, and leads to the orders', async () => {
  await session.logIn('ada@example.com');
  await open();
  await press('withdrawal-total');
  const held = await screen.findByText('Held for orders');
  await delay(450);
  fireEvent.click(held);
  expect(await screen.findByText(/ is held for these orders/)).toBeTruthy();
  const findOrders = () => screen.findAllByTestId(/^pending-order|order-item/);
  const { length: count } = await findOrders();
  expect(count).toBeGreaterThan(0);
  // One that is paid in dollars holds no pounds.
  const inPounds = getPendingOrders({ sorted: false });
  const inDollars = { ...inPounds.find((order) => order.category === 'equity-by-quantity')!, orderId: 'dollars', currencyCode: 'USD' };
  act(() => setPendingOrders([...inPounds, inDollars]));
  expect(await findOrders()).toHaveLength(count);
  act(() => setPendingOrders([inDollars]));
  await waitFor(() => expect(screen.queryByText(/ is held for these orders/)).toBeNull());
});

test('who has gone to another account while it was sent is told there, and sees no page of the one before', async () => {
  await withdraw('20');
  const answer = holdAnswer('/rest/withdrawals/v9/requests');
  await confirm();
  await answer.isHeld();
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 102, sourceUI: 'more' });
  answer.letThrough();
  expect(await screen.findByText(/^Withdrawal of £20.00 to GB••••••6819 \(/, undefined, { timeout: 60_000 })).toBeTruthy();
  expect(screen.queryByTestId('screen-withdrawalSuccess')).toBeNull();
});

test('who has no account that takes the amount adds one, and it is chosen', async () => {
  await session.logIn('hana@example.com');
  await open('card-4242');
  type('600');
  await press('add-bank-account-button');
  await press('add-bank-account-MANUAL_BANK_ACCOUNT');
  const enter = (testId: string, value: string) => fireEvent.change(screen.getByTestId(testId), { target: { value } });
  await screen.findByTestId('bank-account-code');
  enter('bank-account-number', '1234 5678');
  enter('bank-account-code', '20-15');
  await press('next-button');
  expect(await screen.findByText('A sort code has six digits')).toBeTruthy();
  enter('bank-account-code', '20-15-75');
  await press('next-button');
  expect(await screen.findByText('••••••5678')).toBeTruthy();
  expect(await screen.findByText(/^No fee/)).toBeTruthy();
});

test('an account that the customer’s bank shows takes the money, and no other journey’s return is believed', async () => {
  await session.logIn('hana@example.com');
  await open('card-4242');
  const connect = async (bank: string) => {
    await withdrawalAddBankAccountScreen.open({ currency: 'GBP' });
    await press('add-bank-account-TRUE_LAYER');
    await press(`bank-${bank}`);
    await press('external-redirect');
  };
  const goToBank = answerAtBank('refuse');
  await connect('harbour-row');
  expect(await screen.findByText(/^Your bank says that you didn’t agree/)).toBeTruthy();
  await press('back-button');

  answerAtBank('approve');
  await connect('nine-elms');
  await press('bank-account-nine-elms-5555');
  await press('next-button');
  expect(await screen.findByTestId('withdrawal-method-nine-elms-5555')).toBeTruthy();

  goToBank.mockImplementation(async () => openAppLink('zelvio://truelayer/auth?authorised=true&state=another'));
  await connect('harbour-row');
  await delay(500);
  expect(screen.getByTestId('external-redirect')).toBeTruthy();
  expect(screen.queryByTestId('withdrawal-method-harbour-row-6819')).toBeNull();
});
