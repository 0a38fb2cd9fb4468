/*
 * Follows links through the real workflow against a local service and checks which screens open
 * and in which account the customer ends up. Screens, alerts, the sign-up and window.open are
 * replaced by mocks that write into one shared list, opened, which follow empties before each link
 * and returns as a copy. The store, the service and the logged-in customer live on from test to
 * test, so a test that needs another customer or account sets that up first, and some rely on the
 * one before.
 */
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { setCommonErrorReaction } from '@/core/api/endpointErrors';
import { dispatch } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { loadersSlice } from '@/core/centralStore/loaders';
import { useGetFeaturesEdge } from '@/core/flags/featuresEdge';
import { translate } from '@/core/l10n/translate';
import { addLayer, getLayersInOrder } from '@/core/layout/layers';
import { MainTabId } from '@/core/layout/mainTabIds';
import { getCurrentTabId, registerTab, showTabs } from '@/core/layout/tabs';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import * as alerts from '@/core/ui/components/alerts';
import { presentationScreen } from '@/core/ui/components/presentationScreen';
import { appArch } from '@/core/util/appArch';
import { AppLinking, openAppLink, openPushedLink } from '@/core/util/appLinking';
import { settings } from '@/core/util/buildSettings';
import { setErrorReporter } from '@/core/util/reportError';
import { ok } from '@/core/util/result';
import { Time, delay } from '@/core/util/time';
import { tradingTypeIntroFlyout } from '@/features/accounts/tradingTypeIntroFlyout';
import { changeEmailAndResendVerification } from '@/features/authentication/emailVerificationCalls';
import { passwordRecoveryResetPasswordScreen } from '@/features/authentication/passwordRecovery';
import { flowsSlice } from '@/features/flows/flowsSlice';
import * as flows from '@/features/flows/openFlow';
import { documentCentralScreen } from '@/features/history/documentCentralScreen';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import type { Instrument } from '@/features/instruments/instrument';
import { parseInstruments, setInstruments } from '@/features/instruments/instrumentsStore';
import { pieAutoInvestScreen } from '@/features/pies/pieAutoInvestScreen';
import { pieScreen } from '@/features/pies/pieScreen';
import { enterPromoCodesScreen } from '@/features/promotions/promoCodeScreens';
import * as signUp from '@/features/sign-up/openSignupFlow';
import { socialPostScreen } from '@/features/social/socialPostScreen';
import { interestOnCashDashboardScreen, interestOnCashWelcomeScreen } from '@/features/wallets/interestOnCashScreens';
import { appSlice } from '@/store/customer/appSlice';
import { getAccountId, getCustomerEmail, startTellingCustomerFacts, useCustomerStore } from '@/store/customer/customer';
import { customerEmailVerificationSlice } from '@/store/customer/customerEmailVerificationSlice';
import { invalidateCustomerAccounts } from '@/store/customer/customerRecords';
import { heavyLoaderSlice } from '@/store/session/heavyLoader';
import { setLogInHooks } from '@/store/session/logIn';
import { forgetCustomer } from '@/store/session/logOut';
import { logIn, logInWithPassword, setAfterLogIn } from '@/store/session/session';
import { type RunningService, startLocalService } from '~/local-service/testing';
import { loadFeatures } from '../startUp/loadFeatures';
import { getPaymentsSwitchAccountConfig } from './accountLinks';
import { appLinkWorkflow } from './followAppLinks';

/** Ada's accounts: Invest, ISA, and the practice one. */
const [INVEST, ISA, PRACTICE] = [101, 102, 103];
let service: RunningService;

/**
 * A function because one test empties the catalogue and has it filled again later. ALDR_EQ can't
 * be held in an ISA, GILT_EQ can be held in all three kinds.
 */
const fillCatalogue = () =>
  setInstruments(
    parseInstruments([
      { ticker: 'GILT_EQ', category: 'EQUITY' },
      { ticker: 'ALDR_EQ', category: 'EQUITY', isaIneligible: true },
    ] as Instrument[]),
  );
/**
 * What happened, in order: pairs for screens, the alert itself, the context of a reported error,
 * or the last part of an address opened in a window.
 */
const opened: unknown[] = [];

beforeAll(async () => {
  service = await startLocalService();
  await initLocalStorage();
  // The service has to run before this, as its address is known only then; website links and
  // requests both go to it.
  Object.assign(settings, { websiteUrl: `${service.url}/live` });
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
  createCentralStore({ slices: [appSlice, flowsSlice, heavyLoaderSlice, loadersSlice], workflows: [appLinkWorkflow] });
  startTellingCustomerFacts();
  registerTab({ id: MainTabId.equityPortfolio, layoutId: 'none' });
  // Only the context is kept, so a link with an unknown name shows up as "Link".
  setErrorReporter((_, context) => opened.push(context));
  jest.spyOn(tradingTypeIntroFlyout, 'open').mockImplementation(async ({ tradingType }) => {
    opened.push(['tradingTypeIntro', tradingType]);
    return true;
  });
  const pies = { pieAutoInvestScreen, pieScreen };
  const screens = {
    documentCentralScreen,
    enterPromoCodesScreen,
    instrumentScreen,
    interestOnCashDashboardScreen,
    interestOnCashWelcomeScreen,
    passwordRecoveryResetPasswordScreen,
    presentationScreen,
    socialPostScreen,
    ...pies,
  };
  for (const [name, screen] of Object.entries(screens)) {
    // Notes the first of ticker, token and promoCode that is there; a screen opened with none of
    // them is noted with undefined.
    jest.spyOn(screen, 'open').mockImplementation((async (params: { ticker?: string; token?: string; promoCode?: string }) => {
      opened.push([name, params.ticker ?? params.token ?? params.promoCode]);
    }) as never);
  }
  jest.spyOn(alerts, 'showAlert').mockImplementation((alert) => void opened.push(alert));
  // Returning a window tells the caller that opening succeeded; a browser gives null when it
  // didn't.
  jest.spyOn(window, 'open').mockImplementation((url) => {
    opened.push(String(url).split('/').at(-1));
    return window;
  });
  fillCatalogue();
  jest.spyOn(signUp, 'openSignupFlow').mockImplementation(async ({ token }) => void opened.push(['sign-up', token]));
  // No account is drawn here.
  await loadFeatures();
  setAfterLogIn(() => showTabs());
  // Handling a link starts with a wait for this state, so without it no test would see anything
  // open.
  dispatch(appSlice.actions.initialized());
});
afterAll(() => service.stop());

const logInAda = () => logInWithPassword({ email: 'ada@example.com', password: 'Practice-1' });

async function waitUntil(isDone: () => boolean): Promise<void> {
  // Gives up quietly after 200 rounds of 20 ms, about four seconds; the expectation that follows
  // is then what fails.
  for (let i = 0; i < 200 && !isDone(); i++) await delay(20);
}

/** Gives what it opened. Where nothing is to happen, that is looked at after a while. */
async function follow(link: string, isDone?: () => boolean): Promise<unknown[]> {
  // Emptied in place, because the mocks hold on to this very array.
  opened.length = 0;
  openAppLink(link);
  await (isDone ? waitUntil(isDone) : delay(500));
  // A copy, so that something opening later can't change a result already returned.
  return [...opened];
}

test('who follows a link logged out gets there after the log-in, to the latest one alone', async () => {
  expect(await follow('zelvio://documents')).toEqual([]);
  // Takes the place of the link to the documents, which is why opened is still empty at the end.
  expect(await follow('zelvio://portfolio?tradingType=ISA')).toEqual([]);
  await logInAda();
  // Being logged in isn't enough: the link goes on only after the event below.
  expect(getCurrentTabId()).toBeNull();
  appArch.emit('essentialDataLoaded');
  await waitUntil(() => getCurrentTabId() !== null);
  expect([getAccountId(), getCurrentTabId(), opened]).toEqual([ISA, MainTabId.equityPortfolio, []]);
});

// Each row has the link, the account before it, the account after it and what opens. With
// "NEW,SIPP,ISA" the unknown NEW and the SIPP that Ada lacks are passed over and ISA is taken;
// where the current account is among those listed, as in the next row, she stays in it. The token
// "a%2Fb+c" is read as "a/b c" and gets its plus sign back.
test.each([
  ['zelvio://documents', PRACTICE, INVEST, [['documentCentralScreen', undefined]]],
  ['zelvio://switch-account?supportedAccountTypes=NEW,SIPP,ISA', INVEST, ISA, []],
  ['zelvio://switch-account?supportedAccountTypes=EQUITY&supportedAccountTypes=ISA', ISA, ISA, []],
  ['zelvio://switch-account?supportedAccountTypes=NEW', PRACTICE, PRACTICE, []],
  ['WEBSITE/instruments/ISA/GILT_EQ', INVEST, INVEST, [['instrumentScreen', 'GILT_EQ']]],
  ['zelvio://instruments/ISA/GILT_EQ', INVEST, INVEST, [['instrumentScreen', 'GILT_EQ']]],
  ['zelvio://own-pie?id=1011&tradingType=EQUITY&navigation=autoinvest', INVEST, INVEST, [['pieAutoInvestScreen', undefined]]],
  ['zelvio://own-pie?id=1&tradingType=EQUITY&navigation=autoinvest', INVEST, INVEST, [['pieScreen', undefined]]],
  ['zelvio://own-pie?id=1011&tradingType=SIPP', INVEST, INVEST, [['tradingTypeIntro', 'SIPP']]],
  ['zelvio://portfolio?tradingType=CFD', INVEST, INVEST, [['tradingTypeIntro', 'CFD']]],
  ['zelvio://portfolio?tradingType=NEW', INVEST, INVEST, []],
  ['zelvio://interest-on-cash', PRACTICE, INVEST, [['interestOnCashWelcomeScreen', undefined]]],
  ['zelvio://payments?accountId=102', INVEST, ISA, []],
  ['zelvio://open-account?token=t1', PRACTICE, PRACTICE, []],
  ['zelvio://reset-password?token=a%2Fb+c', INVEST, INVEST, [['passwordRecoveryResetPasswordScreen', 'a/b+c']]],
  ['zelvio://reset-password', INVEST, INVEST, []],
  ['WEBSITE/documents/ZELVUK/EQUITY/en/invest-terms.pdf', INVEST, INVEST, ['invest-terms.pdf']],
  ['WEBSITE/promocodes/HARVEST26', INVEST, INVEST, [['enterPromoCodesScreen', 'HARVEST26']]],
  ['zelvio://callback/web-id', INVEST, INVEST, []],
  ['zelvio://verify-email?token=abc', INVEST, INVEST, [['presentationScreen', undefined]]],
  ['zelvio://constructor', INVEST, INVEST, ['Link']],
  ['javascript://portfolio', INVEST, INVEST, []],
  ['https://elsewhere.example/portfolio?tradingType=ISA', INVEST, INVEST, []],
])('%s leads from account %i to %i', async (link, from, to, screens) => {
  // The practice account belongs to the DEMO system, the other two to LIVE.
  await logIn({ type: 'switch-account', body: { accountId: from } }, from === PRACTICE ? 'DEMO' : 'LIVE');
  // Waits for the account as well as the screens, since a row such as "payments?accountId=102"
  // opens nothing and only switches.
  const isDone = () => opened.length === screens.length && getAccountId() === to;
  // For such a row isDone would hold before the link had done anything, so follow gets no
  // condition and waits its half second instead.
  const changesNothing = screens.length === 0 && from === to;
  expect(await follow(link.replace('WEBSITE', settings.websiteUrl), changesNothing ? undefined : isDone)).toEqual(screens);
  expect(getAccountId()).toBe(to);
});

test('an instrument whose link has started the app opens in an account that can hold it', async () => {
  await logIn({ type: 'switch-account', body: { accountId: ISA } }, 'LIVE');
  // Stands for a start at which the catalogue is still empty. It fills after 500 ms, well within
  // the five seconds that the link waits for the record.
  setInstruments(parseInstruments([]));
  setTimeout(fillCatalogue, 500);
  expect(await follow(`${settings.websiteUrl}/instruments/ISA/ALDR_EQ`, () => opened.length > 0)).toEqual([
    ['instrumentScreen', 'ALDR_EQ'],
  ]);
  // The link names the ISA, but the record rules it out and leaves EQUITY and SIPP; of these Ada
  // has only Invest.
  expect(getAccountId()).toBe(INVEST);
});

// The third column is the request on which each link is held up, so that it's still under way when
// the next link comes.
test.each([
  ['own-pie?id=1011&tradingType=ISA', INVEST, '/rest/v1/accounts'],
  ['invite-a-friend', PRACTICE, '/rest/v1/accounts'],
  ['interest-on-cash', INVEST, '/rest/cash-interest/v1/config'],
  ['portfolio-transfer?id=1', INVEST, '/rest/portfolio-transfers'],
  ['social/post-1', INVEST, '/rest/social/v7/messages/post-1'],
])('who follows another link while zelvio://%s loads sees the other one alone', async (link, from, path) => {
  await logIn({ type: 'switch-account', body: { accountId: from } }, from === PRACTICE ? 'DEMO' : 'LIVE');
  // Makes the accounts be asked for again; with those at hand the delayed request wouldn't be
  // needed.
  invalidateCustomerAccounts();
  await service.control('delay', { path, ms: 1000 });
  opened.length = 0;
  openAppLink(`zelvio://${link}`);
  // Less than the 1000 ms of the delay: the second link arrives while the first still waits for
  // its answer.
  await delay(600);
  openAppLink('zelvio://reset-password?token=later');
  // Long enough for the delayed answer to arrive and for the first link to open something, if it
  // were still being followed.
  await delay(2500);
  // The service is shared, so a delay left in place would slow down the tests after this one.
  await service.control('delay', { path, ms: 0 });
  // The account counts too: the abandoned link may not switch it behind the other one's back.
  expect([opened, getAccountId()]).toEqual([[['passwordRecoveryResetPasswordScreen', 'later']], from]);
});

test('the portfolio comes in front of what was open', async () => {
  // Any layer will do as something open; the link has to remove it before the tab can be seen.
  addLayer({ component: () => null });
  await follow('zelvio://portfolio', () => getLayersInOrder().length === 0);
  expect(getLayersInOrder()).toEqual([]);
});

test('documents open in no other account when theirs can’t be opened', async () => {
  await logIn({ type: 'switch-account', body: { accountId: PRACTICE } }, 'DEMO');
  // Kept before the spy takes its place, since the mock passes the other requests on to it.
  const send = globalThis.fetch;
  let isSent = false;
  // Fails the first request for a login token alone, the one with which the switch out of practice
  // begins.
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    // The renewal that follows goes through.
    if (isSent || !String(input).includes('/login/token')) return send(input, init);
    isSent = true;
    throw new TypeError('No network');
  });
  expect(await follow('zelvio://documents')).toEqual([]);
  // isSent shows that the switch was really tried; without it the test would also pass if the link
  // had done nothing.
  expect([isSent, getAccountId()]).toEqual([true, PRACTICE]);
  // Puts the real fetch back for the tests that follow.
  jest.mocked(globalThis.fetch).mockRestore();
});

test.each([
  ['zelvio://portfolio?tradingType=ISA', '/rest/v1/accounts'],
  ['zelvio://ready-made-pie?id=1', '/rest/pies/templates'],
  ['zelvio://promocodes/HARVEST26', '/rest/features-edge'],
])('who follows %s and gets no answer is told so', async (link, path) => {
  await logIn({ type: 'switch-account', body: { accountId: INVEST } }, 'LIVE');
  // From here on the service refuses this path, until the call without a status below lifts it.
  await service.control('answer', { path, status: 400, body: {} });
  // What is already known of accounts and flags is dropped here and on the next line, as otherwise
  // no request would go out and nothing could fail.
  invalidateCustomerAccounts();
  useGetFeaturesEdge.reset();
  setCommonErrorReaction(() => opened.push('told'));
  // Exactly one entry: the customer is told once, and no screen opens besides.
  expect(await follow(link, () => opened.length > 0)).toEqual(['told']);
  await service.control('answer', { path });
  expect(getAccountId()).toBe(INVEST);
});

test('a push of the service may lead to a page elsewhere', async () => {
  opened.length = 0;
  // The way in makes the difference: openAppLink ignores an address elsewhere, as a row above
  // shows, while a pushed one opens as a page. The list is emptied by hand because follow uses
  // openAppLink.
  openPushedLink('https://help.elsewhere.example/fees');
  await waitUntil(() => opened.length > 0);
  expect(opened).toEqual(['fees']);
});

test('a link that somebody waits for goes no further', async () => {
  const returns: string[] = [];
  // push returns the new length, so the comparison is true and the handler claims every link it is
  // asked about.
  const removeFirst = AppLinking.registerHandler(() => returns.push('first') > 0);
  // The handler registered last is asked first. It claims the truelayer link; for "payments" the
  // condition stops before the push, and the first handler gets its turn.
  const removeSecond = AppLinking.registerHandler(({ href }) => href.includes('truelayer') && returns.push('second') > 0);
  openAppLink('zelvio://truelayer/auth?code=1');
  openAppLink('zelvio://payments');
  removeSecond();
  openAppLink('zelvio://truelayer/auth?code=1');
  // Left registered, it would swallow the links of the tests below.
  removeFirst();
  expect(returns).toEqual(['second', 'first', 'first']);
});

// No switch is needed when the payment belongs to the current account, hence undefined for 101 at
// 101. "1e3" is no id, as only digits are allowed, so the kind of account decides; with neither
// given, practice leads to EQUITY and Invest stays.
test.each([
  ['?accountId=102', INVEST, { type: 'by-account-id', accountId: 102 }],
  ['?accountId=101&account=EQUITY', INVEST, undefined],
  ['?accountId=1e3&account=ISA', INVEST, { type: 'by-trading-type', tradingType: 'ISA' }],
  ['?account=EQUITY', PRACTICE, { type: 'by-trading-type', tradingType: 'EQUITY' }],
  ['', PRACTICE, { type: 'by-trading-type', tradingType: 'EQUITY' }],
  ['', INVEST, undefined],
])('a payment that returns with "%s" to account %i belongs to %j', async (query, from, expected) => {
  await logIn({ type: 'switch-account', body: { accountId: from } }, from === PRACTICE ? 'DEMO' : 'LIVE');
  const config = getPaymentsSwitchAccountConfig(new URL(`zelvio://payments${query}`));
  // An expected undefined stays undefined; otherwise the two fields common to all rows are added.
  expect(config).toEqual(expected && { ...expected, subSystem: 'LIVE', sourceUI: 'deep-link' });
});

test('an instrument opens where it can be held', async () => {
  const { getInstrumentTargetAccounts } = await import('./instrumentLink');
  // GONE is missing from the catalogue and gives undefined, which is different from an empty list:
  // no account is ruled out.
  expect(['GILT_EQ', 'ALDR_EQ', 'GONE'].map(getInstrumentTargetAccounts)).toEqual([
    ['EQUITY', 'ISA', 'SIPP'],
    ['EQUITY', 'SIPP'],
    undefined,
  ]);
});

test('who lacks the account that a link needs learns which one it takes', async () => {
  // Ada is still logged in from the tests above and has the accounts these links need.
  await forgetCustomer();
  await logInWithPassword({ email: 'bruno@example.com', password: 'Practice-1' });
  const alert = translate('AutoInvest.alert.unsupportedAccountType.uk');
  expect(await follow('zelvio://pies/abc', () => opened.length > 0)).toEqual([alert]);
  // The two links differ in their answer: the pie explains itself in an alert, the invitation
  // introduces the kind of account that is missing.
  expect(await follow('zelvio://invite-a-friend', () => opened.length > 0)).toEqual([['tradingTypeIntro', 'EQUITY']]);
});

test('who follows the link to their new address goes by it from then on, wherever they have changed it', async () => {
  // Bruno is still logged in from the test before, so this one can't run by itself.
  await changeEmailAndResendVerification.execute({ body: { email: 'bruno.new@example.com' } });
  // Asking for the change isn't enough; the old address holds until the link has been followed.
  expect(getCustomerEmail()).toBe('bruno@example.com');
  const link = 'zelvio://verify-email?token=bruno.new@example.com&updateEmail=true';
  expect(await follow(link, () => opened.length > 0)).toEqual([['presentationScreen', undefined]]);
  expect(getCustomerEmail()).toBe('bruno.new@example.com');
});

// The first column only completes the title. Without a chosen address this phone knows nothing of
// the new one.
test.each([
  ['elsewhere', undefined],
  ['on this phone', 'doro@example.com'],
])('who follows the link to an address chosen %s logged out finds %s in the form to log in', async (_where, chosen) => {
  await forgetCustomer();
  await logInWithPassword({ email: 'dora@example.com', password: 'Practice-1' });
  if (chosen) dispatch(customerEmailVerificationSlice.actions.changeEmailAndResendVerification(chosen));
  // The address is stored some time after the log-in, and logging out earlier could leave the
  // wrong one behind.
  await waitUntil(() => appLocalStorage.get('lastLogInEmail') === (chosen ?? 'dora@example.com'));
  await forgetCustomer();
  const link = 'zelvio://verify-email?token=abc&updateEmail=true';
  expect(await follow(link, () => opened.length > 0)).toEqual([['presentationScreen', undefined]]);
  // The old address is gone in both cases: replaced by the one chosen here, or cleared when it was
  // chosen elsewhere.
  expect(appLocalStorage.get('lastLogInEmail')).toBe(chosen);
});

test('logged out nothing of a customer opens, and an invitation leads to the sign-up, out of any other flow', async () => {
  await forgetCustomer();
  expect(await follow('zelvio://documents')).toEqual([]);
  jest.spyOn(flows, 'getIsFlowOpen').mockReturnValue(true);
  jest.spyOn(flows, 'forceCloseFlow').mockImplementation(() => {
    opened.push('flow closed');
    // Sent in a later turn, after forceCloseFlow has returned, so a listener added right after the
    // call still hears it.
    setTimeout(() => appArch.emit('flowWillClose', {}));
  });
  // Waits for two entries, and their order matters: the sign-up starts only when the other flow is
  // closed.
  expect(await follow('zelvio://open-account?token=t1', () => opened.length > 1)).toEqual(['flow closed', ['sign-up', 't1']]);
});

// The age is the time since registration. An hour is more than the wait plus a minute, so the
// screen opens; 0 is less, so the customer has just registered and nothing opens.
test.each([
  ['waits for a customer who has yet to log in, also on the day they registered', Time.HOUR, [['enterPromoCodesScreen', 'SPRING27']]],
  ['is used up by who registers with it', 0, []],
])('the code of a promotion %s', async (_, age, expected) => {
  await forgetCustomer();
  // Emptied so that the second row can't take the code left by the first for its own.
  await appLocalStorage.set('appsFlyerData', {});
  const isKept = () => appLocalStorage.get('appsFlyerData').zelvioCampaignInfo === 'SPRING27';
  expect(await follow('zelvio://promocodes/SPRING27', isKept)).toEqual([]);
  expect(appLocalStorage.get('appsFlyerData')).toMatchObject({ zelvioCampaignName: 'PROMO_CODES', zelvioCampaignInfo: 'SPRING27' });
  await logInAda();
  // Set before the event below, because the handler reads the date as soon as its wait is over.
  useCustomerStore.setState({ registerDate: new Date(Date.now() - age).toISOString() });
  appArch.emit('essentialDataLoaded');
  await (expected.length > 0 ? waitUntil(() => opened.length > 0) : delay(500));
  expect(opened).toEqual(expected);
});

test('a link waits until the customer has read the new backup code', async () => {
  await forgetCustomer();
  expect(await follow('zelvio://documents')).toEqual([]);
  let close: (() => void) | undefined;
  setLogInHooks({
    // Sends the new backup code at once, without any step by the customer.
    async startTwoFactorProcedure(_demand, _config, onMessage) {
      onMessage(ok({ type: 'two-factor-auth', twoFactorAuth: { backupCode: 'BACKUP0001' } }));
      return { accept() {}, refuse() {}, leave() {} };
    },
    // Stays pending until the test calls close, like a customer still reading the code.
    showNewBackupCode: () => new Promise((resolve) => (close = resolve)),
  });
  // Not awaited here: the log-in can't finish before close is called, and the test would hang.
  const isLoggedIn = logInWithPassword({ email: 'gina@example.com', password: 'Practice-1' });
  await waitUntil(() => close !== undefined);
  appArch.emit('essentialDataLoaded');
  await delay(500);
  // The event alone doesn't release the link while the code is still on show.
  expect(opened).toEqual([]);
  close?.();
  await isLoggedIn;
  // Sent again, as the first one went by before the log-in was complete.
  appArch.emit('essentialDataLoaded');
  await waitUntil(() => opened.length > 0);
  expect(opened).toEqual([['documentCentralScreen', undefined]]);
});
