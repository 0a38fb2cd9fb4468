/*
 * Runs interest on cash through its real screens, store and endpoints, while
 * `session.service.control` makes single paths of the test service fail or answer late. It covers
 * consent, switching on, missing rates and wallets, account switches, paging and the wording of
 * amounts. The tests share one session and one screen, so a path that was made to fail or wait is
 * put back, and modals are closed where the next test would otherwise find their texts.
 */
import { fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import { formatDualCurrencyAmount } from './interest/formatDualCurrencyAmount';
import { selectInterestPayments, interestOnCashSlice } from './interest/interestOnCashSlice';
import { useEnableInterestOnCashMutation } from './interest/useEnableInterestOnCashMutation';
import {
  setInterestEnabled,
  useAcceptInterestOnCashConsent,
  useGetInterestConfig,
  useGetInterestOnCashOverview,
} from './interestEndpoints';
import { InterestOnCashDashboardScreenContent } from './InterestOnCashDashboardScreenContent';
import { interestOnCashDashboardScreen, interestOnCashWelcomeScreen } from './interestOnCashScreens';
import { openInterestOnCash, useOpenInterestOnCash } from './openInterestOnCash';
import { walletDetailsFlyout } from './potScreens';
import { wallets } from './registerWallets';

const session = setUpSession({ features: [wallets], email: 'hana@example.com' });

/**
 * Longer than the 400 ms by which the paging test delays its answers.
 */
const pause = () => new Promise((resolve) => setTimeout(resolve, 450));
const getConfig = async () => {
  // Asks the service itself, so that the checks see what it holds and not what the app has cached.
  const config = await useGetInterestConfig.execute({}, { staleAfterMs: 0 });
  return config.ok ? config.data : undefined;
};
const enable = async () => {
  await pause();
  fireEvent.click(screen.getByTestId('enable-interest-on-cash-button'));
};

/**
 * Waits until the dashboard is really gone; otherwise the next queries could match texts of the
 * old one.
 */
const closeDashboard = async () => {
  // One that took the place of the welcome closes with that.
  interestOnCashWelcomeScreen.closeAllModals();
  interestOnCashDashboardScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId('screen-interestOnCashDashboard')).toBeNull());
};

// Goes through three attempts: without the box ticked, with a service that fails to take the
// consent, and with one that takes it. Only the last may change the config.
test('interest is on only once the service has taken the consent', async () => {
  renderInApp(<></>);
  await openInterestOnCash({ sourceUI: 'test' });
  await screen.findByTestId('enable-interest-on-cash-button');
  await enable();
  await pause();
  // Read after a pause, so that a request sent by mistake would have had time to show in the
  // config.
  expect(await getConfig()).toMatchObject({ enabled: false, consentAccepted: false });

  fireEvent.click(screen.getByTestId('interest-on-cash-consent-checkbox'));
  // The box is ticked now, so the consent is sent and fails. Interest must stay off, and the alert
  // has to be closed before going on.
  await session.service.control('answer', { path: '/rest/consents/v1/interest', status: 500, body: {} });
  await enable();
  fireEvent.click(await screen.findByText('OK'));
  expect(await getConfig()).toMatchObject({ enabled: false, consentAccepted: false });
  expect(screen.queryByText('Interest is on')).toBeNull();

  // Without a status the path gets its normal answer back.
  await session.service.control('answer', { path: '/rest/consents/v1/interest' });
  await enable();
  expect(await screen.findByText('Interest is on')).toBeTruthy();
  // The value checked below is 6,100.58 × 0.0385 = 234.87 a year, which divided by 365 is about
  // 0.64; the pattern asks only for its first decimal.
  expect(await getConfig()).toMatchObject({ enabled: true, consentAccepted: true });
  // 6,100.58 at 3.85 %, in one of 365 days
  await waitFor(() => expect(screen.getByTestId('interest-on-cash-stats-daily-interest-value').textContent).toMatch(/^£0\.6/));
});

test('a pension whose consent was taken, but nothing else, can still have interest; an ISA reads only its own rate', async () => {
  await session.logIn('ansel@example.com');
  renderInApp(<></>);
  await closeDashboard();
  // Takes the consent through the endpoint alone, which leaves the account with a consent but with
  // interest still off.
  await useAcceptInterestOnCashConsent.execute({});
  const path = '/rest/cash-interest/v1/currency-rate-changes';
  await session.service.control('answer', { path, status: 500, body: {} });
  await openInterestOnCash({ sourceUI: 'test' });
  await press(await screen.findByTestId('switch-on-interest-button'));
  expect(await screen.findByText('USD 3.71%')).toBeTruthy();
  // Nobody agrees to rates that are going to change without having heard of it.
  await screen.findByTestId('retry-button');
  // Checked once the retry button is there, so the screen has already dealt with the failure.
  expect(screen.queryByTestId('enable-interest-on-cash-button')).toBeNull();
  // The screen asks again by itself.
  await session.service.control('answer', { path });
  expect(await screen.findByText(/The USD rate will be 3.65% from/)).toBeTruthy();
  await press(await screen.findByTestId('enable-interest-on-cash-button'));
  expect(await screen.findByText('Interest is on')).toBeTruthy();
  expect(await getConfig()).toMatchObject({ enabled: true });

  await session.logIn('sara@example.com');
  await openInterestOnCash({ sourceUI: 'test' });
  expect(await screen.findByText('GBP 3.85%')).toBeTruthy();
  // Waits, since the rate of the account before may still be on the screen for a moment.
  await waitFor(() => expect(screen.queryByText('USD 3.71%')).toBeNull());
});

test('a cash ISA whose interest is off offers no switch: only the support has one', async () => {
  await session.logIn('theo@example.com');
  await closeDashboard();
  // Makes sure that interest is on at first, so that what follows comes from switching it off.
  expect(await useGetInterestConfig.execute({})).toMatchObject({ data: { enabled: true } });
  // On another device.
  await setInterestEnabled.endpoint.execute({ body: { enabled: false } });
  const { unmount } = renderInApp(<InterestOnCashDashboardScreenContent />);
  // The text may stand in several places, so any number of matches but none will do.
  expect(await screen.findAllByText('Interest is off')).not.toEqual([]);
  expect(screen.queryByTestId('switch-on-interest-button')).toBeNull();
  unmount();
});

test('the wallets can be asked for again where they were missing', async () => {
  await session.logIn('juno@example.com');
  await closeDashboard();
  const path = '/rest/trading/v1/account/wallets';
  await session.service.control('answer', { path, status: 500, body: {} });
  const { unmount } = renderInApp(<InterestOnCashDashboardScreenContent />);
  fireEvent.click(await screen.findByText('OK'));
  const retry = await screen.findByRole('button', { name: 'Try again' });
  // The path is put right before the press, so the wallets that appear come from this retry.
  await session.service.control('answer', { path });
  fireEvent.click(retry);
  expect(await screen.findAllByTestId('interest-all-time')).not.toEqual([]);
  unmount();
});

test('who has interest gets to what it earns, also by a press that comes before the service has answered', async () => {
  await session.logIn('juno@example.com');
  const path = '/rest/cash-interest/v1/config';
  await session.service.control('delay', { path, ms: 500 });
  // Forgets a config that the login may have fetched. With one at hand, the press wouldn't have to
  // wait for the delayed answer.
  useGetInterestConfig.reset();
  renderInApp(<></>);
  const { result } = renderHook(() => useOpenInterestOnCash({ sourceUI: 'test' }));
  await result.current();
  // The button belongs to no screen here, so the earnings can only come from the dashboard that
  // the press opened.
  expect(await screen.findAllByTestId('interest-all-time')).not.toEqual([]);
  await session.service.control('delay', { path, ms: 0 });
  interestOnCashDashboardScreen.closeAllModals();
});

test('nothing is said of what the cash has earned where nobody knows it', async () => {
  await session.logIn('juno@example.com');
  const path = '/rest/cash-interest/v6/info';
  await session.service.control('answer', { path, status: 500, body: {} });
  // Drops figures loaded before the failure was set up, which would otherwise still be shown.
  useGetInterestOnCashOverview.reset();
  const { unmount } = renderInApp(<InterestOnCashDashboardScreenContent />);
  const [retry] = await screen.findAllByRole('button', { name: 'Try again' });
  // The dashboards below ask for it, too.
  await waitFor(() => expect(screen.queryByText('Your cash has earned')).toBeNull());
  await session.service.control('answer', { path });
  fireEvent.click(retry!);
  expect(await screen.findAllByText('Your cash has earned')).not.toEqual([]);
  unmount();
});

test('a consent switches interest on in no other account', async () => {
  await session.logIn('ada@example.com');
  // Holding the answer back fixes the order: the consent is sent for the first account, the
  // account changes, and only then does the answer arrive.
  const consent = holdAnswer('/rest/consents/v1/interest');
  const switchedOn = jest.fn();
  const stop = setInterestEnabled.onWillExecute(switchedOn);
  const { result } = renderHook(() => useEnableInterestOnCashMutation({ shouldFirstAcceptConsent: true, shouldShowSuccess: false }));
  const enabling = result.current.execute(true);
  await consent.isHeld();
  await switchAccount({ type: 'by-account-id', subSystem: 'LIVE', accountId: 102, sourceUI: 'more' });
  consent.letThrough();
  // The consent itself succeeded, yet the result is false, because interest was not switched on.
  expect(await enabling).toBe(false);
  expect(switchedOn).not.toHaveBeenCalled();
  // Ends the listening, so that later tests don't reach this mock.
  stop();
});

describe('who has been paid for weeks', () => {
  const { fetchPayments, closed } = interestOnCashSlice.actions;
  const getPayments = () => getReduxState(selectInterestPayments).info;
  // Counts 0 while nothing is loaded, so waiting for more than 0 also waits for the first page.
  const getCount = () => getPayments()?.transactions.length ?? 0;

  test('gets page after page, with no payment twice and none left out', async () => {
    await session.logIn('juno@example.com');
    dispatch(fetchPayments({ isRefreshing: true }));
    await waitFor(() => expect(getCount()).toBeGreaterThan(0));
    // Each round waits for the count to grow before it asks again, so no page is requested while
    // another is on its way.
    while (getPayments()?.pagination.hasNext) {
      const count = getCount();
      dispatch(fetchPayments());
      await waitFor(() => expect(getCount()).toBeGreaterThan(count));
    }
    // Three payments on each of 48 days make 144, and the one from the beginning makes 145. The
    // set has the same size only if no id occurs twice.
    const ids = getPayments()!.transactions.map(({ id }) => id);
    // 48 days in three currencies, and what there was at the beginning.
    expect([ids.length, new Set(ids).size]).toEqual([145, 145]);
  });

  // Both dashboards read the same payments from the store, so closing the upper one mustn't leave
  // the lower one empty.
  test('still sees them on a main tab after another dashboard has closed above it', async () => {
    const tab = renderInApp(<InterestOnCashDashboardScreenContent />);
    await waitFor(() => expect(getCount()).toBeGreaterThan(0));
    renderInApp(<InterestOnCashDashboardScreenContent />).unmount();
    await waitFor(() => expect(getCount()).toBeGreaterThan(0));
    tab.unmount();
  });

  test('starts from the newest after a page came too late', async () => {
    const path = '/rest/cash-interest/v4/transactions';
    await session.service.control('delay', { path, ms: 400 });
    dispatch(fetchPayments());
    // Closes while the page is still on its way. The 700 ms below outlast the delay of 400 ms, so
    // the late page has arrived by then and must have been dropped.
    dispatch(closed());
    await session.service.control('delay', { path, ms: 0 });
    await new Promise((resolve) => setTimeout(resolve, 700));
    expect(getPayments()).toBeNull();

    dispatch(fetchPayments());
    await session.service.control('delay', { path, ms: 400 });
    await pause();
    dispatch(fetchPayments());
    await pause();
    // Closes again and starts a refresh at once. A page of the earlier round that was added to the
    // new list would lift the count above 21.
    dispatch(closed());
    dispatch(fetchPayments({ isRefreshing: true }));
    await session.service.control('delay', { path, ms: 0 });
    await waitFor(() => expect(getCount()).toBe(21));
  });
});

// The euros follow in brackets only if they are wanted and known. Without the first amount there
// is no text at all, even where the second is known.
test.each([
  [4, true, 4.68, '£4 (€4.68)'],
  [4, false, 4.68, '£4'],
  [4, true, undefined, '£4'],
  [undefined, true, 4.68, undefined],
])('%s pounds, with euros: %s, %s', (amount, isSecondShown, second, expected) =>
  expect(
    formatDualCurrencyAmount(
      amount,
      (value) => `£${value}`,
      isSecondShown,
      second,
      (value) => `€${value}`,
    ),
  ).toBe(expected),
);

test('cash that earns nothing is never shown with a rate as if it did', async () => {
  await session.logIn('ada@example.com');
  renderInApp(<></>);
  const open = () => walletDetailsFlyout.open({ sourceUI: 'test', walletCurrencyCode: 'GBP', potType: 'invest' });
  await open();
  expect(await screen.findByText('Interest is off. Earn 3.85%')).toBeTruthy();
  // Looked for only after the flyout has shown its other text, so the absence isn't that of an
  // unfinished screen.
  expect(screen.queryByText('Interest rate 3.85%')).toBeNull();
  await session.logIn('juno@example.com');
  await open();
  expect(await screen.findAllByText('Interest rate 3.85%')).not.toEqual([]);
});

// The same welcome screen is opened for two customers, and the number is how often the sentence
// about the funds may appear.
test.each([
  ['mara@example.com', 0],
  ['hana@example.com', 1],
])('%s reads of funds on the way to interest only where cash goes there', async (email, count) => {
  await session.logIn(email);
  renderInApp(<></>);
  await interestOnCashWelcomeScreen.open({ sourceUI: 'test', closeStrategy: 'close-modal' });
  // This text stands there for both customers, so the count below isn't taken before the screen is
  // drawn.
  await screen.findByText(/^Cash that you haven’t invested/);
  expect(screen.queryAllByText(/money-market funds\. /)).toHaveLength(count);
  interestOnCashWelcomeScreen.closeAllModals();
  // The next customer's screen has the same text, so the old one must be gone before the wait for
  // it can mean anything.
  await waitFor(() => expect(screen.queryByText(/^Cash that you haven’t invested/)).toBeNull());
});
