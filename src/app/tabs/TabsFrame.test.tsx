/*
 * Mounts the frame in the real layout with a customer logged in, and checks where the tabs stand
 * at several widths, what a press stores and logs, when a card is offered, and what the call to
 * action leads to. Store, layout and listeners are set up once, and each test begins with a narrow
 * window and a live EQUITY account. The stores aren't rebuilt in between, so a test has to mind
 * what it leaves to the next.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';
import { amplitudeArch } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { prefsSlice, selectPref } from '@/core/flags/prefsSlice';
import { useAppHeaderStore } from '@/core/layout/appHeader';
import { LayerHost } from '@/core/layout/LayerHost';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { registerScreen } from '@/core/layout/registerScreen';
import { registerTabsFrame } from '@/core/layout/registry';
import { startLayout } from '@/core/layout/RootLayer';
import { getCurrentTabId, showTabs, startFollowingTabs } from '@/core/layout/tabs';
import { useWindowMetricsStore } from '@/core/layout/windowMetrics';
import type { SubSystem, TradingType } from '@/core/schemas/accountKinds';
import { AccountHeader } from '@/features/accounts/AccountHeader';
import { cardsOnboardingScreen } from '@/features/cards/cardsOnboardingScreen';
import { useGetAccountHasEverHadCard } from '@/features/wallets/hadCard';
import { setCustomerLoggedIn, startTellingCustomerFacts, useCustomerStore } from '@/store/customer/customer';
import { Customer } from '@/store/customer/customerActions';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { useGetCustomerAccountsEndpoint } from '@/store/customer/customerRecords';
import { useGetEligibleTradingTypesEndpoint } from '@/store/customer/eligibleTradingTypes';
import { startHandlingErrors } from '@/store/customer/handleError';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import { getStartTabId } from './mainTabs';
import { TabsFrame } from './TabsFrame';

// Only these tabs get a layout, so all others count as missing: EQUITY is left with three tabs and
// CASH_ISA with none.
for (const id of ['home', 'equityPortfolio', 'cfdPortfolio', 'cards'])
  registerScreen({ id, header: {}, layouts: LayoutPresets.SingleColumn(), defaultParams: {}, content: () => <AccountHeader /> });

const store = createCentralStore({ slices: [prefsSlice, notificationsSlice] });
const account = (id: number, type: SubSystem, tradingType: Exclude<TradingType, 'UNKNOWN'>) => ({
  id,
  type,
  tradingType,
  readyToTrade: true,
  currencyCode: 'GBP',
});
const logIn = (type: SubSystem, tradingType: Exclude<TradingType, 'UNKNOWN'>) =>
  act(() => {
    // Account 1 is the live one and account 2 the practice one, as in the lists given to the
    // endpoint below.
    const currentAccount = { ...account(type === 'LIVE' ? 1 : 2, type, tradingType), createdDate: '' };
    const customer = { customerId: 1, customerUuid: '', email: '', dealer: 'KORAUK', language: 'en', loginType: 'with-token' } as const;
    const state = { registerDate: '', currencyCode: 'GBP', activationStatus: 'ACTIVE', isReadyToTrade: true, accountSession: '' } as const;
    setCustomerLoggedIn({ ...customer, ...state, currentAccount });
    // Whatever type logs in, there is a live EQUITY account, so practice has real money to lead
    // to.
    useGetCustomerAccountsEndpoint.setData({}, { LIVE: [account(1, 'LIVE', 'EQUITY')], DEMO: [account(2, 'DEMO', 'EQUITY')] });
    useGetEligibleTradingTypesEndpoint.setData({}, { LIVE: [], DEMO: [] });
    // Comes after the customer is set, as the start tab is chosen for the account on display. For
    // CASH_ISA it is undefined, because none of its tabs is registered.
    showTabs(getStartTabId(tradingType));
  });
const resize = (width: number) => act(() => useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width, height: 800 } }));
const press = (testID: string) => fireEvent.click(screen.getByTestId(testID));

beforeAll(() => {
  jest.useFakeTimers();
  startTellingCustomerFacts();
  startHandlingErrors();
  startLayout();
  startFollowingTabs();
  registerTabsFrame(TabsFrame);
});
beforeEach(() => {
  resize(390);
  logIn('LIVE', 'EQUITY');
  render(
    <Provider store={store}>
      <LayerHost />
    </Provider>,
  );
});

test('the tabs stand below, and in the header where there is room; those whose feature is missing are left out', () => {
  // Gives the labels of the tabs, whether the header holds the tab list, and what the frame has
  // told the header's store.
  const look = () => [
    screen.getAllByRole('tab').map((tab) => tab.ariaLabel),
    screen.queryByTestId('app-header')?.contains(screen.getByRole('tablist')) ?? 'no header',
    useAppHeaderStore.getState().isShown,
  ];
  const tabs = ['Home', 'Portfolio', 'Cards'];
  expect(look()).toEqual([tabs, 'no header', false]);
  // Wide enough for the header, yet too narrow for the tabs in it, so they still stand below.
  resize(1000);
  expect(look()).toEqual([tabs, false, true]);
  resize(1020);
  expect(look()).toEqual([tabs, true, true]);
  logIn('LIVE', 'CASH_ISA');
  // With no tab left the frame shows its notice in place of the tabs' content.
  expect([screen.queryByRole('tab'), screen.queryByText('Coming to the browser')]).toEqual([null, expect.anything()]);
});

test('an account starts on the tab that was pressed last, and the time spent there is told', () => {
  const logged: unknown[] = [];
  // Other events may be logged by the same presses, so only the portfolio's are collected.
  amplitudeArch.on('logEvent', ({ name, params }) => name === 'portfolio-tab-unfocused' && logged.push(params));
  press('tab-button-equity-portfolio');
  // The time is told when the portfolio loses the focus, so nothing is logged before the press on
  // home. The 12,500 milliseconds come out as 12.5 seconds.
  act(() => jest.advanceTimersByTime(12_500));
  press('tab-button-home');
  expect(logged).toMatchObject([{ timeSpentInSeconds: 12.5, mode: 'mobile' }]);
  press('tab-button-equity-portfolio');
  // What is stored is `portfolio`, whichever kind was pressed, so a CFD account starts on its own
  // one. The crypto portfolio has no layout here, so that account falls back to its first tab,
  // home.
  expect([getStartTabId('CFD'), getStartTabId('CRYPTO')]).toEqual(['cfdPortfolio', 'home']);
  // Stores home again, where the next test expects to start.
  press('tab-button-home');
});

test('the cards tab offers a card to whom never had one', async () => {
  const open = jest.spyOn(cardsOnboardingScreen, 'open');
  expect(screen.queryByTestId('tab-dot-badge')).not.toBeNull();
  // With a known answer nothing is awaited, so the offer can be checked right after the press.
  useGetAccountHasEverHadCard.setData({}, false);
  press('tab-button-cards');
  expect([open.mock.calls, getCurrentTabId()]).toEqual([[[{ sourceUI: 'tab' }]], 'home']);
  expect([screen.queryByTestId('tab-dot-badge'), getReduxState(selectPref('customer', 'cardsTabBadgeShown'))]).toEqual([null, false]);
  useGetAccountHasEverHadCard.setData({}, true);
  press('tab-button-cards');
  expect(getCurrentTabId()).toBe('cards');

  // The device remembers it while the service hasn't answered.
  press('tab-button-home');
  useGetAccountHasEverHadCard.reset({});
  press('tab-button-cards');
  expect(getCurrentTabId()).toBe('cards');

  // Practice money has no card, and nobody needs to be asked.
  logIn('DEMO', 'EQUITY');
  press('tab-button-cards');
  // The answer may have to be awaited here, so the pending promises get a turn before the check.
  await act(() => jest.advanceTimersByTimeAsync(0));
  // One offer is from the beginning of this test, the other from the practice account.
  expect([open.mock.calls.length, getCurrentTabId()]).toEqual([2, 'home']);
});

test.each([390, 1100])('practice money is named as such at %i points, and real money is one press away', (width) => {
  // Does nothing when called, so the practice account stays on display and only the payload
  // counts.
  const switchAccount = jest.spyOn(Customer.actions, 'switchAccount').mockImplementation(() => {});
  resize(width);
  // `closest` looks for the word within the logo button only. A missing text gives undefined and a
  // text elsewhere gives null; `?? null` makes both the same.
  expect(screen.queryByText('Practice')?.closest('[data-testid=account-header-logo-button]') ?? null).toBeNull();
  logIn('DEMO', 'EQUITY');
  expect(screen.getByText('Practice').closest('[data-testid=account-header-logo-button]')).not.toBeNull();
  // At 390 points this button is in the bar below, at 1100 in the header; both carry the same test
  // id.
  press('call-to-action-button');
  expect(switchAccount.mock.lastCall).toEqual([
    { type: 'by-trading-type', subSystem: 'LIVE', tradingType: 'EQUITY', sourceUI: 'switch-to-real-money' },
  ]);
  // Where the service offers none, nothing leads there.
  act(() => useGetCustomerAccountsEndpoint.setData({}, { LIVE: [], DEMO: [account(2, 'DEMO', 'EQUITY')] }));
  expect(screen.queryByTestId('call-to-action-button')).toBeNull();
});

test('an account that isn’t ready says so, and a press leads to what is left to do', () => {
  const openAccountProgress = jest.fn();
  setCustomerCallbacks({ openAccountProgress });
  // Changes the account after the login of `beforeEach`, which sets it to ready again for the next
  // test.
  act(() => useCustomerStore.setState({ isReadyToTrade: false }));
  expect(screen.getByText('Your account isn’t ready yet')).toBeTruthy();
  press('call-to-action-button');
  expect(openAccountProgress).toHaveBeenCalledWith({ sourceUI: 'primary-action-footer' });
});

test.each([
  ['EQUITY', 'switch-sub-system'],
  ['CASH_ISA', 'call-to-action-button'],
] as const)('the header of wide windows offers who sets up an account of type %s: %s', (tradingType, testID) => {
  // At this width there is a header, so the bar below leaves the call to action out.
  resize(1000);
  logIn('LIVE', tradingType);
  act(() => useCustomerStore.setState({ isReadyToTrade: false }));
  const offered = ['switch-sub-system', 'call-to-action-button'].filter((id) => screen.queryByTestId(id));
  // One of the two has to be there and the other not: an EQUITY account is led to practice by the
  // header, while a CASH_ISA account gets its set-up button there.
  expect(offered).toEqual([testID]);
});
