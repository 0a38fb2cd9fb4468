import { screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { appArch } from '@/core/util/appArch';
import { openAppLink } from '@/core/util/appLinking';
import { delay } from '@/core/util/time';
import { authentication } from '@/features/authentication/registerAuthentication';
import { verifyEmailScreen } from '@/features/authentication/verifyEmailScreen';
import { appSlice } from '@/store/customer/appSlice';
import { getCustomerEmail, setCustomerEmail } from '@/store/customer/customer';
import { customerEmailVerificationSlice } from '@/store/customer/customerEmailVerificationSlice';
import { getStoredLogIn } from '@/store/customer/storedLogIn';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { isFresh } from '@/store/session/openSession';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { validateSession } from '../session/validateSession';
import { appLinkWorkflow } from './followAppLinks';

const session = setUpSession({ features: [authentication, { workflows: [appLinkWorkflow] }] });

beforeAll(() => {
  dispatch(appSlice.actions.initialized());
  appArch.emit('essentialDataLoaded');
});

test.each([
  ['elsewhere', () => accountProgress.setEmailVerificationStatus('VERIFIED')],
  ['on this phone', () => openAppLink('zelvio://verify-email?token=abc')],
])('an address that was verified %s is told once', async (_where, verify) => {
  const goOn = jest.spyOn(accountProgress, 'open').mockReturnValue(true);
  renderInApp(<></>);
  await accountProgress.get({ forceFetch: true });
  accountProgress.setEmailVerificationStatus('UNVERIFIED');
  void verifyEmailScreen.open({}, { strategy: 'modal' });
  await screen.findByText('Verify your e-mail');
  verify();
  await waitFor(() => expect(screen.queryByText('Verify your e-mail')).toBeNull());
  // What else would tell it comes within that time.
  await delay(2500);
  expect(goOn).toHaveBeenCalledTimes(1);
  expect(screen.queryAllByText('Your e-mail is verified')).toHaveLength(1);
  goOn.mockRestore();
});

test.each([
  ['nils@example.com', 'niels@example.com', () => openAppLink('zelvio://verify-email?updateEmail=true&token=niels@example.com')],
  // Elsewhere, while this app couldn't hear of it.
  ['dora@example.com', 'doro@example.com', () => accountProgress.setEmailVerificationStatus('VERIFIED')],
])('the mistyped address %s gives way to %s once that is verified', async (mistyped, email, verify) => {
  await session.logIn(mistyped);
  await accountProgress.get({ forceFetch: true });
  const { actions, selectors } = customerEmailVerificationSlice;
  dispatch(actions.changeEmailAndResendVerification(email));
  await waitFor(() => expect(getReduxState(selectors.selectLastVerificationEmailSentDate)).toBeDefined());
  // Logging in takes the new one at once, also after a restart, which asks the service for it.
  expect(appLocalStorage.get('lastLogInEmail')).toBe(email);
  const isOutdated = () => isFresh(getStoredLogIn()) && getStoredLogIn()?.loginResponse.customer.email === mistyped;
  await waitFor(() => expect(isOutdated()).toBe(false));
  expect([await validateSession(), isOutdated()]).toEqual([true, false]);
  await verify();
  await waitFor(() => expect(getCustomerEmail()).toBe(email));
});

test('an address that was corrected before the app started anew counts once it is verified', async () => {
  const path = '/rest/v3/customers/accounts/progress';
  const steps = [{ name: 'DEPOSIT', completed: false, additionalDetails: { pending: false, averageMinutesToComplete: 1 } }];
  await session.service.control('answer', { path, status: 200, body: { steps, emailVerificationStatus: 'UNVERIFIED' } });
  await session.logIn('karl@example.com');
  const { actions, selectors } = customerEmailVerificationSlice;
  dispatch(actions.changeEmailAndResendVerification('carl@example.com'));
  await waitFor(() => expect(getReduxState(selectors.selectLastVerificationEmailSentDate)).toBeDefined());
  await session.logIn('ada@example.com');
  await session.logIn('carl@example.com');
  // As the device has kept the log-in.
  setCustomerEmail('karl@example.com');
  await accountProgress.get({ forceFetch: true });
  accountProgress.setEmailVerificationStatus('VERIFIED');
  await waitFor(() => expect(getCustomerEmail()).toBe('carl@example.com'));
  await session.service.control('answer', { path });
});

test('an address whose change got no answer isn’t called taken at the next try', async () => {
  await session.logIn('ada@example.com');
  renderInApp(<></>);
  const change = () => dispatch(customerEmailVerificationSlice.actions.changeEmailAndResendVerification('adele@example.com'));
  const send = globalThis.fetch;
  const lost = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
    const answer = await send(...request);
    if (request[1]?.method === 'PUT') throw new TypeError('Network request failed');
    return answer;
  });
  change();
  await press(await screen.findByRole('button', { name: 'OK' }));
  // A restart asks which one it is.
  await waitFor(() => expect(isFresh(getStoredLogIn())).toBe(false));
  lost.mockRestore();
  change();
  await waitFor(() => expect(getReduxState(customerEmailVerificationSlice.selectors.selectLastVerificationEmailSentDate)).toBeDefined());
});
