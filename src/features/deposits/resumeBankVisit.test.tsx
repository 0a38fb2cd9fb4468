import { act, screen, waitFor } from '@testing-library/react';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { openAppLink } from '@/core/util/appLinking';
import { ServerTime } from '@/core/util/serverTime';
import { changeSession, getSessionStamp } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { useAdyenSubmit } from '@/features/payments/adyenEndpoints';
import { payFromBank } from '@/features/payments/bankPayments';
import { forgetBankVisit, getBankVisit, rememberBankVisit } from '@/features/payments/bankVisit';
import { useConnectTrueLayerBankAccountForDeposit, useGetAvailableDepositMethods } from '@/features/payments/depositEndpoints';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { payments } from '@/features/payments/registerPayments';
import { pressWithoutIntent } from '@/features/payments/runPayment';
import {
  useTrueLayerAuthoriseDeposit,
  useTrueLayerSubmit,
  useTrueLayerSubmitRecurring,
  useUpdateRecurringPaymentWithTrueLayer,
} from '@/features/payments/trueLayerEndpoints';
import { wallets } from '@/features/wallets/registerWallets';
import { withdrawals } from '@/features/withdrawals/registerWithdrawals';
import { runAfterLogInSteps } from '@/store/session/sessionSteps';
import { openMainTab, press, renderInApp, setUpSession } from '@/store/testing';
import { depositResultScreen, depositScreen } from './depositScreen';
import { getDepositFlowState } from './paying/depositFlowStore';
import { depositPayments } from './paying/depositPayments';
import { recurringPaymentsScreen } from './recurring-payments/recurringPaymentsScreen';
import { deposits } from './registerDeposits';
import { useDepositResultStore } from './result/depositResultStore';
import { resumeBankVisit } from './resumeBankVisit';

jest.mock('@/platform/appRuns', () => ({ thisRun: 'tab 1', getLivingRuns: async () => ['tab 1'] }));

const session = setUpSession({ features: [payments, wallets, deposits, withdrawals], email: 'nora@example.com' });

const bankAccountId = 'harbour-row-6819';
const answer = async (page: string, text: 'approve' | 'refuse' | 'silent') =>
  void (await fetch(`${page.split('?')[0]}/${text}`, { redirect: 'manual' }));

/** Who looks into another account before they are told is told when they are back. */
async function resumeInterrupted(): Promise<void> {
  const resuming = resumeBankVisit();
  // The app may end, too.
  expect(getBankVisit()).toBeTruthy();
  const stamp = getSessionStamp();
  for (const accountId of [1, stamp.accountId]) changeSession({ ...stamp, accountId });
  await Promise.all([resuming, resumeBankVisit()]);
}

beforeAll(async () => {
  ServerTime.adjust(Date.now());
  const page = await useTrueLayerAuthoriseDeposit.execute({ body: { providerId: 'harbour-row' } });
  await answer(page.ok ? page.data.redirectUrl : '', 'approve');
  await useConnectTrueLayerBankAccountForDeposit.execute({ path: { bankAccountId } });
});
afterEach(async () => {
  closeAllAlerts();
  for (const { closeAllModals } of [recurringPaymentsScreen, depositResultScreen, depositScreen]) closeAllModals();
  await waitFor(() => screen.queryByTestId(/^screen-/) && Promise.reject(new Error('It is still there')));
});

test.each([
  ['approve', 'From now on: £75.00, Monthly, 28th', 75, false],
  ['refuse', 'It didn’t go through', 50, false],
  // What it had missed is collected with the change.
  ['approve', 'Saved, but nothing was paid in', 250, true],
] as const)(
  'who comes back when the app has been closed learns what became of a change: %s, %s',
  async (decision, text, amount, isMissed) => {
    renderInApp(<></>);
    const list = await useGetRecurringPayments.execute({});
    const { id } = (list.ok && list.data.find(({ lastPaymentError }) => !!lastPaymentError === isMissed)) || { id: 0 };
    if (isMissed) await session.service.control('fate', { of: 'collection', status: 'FAILED' });
    const terms = { currency: 'GBP', paymentPeriodicity: 'MONTH', executionDayOfMonth: 28 } as const;
    const { currency, ...recurringInterval } = terms;
    const change = await useUpdateRecurringPaymentWithTrueLayer.execute({ path: { id }, body: { bankAccountId, amount, ...terms } });
    if (!change.ok) throw new Error('The bank can’t be asked');
    rememberBankVisit({
      purpose: 'payment',
      id: change.data.mandateId,
      methodId: bankAccountId,
      recurringPaymentId: id,
      amount,
      currency,
      recurringInterval,
    });
    await answer(change.data.authRedirectUrl, decision);
    await resumeInterrupted();
    expect(await screen.findByText(text)).toBeTruthy();
    expect(screen.getAllByTestId('screen-recurringPayments').length).toBeGreaterThan(0);
    expect(getBankVisit()).toBeUndefined();
  },
);

test('… and of a payment, without the whole number of the account that paid', async () => {
  renderInApp(<></>);
  const payment = await useTrueLayerSubmit.execute({ body: { amount: 20, currency: 'GBP', bankAccountId } });
  if (!payment.ok) throw new Error('The bank can’t be asked');
  rememberBankVisit({ purpose: 'payment', id: payment.data.id!, methodId: bankAccountId, amount: 20, currency: 'GBP' });
  await answer('url' in payment.data ? payment.data.url! : '', 'approve');
  await resumeInterrupted();
  expect(getBankVisit()).toBeUndefined();
  expect(await screen.findByText('£20.00 is here')).toBeTruthy();
  expect(screen.getByRole('dialog', { name: '£20.00 is here' })).toBeTruthy();
  expect(screen.getByText('GB••••••6819')).toBeTruthy();
});

const blik = { providerId: 9, name: 'BLIK', supportedCurrencies: ['GBP'], hasFee: false, supportsRecurring: true };
test.each([
  ['as that', undefined, true],
  ['once, where nothing else can be had', [blik], false],
])('… and of a repeated one, which they try again %s', async (_how, offered, isRepeated) => {
  renderInApp(<></>);
  const recurringInterval = { paymentPeriodicity: 'WEEK', executionDayOfWeek: 'MONDAY' } as const;
  const terms = { amount: 35, currency: 'GBP' };
  const mandate = await useTrueLayerSubmitRecurring.execute({ body: { ...terms, bankAccountId, ...recurringInterval } });
  if (!mandate.ok) throw new Error('The bank can’t be asked');
  rememberBankVisit({ purpose: 'payment', id: mandate.data.mandateId, methodId: bankAccountId, ...terms, recurringInterval });
  await answer(mandate.data.authRedirectUrl, 'refuse');
  await resumeBankVisit();
  const path = '/rest/payments/v4/available-payment-methods/deposit';
  if (offered) await session.service.control('answer', { path, status: 200, body: offered });
  useGetAvailableDepositMethods.reset();
  await press('deposit-try-again');
  expect(await screen.findByText(isRepeated ? /^(Repeat £35|Deposit £35 and repeat)$/ : 'Deposit £35')).toBeTruthy();
  expect(getDepositFlowState()).toMatchObject({ amount: 35, recurringInterval: isRepeated ? recurringInterval : undefined });
  expect(screen.queryAllByText(/^This deposit won’t repeat/)).toHaveLength(isRepeated ? 0 : 1);
  await session.service.control('answer', { path });
  useGetAvailableDepositMethods.reset();
});

/** Gives their bank's page, to which they have gone. */
async function goToBank(amount: number): Promise<string> {
  const body = { amount, currency: 'GBP', bankAccountId };
  const payment = await depositPayments.attempt(
    body,
    () => true,
    ({ send }) => send(() => useTrueLayerSubmit.execute({ body })),
  );
  if (!payment?.ok) throw new Error('The bank can’t be asked');
  rememberBankVisit({ purpose: 'payment', id: payment.data.id!, methodId: bankAccountId, amount, currency: 'GBP' });
  return 'url' in payment.data ? payment.data.url! : '';
}

test('another deposit of that amount isn’t taken for what their bank has yet to pay', async () => {
  renderInApp(<></>);
  const page = await goToBank(55);
  await resumeBankVisit();
  await screen.findByText('£55.00 isn’t confirmed yet');
  const other = await useAdyenSubmit.execute({ body: { amount: 55, currency: 'GBP', paymentMethod: { testCard: '4242' } } });
  expect(other.ok && other.data.resultCode).toBe('Authorised');
  await act(() => delay(4000));
  expect(useDepositResultStore.getState().response?.resultCode).toBe('Pending');
  await answer(page, 'refuse');
  expect(await screen.findByText('Payment cancelled')).toBeTruthy();
});

test.each([
  ['approved at the bank', 30, 'approve', '£30.00 is here'],
  ['approved there, of which the bank never sends word', 45, 'silent', '£45.00 is here'],
  ['left open there', 40, undefined, 'No answer yet'],
] as const)(
  'who reopens the app by themselves learns after the log-in of a payment that was %s',
  async (_name, amount, decision, title) => {
    renderInApp(<></>);
    openMainTab();
    const page = await goToBank(amount);
    if (decision) await answer(page, decision);
    await runAfterLogInSteps();
    expect(await screen.findByText(title)).toBeTruthy();
    expect(getBankVisit()).toBeUndefined();
    // What is still open is followed.
    if (!decision) await answer(page, 'approve');
    expect(await screen.findByText(`£${amount}.00 is here`)).toBeTruthy();
  },
);

test('a second tab tells of a payment only once the one that waits for the bank has been closed', async () => {
  renderInApp(<></>);
  openMainTab();
  const payment = await useTrueLayerSubmit.execute({ body: { amount: 65, currency: 'GBP', bankAccountId } });
  if (!payment.ok) throw new Error('The bank can’t be asked');
  rememberBankVisit({ purpose: 'payment', id: payment.data.id!, methodId: bankAccountId, amount: 65, currency: 'GBP' });
  let closeFirst = () => {};
  let living = ['tab 1', 'tab 2'];
  Object.assign(jest.requireMock('@/platform/appRuns'), {
    thisRun: 'tab 2',
    getLivingRuns: async () => living,
    awaitEndOfRun: () => new Promise<void>((resolve) => void (closeFirst = resolve)),
  });
  await runAfterLogInSteps();
  await delay(Time.SECOND);
  expect(screen.queryByText('No answer yet')).toBeNull();
  living = ['tab 2'];
  closeFirst();
  expect(await screen.findByText('No answer yet')).toBeTruthy();
  expect(getBankVisit()).toBeUndefined();
});

test('what a bank hasn’t agreed to isn’t taken for an equal payment that it has, from another tab', async () => {
  const body = { amount: 55, currency: 'GBP', bankAccountId };
  const ask = async () => {
    const payment = await depositPayments.attempt(
      body,
      () => true,
      ({ send }) => send(() => useTrueLayerSubmit.execute({ body })),
    );
    if (!payment?.ok || !('url' in payment.data)) throw new Error('The bank can’t be asked');
    return { id: payment.data.id!, url: payment.data.url! };
  };
  const [first, second] = [await ask(), await ask()];
  await answer(second.url, 'approve');
  await delay(4 * Time.SECOND);
  expect(await depositPayments.findProof(first.id)).toBeUndefined();
  await answer(first.url, 'silent');
  await delay(4 * Time.SECOND);
  expect(await depositPayments.findProof(first.id)).toBeDefined();
});

test('who has left the page that waited for their bank is told once it has answered, and not before', async () => {
  renderInApp(<></>);
  openMainTab();
  const recurringInterval = { paymentPeriodicity: 'WEEK', executionDayOfWeek: 'MONDAY' } as const;
  let page = '';
  jest.spyOn(window, 'open').mockImplementation((address) => {
    page = String(address);
    openAppLink('zelvio://truelayer/payment');
    return window;
  });
  const paying = payFromBank(
    { id: bankAccountId },
    { amount: 35, currency: 'GBP', recurringInterval },
    pressWithoutIntent(() => true),
  );
  await press('external-redirect');
  expect((await paying).state).toBe('pending');
  // They go to a bank for something else, too.
  rememberBankVisit({ purpose: 'add-bank-account-for-deposit' });
  forgetBankVisit();
  await runAfterLogInSteps();
  await delay(1000);
  expect(screen.queryByTestId(/^deposit-result/)).toBeNull();
  await answer(page, 'refuse');
  expect(await screen.findByText('It didn’t go through')).toBeTruthy();
  expect(getBankVisit()).toBeUndefined();
});

test('who has left is told that their bank refused a change only later', async () => {
  renderInApp(<></>);
  openMainTab();
  const list = await useGetRecurringPayments.execute({});
  const { id } = list.ok ? list.data.at(-1)! : { id: 0 };
  const recurringInterval = { paymentPeriodicity: 'MONTH', executionDayOfMonth: 28 } as const;
  const terms = { amount: 90, currency: 'GBP' };
  const body = { bankAccountId, ...terms, ...recurringInterval };
  const change = await useUpdateRecurringPaymentWithTrueLayer.execute({ path: { id }, body });
  if (!change.ok) throw new Error('The bank can’t be asked');
  const { mandateId, authRedirectUrl } = change.data;
  rememberBankVisit({ purpose: 'payment', id: mandateId, methodId: bankAccountId, recurringPaymentId: id, ...terms, recurringInterval });
  await resumeBankVisit();
  expect(await screen.findByText('Your bank hasn’t agreed yet')).toBeTruthy();
  closeAllAlerts();
  recurringPaymentsScreen.closeAllModals();
  await answer(authRedirectUrl, 'refuse');
  expect(await screen.findByText(/^£90.00 won’t be collected/)).toBeTruthy();
});

test('nobody is told after the next log-in of a payment whose outcome they have seen', async () => {
  renderInApp(<></>);
  const payment = await useTrueLayerSubmit.execute({ body: { amount: 60, currency: 'GBP', bankAccountId } });
  if (!payment.ok) throw new Error('The bank can’t be asked');
  const id = payment.data.id!;
  rememberBankVisit({ purpose: 'payment', id, methodId: bankAccountId, amount: 60, currency: 'GBP' });
  useDepositResultStore.setState({
    request: { paymentMethodType: 'INSTANT_BANKING', methodName: '', amount: 60, currency: 'GBP' },
    response: { id, resultCode: 'Unknown' },
  });
  await depositResultScreen.open({}, { strategy: 'modal' });
  await answer('url' in payment.data ? payment.data.url! : '', 'approve');
  expect(await screen.findByText('£60.00 is here')).toBeTruthy();
  expect(getBankVisit()).toBeUndefined();
});

test.each([
  ['add-bank-account-for-deposit', 'deposit'],
  ['add-bank-account-for-withdrawal', 'withdrawalAmount'],
] as const)('… and goes on with the account that was to be connected: %s', async (purpose, screenId) => {
  renderInApp(<></>);
  rememberBankVisit({ purpose });
  await resumeBankVisit();
  expect(await screen.findByTestId(`bank-account-${bankAccountId}`)).toBeTruthy();
  expect(screen.getByTestId(`screen-${screenId}`)).toBeTruthy();
});

test.each([
  [bankAccountId, 'Your account is verified'],
  ['bank-9034', 'Your bank couldn’t confirm the account'],
])('… and says whether an account is the customer’s own: %s', async (id, title) => {
  renderInApp(<></>);
  rememberBankVisit({ purpose: 'verify-bank-account', bankAccountId: id });
  await resumeBankVisit();
  expect(await screen.findByText(title)).toBeTruthy();
});

test('who goes to their bank from another account, or after another customer, hears of the earlier payment all the same', async () => {
  const stamp = getSessionStamp();
  const visitors = [stamp, { ...stamp, accountId: 1 }, { customerId: 1, accountId: 2 }];
  const getIds = () =>
    visitors.map((visitor) => {
      changeSession(visitor);
      const visit = getBankVisit();
      return visit?.purpose === 'payment' ? visit.id : undefined;
    });
  for (const [index, visitor] of visitors.entries()) {
    changeSession(visitor);
    rememberBankVisit({ purpose: 'payment', id: `payment-${index}`, methodId: bankAccountId, amount: 20, currency: 'GBP' });
  }
  expect(getIds()).toEqual(['payment-0', 'payment-1', 'payment-2']);
  forgetBankVisit();
  expect(getIds()).toEqual(['payment-0', 'payment-1', undefined]);
  for (const visitor of visitors) {
    changeSession(visitor);
    forgetBankVisit();
  }
  changeSession(stamp);
});
