import { fireEvent, screen } from '@testing-library/react';
import { handleBackPress } from '@/core/layout/backPress';
import { openAppLink } from '@/core/util/appLinking';
import { startTrackingAppState } from '@/core/util/appState';
import { setPageVisibility } from '@/core/util/testing';
import { delay } from '@/core/util/time';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { useAdyenSubmitRecurring } from './adyenEndpoints';
import { payFromBank } from './bankPayments';
import { connectBank } from './connectBank';
import { useConnectTrueLayerBankAccountForDeposit } from './depositEndpoints';
import { useGetRecurringPayments } from './recurringPaymentEndpoints';
import { payments } from './registerPayments';
import { pressWithoutIntent } from './runPayment';
import { answerAtBank } from './testing';
import { useTrueLayerAuthoriseDeposit } from './trueLayerEndpoints';
import { executeRecurringUpdate } from './updateRecurringPayment';

const session = setUpSession({ features: [payments] });
const bank = { id: 'harbour-row-6819' };

beforeAll(async () => {
  startTrackingAppState();
  const page = await useTrueLayerAuthoriseDeposit.execute({ body: { providerId: 'harbour-row' } });
  const [address] = page.ok ? page.data.redirectUrl.split('?') : [];
  await fetch(`${address}/approve`, { redirect: 'manual' });
  await useConnectTrueLayerBankAccountForDeposit.execute({ path: { bankAccountId: bank.id } });
});

const leaveFor = (visit: () => void) =>
  jest.spyOn(window, 'open').mockImplementation(() => {
    visit();
    return window;
  });
const comeBackBy = (link: string) => leaveFor(() => openAppLink(link));
const findNoBrowser = () =>
  leaveFor(() => {
    throw new Error('No browser');
  });

test.each<[string, () => unknown, string, { arrives?: number; closes?: boolean; isBackAlone?: boolean }?]>([
  ['approves', () => answerAtBank('approve'), 'paid', { arrives: 50 }],
  ['refuses', () => answerAtBank('refuse'), 'refused'],
  ['is said to have paid by a link that anybody can make', () => comeBackBy('zelvio://truelayer/payment?resultCode=Authorised'), 'pending'],
  ['approves, and never comes back', () => answerAtBank('silent'), 'unknown', { arrives: 50, closes: true }],
  ['approves, and comes back alone', () => answerAtBank('silent'), 'unknown', { arrives: 50, isBackAlone: true }],
  ['can’t get there', findNoBrowser, 'left', { closes: true }],
])('of who %s', async (_, answer, state, { arrives = 0, closes = false, isBackAlone = false } = {}) => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  renderInApp(<></>);
  const before = getEquityInvestPotFreeFunds()!;
  answer();
  const outcome = payFromBank(
    bank,
    { amount: 50, currency: 'GBP' },
    pressWithoutIntent(() => true),
  );
  const button = await screen.findByTestId('external-redirect');
  await delay(450);
  fireEvent.click(button);
  if (closes) {
    await delay(450);
    // That the bank’s page can’t be opened is said first.
    if (state === 'left') {
      fireEvent.click(await screen.findByText('OK'));
      await delay(450);
    }
    handleBackPress();
  }
  if (isBackAlone) {
    await delay(450);
    setPageVisibility('hidden');
    setPageVisibility('visible');
    await press('external-redirect-done');
  }
  expect((await outcome).state).toBe(state);
  await delay(1500);
  expect(getEquityInvestPotFreeFunds()! - before).toBeCloseTo(arrives, 2);
});

test.each([
  ['hears that it stays as it was', undefined, 'Your bank hasn’t agreed yet'],
  ['isn’t told so while nobody can read it', 500, 'Zelvio didn’t answer'],
])('who leaves open what their bank asks about a recurring payment %s', async (_, status, told) => {
  const paymentDetails = { amount: 40, periodicity: 'MONTH', executionDayOfMonth: 28 } as const;
  await useAdyenSubmitRecurring.execute({ body: { paymentDetails, selectedRecurringDetailReference: 'card-4242' } });
  const list = await useGetRecurringPayments.execute({}, { staleAfterMs: 0 });
  const { id } = list.ok ? list.data.at(-1)! : { id: 0 };
  await session.service.control('answer', { path: `/rest/recurring-payments/v3/payments/${id}`, status, body: {} });
  leaveFor(() => {});
  renderInApp(<></>);
  const method = { ...bank, providerId: 3, type: 'INSTANT_BANKING', name: bank.id, providerLogoUrl: null, expired: false } as const;
  const outcome = executeRecurringUpdate(
    {
      recurringPaymentId: id,
      payload: { update: { ...paymentDetails, amount: 60, currency: 'GBP' }, paymentMethod: { ...method, isNewlyAuthorised: false } },
    },
    { setIsLoading() {}, isHere: () => true },
  );
  await press('external-redirect');
  await delay(450);
  handleBackPress();
  const result = await outcome;
  if (result?.ok === false) result.error.handle();
  expect(await screen.findByText(told)).toBeTruthy();
});

test.each([
  ['gets no account of another bank in its place', undefined],
  ['isn’t told that it has none', 200],
])('who goes back from their bank without an answer %s', async (_what, status) => {
  await session.service.control('answer', { path: '/rest/v3/bank-accounts/truelayer', status, body: [] });
  answerAtBank('leave');
  renderInApp(<></>);
  const outcome = connectBank({ type: 'add-bank-account-for-deposit', providerId: 'tidewater' });
  await press('external-redirect');
  expect(await outcome).toEqual({ state: 'refused', reason: 'INTERNAL_ERROR' });
  await session.service.control('answer', { path: '/rest/v3/bank-accounts/truelayer' });
});

test('who has shown an account, and comes back alone, goes on with it', async () => {
  answerAtBank('silent');
  renderInApp(<></>);
  const outcome = connectBank({ type: 'add-bank-account-for-withdrawal', providerId: 'saltmarsh' });
  await press('external-redirect');
  await delay(450);
  setPageVisibility('hidden');
  setPageVisibility('visible');
  await press('external-redirect-done');
  expect(await outcome).toMatchObject({ state: 'connected', only: { id: 'saltmarsh-5674' } });
});
