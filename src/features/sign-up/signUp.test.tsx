/*
 * Runs the sign-up as a whole, from the store and the actions through workflows and screens to a
 * test service whose answers can be delayed, held or replaced. Most tests fill the store, dispatch
 * the registration and then look at the customer's state and at the requests that were recorded on
 * the way. The store and the service outlive a single test, so what one of them changes can reach
 * the next. Others open the country step and complete it with a mock in place of the next step.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { createAccountLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { localisationStore } from '@/core/l10n/localisationStore';
import { closeAllFlyouts } from '@/core/layout/flyouts/registerFlyout';
import { registerIntro } from '@/core/layout/registry';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { Time, delay } from '@/core/util/time';
import { abandonPresses, asPress, useIsPressCovered } from '@/core/util/unansweredPresses';
import { accounts } from '@/features/accounts/registerAccounts';
import {
  getAccountCurrencyCode,
  getAccountId,
  getAccountType,
  getCustomerDealer,
  getCustomerEmail,
  getCustomerIsLoggedIn,
  getIsAccountReadyToTrade,
} from '@/store/customer/customer';
import { retrieveCustomerAccounts } from '@/store/customer/customerRecords';
import { useGetAccountProgress } from '@/store/onboarding/accountProgress';
import { logOut } from '@/store/session/logOut';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { completeCountriesStep } from './create-account/completeCountriesStep';
import { getGeoIpCountryCode } from './create-account/geoIpCountry';
import { signUpCredentialsScreen, signUpTradingTypeScreen } from './create-account/signUpScreens';
import { signUpSlice } from './create-account/signUpSlice';
import { useSignUpStore } from './create-account/signUpStore';
import { startSignUp } from './create-account/startSignUp';
import { signUp } from './registerSignUp';
import { checkAreRegistrationsEnabled, useGetAccountRegistrationConfig } from './registrationWaitlist';
import { useGetEligibleTradingTypesForCountryEndpoint } from './signUpEndpoints';
import { useGetGeoIpCountryCode } from './useGetGeoIpCountryCode';
import { registrationWaitlistFlyout } from './waitlist/registrationWaitlistFlyout';
import { registrationWaitlistSlice } from './waitlist/registrationWaitlistSlice';

registerIntro({ component: () => null });
const session = setUpSession({ features: [accounts, signUp] });
/**
 * Every POST goes in here, also password checks and risk warnings, which is why registrations are
 * picked out by their path.
 */
const sent: { path: string; body: Record<string, unknown> }[] = [];
const getRegistrations = () => sent.filter(({ path }) => path.endsWith('/v2/account-registration'));

// Wraps the fetch that is in place once the session is set up, and passes each request on
// unchanged. A POST without a body is recorded as an empty object.
beforeAll(() => {
  const send = globalThis.fetch;
  globalThis.fetch = (input, init) => {
    if (init?.method === 'POST') sent.push({ path: new URL(String(input)).pathname, body: JSON.parse(String(init.body || '{}')) });
    return send(input, init);
  };
});
beforeEach(async () => {
  // Emptied in place, as the wrapper around fetch keeps pushing to this same array.
  sent.length = 0;
  if (getCustomerIsLoggedIn()) await logOut();
  renderInApp(<></>);
});

/**
 * The agreement has to come last: a country, dealer or kind of account that differs from the one
 * before takes it back. Fields that aren't set here, such as the accepted risk, keep their values.
 */
const fillIn = (email: string, password = 'Harbour-1') => {
  const store = useSignUpStore.getState();
  store.setCountryOfResidenceCode('GB');
  store.setDealer('KORAUK');
  store.setSelectedTradingType('EQUITY');
  store.setEmail(email);
  store.setPassword(password);
  store.setAgreementsAccepted(true);
};
const register = () => dispatch(signUpSlice.actions.registerAccount());
/**
 * Passes at once if the loader hasn't started yet, so its callers first wait for a sign that the
 * work is under way.
 */
const waitUntilDone = () => waitFor(() => expect(getReduxState(selectIsLoading(createAccountLoader))).toBe(false));

test('a registration is sent once, with where the customer came from, and ends in an account that has to be set up', async () => {
  localisationStore.setState({ currentTranslationLanguageCode: 'en' });
  // Only the inviter and the media source are expected in the request, not the campaign or the
  // time.
  await appLocalStorage.set('appsFlyerData', {
    zelvioCampaignName: 'spring',
    appsflyerLatestMediaSource: 'latest',
    inviterId: 'ada',
    referralAttributionTimestamp: Date.now() - Time.HOUR,
  });
  fillIn('wren@example.com');
  register();
  // The workflow's first-only policy drops this second press while the first is being worked on,
  // so a single body is expected below.
  register();
  await waitFor(() => expect(getCustomerEmail()).toBe('wren@example.com'));
  expect(getIsAccountReadyToTrade()).toBe(false);
  expect(getRegistrations().map(({ body }) => body)).toEqual([
    {
      account: { tradingType: 'EQUITY' },
      language: 'EN',
      residenceCountryCode: 'GB',
      waitlistToken: '',
      providedConsents: { reverseSolicitation: false },
      marketingDetails: { inviterId: 'ada', mediaSource: 'latest' },
      email: 'wren@example.com',
      password: 'Harbour-1',
    },
  ]);
  // Success empties what was typed, so the password doesn't stay in memory with the sign-up.
  expect(useSignUpStore.getState()).toMatchObject({ email: '', password: '' });
});

test('a leaked password isn’t sent, and a taken address leaves what was typed', async () => {
  fillIn('olaf@example.com', 'Password1');
  register();
  fireEvent.click(await screen.findByText('Choose another password'));
  expect(getRegistrations()).toEqual([]);
  // A second registration would be dropped while the first is still running.
  await waitUntilDone();

  fillIn('ada@example.com');
  register();
  fireEvent.click(await screen.findByText('OK'));
  expect(getCustomerIsLoggedIn()).toBe(false);
  // The dialog has been closed by now, and both values are still there for another try.
  expect(useSignUpStore.getState()).toMatchObject({ email: 'ada@example.com', password: 'Harbour-1' });
});

// The first row runs the work as it is, the second through loseAnswer, which can be named here
// because function declarations are hoisted.
test.each<[string, (work: () => Promise<void>) => Promise<void>]>([
  ['kit', (work) => work()],
  ['kai', loseAnswer],
])('a risk that was accepted before there was an account is on record for it, even if the answer is lost: %s', async (name, send) => {
  fillIn(`${name}@example.com`);
  const store = useSignUpStore.getState();
  // Goes from EQUITY to CRYPTO, which takes back the agreement that fillIn gave. Hence it is given
  // again below.
  store.setSelectedTradingType('CRYPTO');
  store.setAcceptedTradingType('CRYPTO');
  store.setAgreementsAccepted(true);
  await send(async () => {
    register();
    await waitFor(() => expect(sent.map(({ path }) => path)).toContainEqual(expect.stringMatching(/accounts\/crypto-risk-warning$/)));
  });
  expect(getCustomerEmail()).toBe(`${name}@example.com`);
});

test.each([false, true])(
  'who chooses another account while their password is checked doesn’t get the first: agreed %s',
  async (hasAgreed) => {
    // The delay keeps the password check open long enough to change the choice in the meantime.
    await session.service.control('delay', { path: '/rest/password-vulnerability/v1/leaked-passwords/check', ms: 200 });
    fillIn('rosa@example.com');
    register();
    // The first recorded POST is the password check, so the registration itself hasn't been sent
    // at this point.
    await waitFor(() => expect(sent).toHaveLength(1));
    // This alone takes the agreement back. The row with true agrees anew, and shows that the
    // changed choice is enough to stop the registration.
    useSignUpStore.getState().setSelectedTradingType('CFD');
    useSignUpStore.getState().setAgreementsAccepted(hasAgreed);
    await waitUntilDone();
    expect([getRegistrations(), getCustomerIsLoggedIn()]).toEqual([[], false]);
  },
);

test('who logs in while they are being registered stays there', async () => {
  // Leaves a second in which the other customer can log in before the registration is answered.
  await session.service.control('delay', { path: '/rest/v2/account-registration', ms: 1000 });
  fillIn('sven@example.com');
  register();
  await waitFor(() => expect(getRegistrations()).toHaveLength(1));
  await session.logIn('ada@example.com');
  await waitUntilDone();
  // The late answer for sven mustn't replace ada.
  expect(getCustomerEmail()).toBe('ada@example.com');
});

test('a log-in that comes through late ends the sign-up that was begun meanwhile', async () => {
  await startSignUp({ sourceUI: 'test' });
  await screen.findByTestId('screen-signUpCountries');
  // startSignUp has registered closeAllModals for when the customer is reset, and the log-in sets
  // that off.
  await session.logIn('ada@example.com');
  await waitFor(() => expect(screen.queryByTestId('screen-signUpCountries')).toBeNull());
});

/** Registered, though nobody hears of it. */
async function loseAnswer(work: () => Promise<void>): Promise<void> {
  await session.service.control('delay', { path: '/rest/v2/account-registration', ms: 200 });
  const send = globalThis.fetch;
  // Sits on top of the wrapper that records, so the request still reaches the service and is
  // counted. Only its answer is swapped for the kind of error that fetch throws when the network
  // fails.
  globalThis.fetch = async (input, init) => {
    const answer = await send(input, init);
    if (String(input).endsWith('/v2/account-registration')) throw new TypeError('Failed to fetch');
    return answer;
  };
  // The usual fetch comes back as soon as this ends, so the work has to wait for something that
  // happens after the answer was lost.
  await work();
  globalThis.fetch = send;
}

test('after a registration without an answer the new password shows whether it went through', async () => {
  fillIn('pia@example.com');
  await loseAnswer(async () => {
    register();
    await waitFor(() => expect(getCustomerEmail()).toBe('pia@example.com'));
  });
  // One request and yet a customer who is logged in: the registration wasn't repeated to find out
  // how it went.
  expect(getRegistrations()).toHaveLength(1);
});

test('who has only practised finds the account that was opened for them without an answer, in the currency of their country, and its waitlist', async () => {
  await session.logIn('finn@example.com');
  await retrieveCustomerAccounts();
  // The customer is already logged in, so no address is filled in.
  fillIn('');
  useSignUpStore.getState().setCountryOfResidenceCode('DK');
  await loseAnswer(async () => {
    register();
    await waitFor(() => expect(getAccountType()).toBe('LIVE'));
  });
  expect(getRegistrations()).toHaveLength(1);
  // The dealer is the opened account's own: fillIn had put KORAUK into the store.
  expect([getAccountCurrencyCode(), getCustomerDealer()]).toEqual(['EUR', 'ZELVCY']);
  // REQUIRED is the status for which registerSignUp opens the flyout to join the waitlist.
  expect(await useGetAccountProgress.execute({})).toMatchObject({ data: { waitlistStatus: { status: 'REQUIRED' } } });
});

test('an account that was just registered is listed beside the others', async () => {
  await session.logIn('finn@example.com');
  // Fetched before the registration, so that a list kept from then would lack the new account and
  // fail the last check.
  const before = await retrieveCustomerAccounts();
  fillIn('');
  register();
  await waitFor(() => expect(getRegistrations()).toHaveLength(1));
  await waitUntilDone();
  // Once the registration is done, the current account is the new one.
  const accountId = getAccountId();
  expect(before).not.toMatchObject({ data: { LIVE: expect.arrayContaining([expect.objectContaining({ id: accountId })]) } });
  expect(await retrieveCustomerAccounts()).toMatchObject({
    data: { LIVE: expect.arrayContaining([expect.objectContaining({ id: accountId })]) },
  });
});

test('a press shows that it works while the documents to agree to are on their way', async () => {
  const documents = holdAnswer('/rest/v1/customers/signup/documents', true);
  // Gives the dealer and the kind of account. Without them no documents are requested, and there
  // would be no answer to hold.
  fillIn('tove@example.com');
  const opening = signUpCredentialsScreen.open();
  // The cover has to be seen while the answer is held, as it is gone once the screen has opened.
  await waitFor(() => expect(useIsPressCovered.getState()).toBe(true));
  await documents.isHeld();
  documents.letThrough();
  await opening;
  expect(useIsPressCovered.getState()).toBe(false);
  signUpCredentialsScreen.closeAllModals();
});

test.each([
  ['NO', undefined, 'We’re not taking new customers in Norway yet.'],
  ['SE', undefined, 'We’re not taking new customers in Sweden yet.'],
  ['SE', 'paused', 'We’re not taking new customers in Sweden yet.'],
  ['NO', 'invited', 'Your invitation is for Sweden.'],
  ['US', undefined, 'Zelvio isn’t available in this country yet'],
])('%s with the invitation %s: "%s"', async (countryCode, token, text) => {
  await startSignUp({ token, sourceUI: 'test' });
  // Set after the start, because the country step chooses a country itself when it opens and would
  // overwrite this one.
  useSignUpStore.getState().setCountryOfResidenceCode(countryCode);
  const goOn = jest.fn();
  void completeCountriesStep({ sourceUI: 'test', titleConfig: {} }, goOn);
  expect(await screen.findByText(text)).toBeTruthy();
  expect(goOn).not.toHaveBeenCalled();
});

test('a place on the waiting list of one country isn’t one on another’s', async () => {
  closeAllFlyouts();
  // Flyouts of earlier tests may still be on display, and their text would pass for that of the
  // one opened below.
  await waitFor(() => expect(screen.queryByText('Join the waiting list')).toBeNull());
  dispatch(registrationWaitlistSlice.actions.emailSubmitted({ email: 'nora@example.com', countryCode: 'NO' }));
  // The place is in Norway: asking for Sweden still shows the form, and asking for Norway shows
  // the news of success.
  await registrationWaitlistFlyout.open({ type: 'input', selectedCountryCode: 'SE' });
  expect(await screen.findByText('Join the waiting list')).toBeTruthy();
  closeAllFlyouts();
  await registrationWaitlistFlyout.open({ type: 'input', selectedCountryCode: 'NO' });
  expect(await screen.findByText('You’re on the waiting list')).toBeTruthy();
  closeAllFlyouts();
});

test('an invitation takes the place of a sign-up that is open', async () => {
  await startSignUp({ sourceUI: 'test' });
  // Stands for what an earlier visitor typed, which the invitation has to clear.
  useSignUpStore.getState().setEmail('typed@example.com');
  await startSignUp({ token: 'invited', sourceUI: 'test' });
  await waitFor(() => expect(screen.getAllByTestId('screen-signUpCountries')).toHaveLength(1));
  // The first sign-up closes after the second has taken over. If its end still reset the store,
  // the token would be gone and isOpen false.
  expect(useSignUpStore.getState()).toMatchObject({ waitListToken: 'invited', isOpen: true, email: '' });
});

test('an invitation that is followed twice holds', async () => {
  const follow = () => startSignUp({ token: 'invited', sourceUI: 'test' });
  // Both run at once, so one replaces the other, and the one that closes mustn't take the token
  // with it.
  await Promise.all([follow(), follow()]);
  expect(useSignUpStore.getState().waitListToken).toBe('invited');
});

test('an invitation that was used up meanwhile says so', async () => {
  const validate = '/rest/v2/account-registration/token/validate';
  // The invitation is accepted while the service still answers normally. Only the check in the
  // next step finds it used up.
  await startSignUp({ token: 'invited', sourceUI: 'test' });
  await session.service.control('answer', {
    path: validate,
    status: 400,
    body: { code: 'BusinessException', context: { type: 'InvalidToken' } },
  });
  await completeCountriesStep({ sourceUI: 'test', titleConfig: {} }, jest.fn());
  expect(await screen.findByText('This invitation has been used or is too old')).toBeTruthy();
  // The next test needs a validation that succeeds, so the answer set above may not outlast this
  // one.
  await session.service.control('answer', { path: validate });
});

test('who chooses another country while the first is being checked doesn’t go on with it', async () => {
  await session.service.control('delay', { path: '/rest/v2/account-registration/token/validate', ms: 200 });
  await startSignUp({ token: 'invited', sourceUI: 'test' });
  const store = useSignUpStore.getState();
  store.setCountryOfResidenceCode('SE');
  const goOn = jest.fn();
  const completing = completeCountriesStep({ sourceUI: 'test', titleConfig: {} }, goOn);
  // Changes the country while the check for SE is still waiting for its delayed answer.
  store.setCountryOfResidenceCode('GB');
  await completing;
  expect(goOn).not.toHaveBeenCalled();
  await completeCountriesStep({ sourceUI: 'test', titleConfig: {} }, goOn);
  // The same mock counts both attempts: none after the first and one after the second, so the
  // check for SE didn't go on late either.
  expect(goOn).toHaveBeenCalledTimes(1);
  await session.service.control('delay', { path: '/rest/v2/account-registration/token/validate', ms: 0 });
});

test('who has left by the time that the kinds of accounts can’t be read isn’t told', async () => {
  const path = '/rest/v6/account-trading-types';
  await session.service.control('answer', { path, status: 500, body: {} });
  await startSignUp({ sourceUI: 'test' });
  useSignUpStore.getState().setCountryOfResidenceCode('GB');
  // Holds the failing answer, so that the customer can leave between the press and the error.
  const answer = holdAnswer(path, true);
  void asPress(() => completeCountriesStep({ sourceUI: 'test', titleConfig: {} }, signUpTradingTypeScreen.open));
  await answer.isHeld();
  // From here on nobody waits for the press, and the failure that follows mustn't be shown.
  asPress(abandonPresses);
  answer.letThrough();
  // That no message appears can only be judged after the request has ended, and a little later
  // still.
  await useGetEligibleTradingTypesForCountryEndpoint.execute({ query: { countryCode: 'GB' } });
  await delay(100);
  expect(screen.queryByText(/Something went wrong/)).toBeNull();
  await session.service.control('answer', { path });
});

test('another country takes back what was agreed to, and keeps what was typed', () => {
  fillIn('ada@example.com');
  const store = useSignUpStore.getState();
  store.setAgreementsAccepted(true);
  // The dealer is KORAUK already, so the store stays as it is and the agreement holds. ZELVDE
  // below differs and takes it back.
  store.setDealer('KORAUK');
  expect(useSignUpStore.getState().agreementsAccepted).toBe(true);
  store.setDealer('ZELVDE');
  expect(useSignUpStore.getState()).toMatchObject({ agreementsAccepted: false, email: 'ada@example.com' });
});

// EU and A1 have two characters but name no country, and Germany is too long for a code. All three
// fall back to the device's country, or GB where that is missing or US.
test.each([
  ['DE', 'DE'],
  ['EU', 'GB'],
  ['A1', 'GB'],
  ['Germany', 'GB'],
])('the network says %s: the country is %s', async (answer, expected) => {
  useGetGeoIpCountryCode.setData({}, answer);
  expect(await getGeoIpCountryCode()).toBe(expected);
});

test('who finds registrations paused can sign up as soon as they go on', async () => {
  const path = '/rest/v2/account-registration/config';
  // A config that allows registrations never goes stale, so one kept from an earlier test would
  // hide the pause.
  useGetAccountRegistrationConfig.reset();
  await session.service.control('answer', { path, status: 200, body: { disableRegistrations: true } });
  expect(await checkAreRegistrationsEnabled(undefined)).toEqual({ ok: true, data: false });
  await session.service.control('answer', { path, body: {} });
  // No reset is needed this time: a config that says paused is stale at once, so the second check
  // asks again.
  expect(await checkAreRegistrationsEnabled(undefined)).toEqual({ ok: true, data: true });
});
