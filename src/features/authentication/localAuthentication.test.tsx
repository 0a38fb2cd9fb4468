import { fireEvent, screen, waitFor } from '@testing-library/react';
import { handleBackPress } from '@/core/layout/backPress';
import * as time from '@/core/util/time';
import * as biometrics from '@/platform/biometrics';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { setEmailToVerify } from './email-verification/emailToVerify';
import { changeEmailAndResendVerification } from './emailVerificationCalls';
import { localAuthenticationStorage } from './local-authentication/localAuthenticationKeys';
import { LocalAuthentication } from './localAuthentication';

const session = setUpSession();
const requests: string[] = [];
const seeRequests = () => requests.splice(0);

// On a busy machine a key may take longer than customers wait for it.
const { delay, Time } = time;
jest.spyOn(time, 'delay').mockImplementation((ms) => (ms === 5 * Time.SECOND ? new Promise(() => {}) : delay(ms)));

beforeAll(async () => {
  const send = globalThis.fetch;
  globalThis.fetch = (input, init) => {
    const [, call] = /authorisation\/v1\/(.+)/.exec(String(input)) ?? [];
    if (call) requests.push(call);
    return send(input, init);
  };
});
beforeEach(async () => {
  LocalAuthentication.reset();
  await LocalAuthentication.init({ customerId: 1, deviceId: 'device' });
  renderInApp(<></>);
  seeRequests();
});

const authenticate = LocalAuthentication.authenticateUser;
const typePassword = async (password: string) => {
  fireEvent.change(await screen.findByLabelText('Password'), { target: { value: password } });
  await pressButton('Confirm');
};

test('a look at the phone and its key give a token, which is used again for the same reason until a fresh one is wanted', async () => {
  const first = authenticate({ reason: 'VIEW_CARD_DETAILS' });
  // Else the keyboard would stay in what asked for it.
  await waitFor(() => expect(screen.getByRole('alertdialog')).toBe(document.activeElement));
  await pressButton('Yes, that’s me');
  expect(await first).toMatchObject({ ok: true, data: { reason: 'VIEW_CARD_DETAILS' } });
  expect(seeRequests()).toEqual(['keys', 'challenge', 'signature/verify']);

  expect(await authenticate({ reason: 'VIEW_CARD_DETAILS' })).toEqual(await first);
  expect(seeRequests()).toEqual([]);

  // Whoever has just unlocked the app by their face isn't asked again, and the key is there already.
  LocalAuthentication.setAuthenticatedWithBiometrics(true);
  expect(await authenticate({ reason: 'WITHDRAWAL' })).toMatchObject({ ok: true, data: { reason: 'WITHDRAWAL' } });
  expect(seeRequests()).toEqual(['challenge', 'signature/verify']);
  const fresh = await authenticate({ reason: 'WITHDRAWAL', disableUsingCachedData: true });
  expect(fresh.ok && seeRequests()).toEqual(['keys', 'challenge', 'signature/verify']);
});

test('a refused signature brings the password, and the next one comes from a new key', async () => {
  await session.service.control('answer', { path: '/rest/authorisation/v1/signature', status: 400, body: {} });
  LocalAuthentication.setAuthenticatedWithBiometrics(true);
  const refused = authenticate({ reason: 'SET_CARD_PIN' });
  await pressButton('OK');
  await typePassword('wrong');
  await screen.findByText('That’s not your password.');
  await typePassword('Practice-1');
  expect(await refused).toMatchObject({ ok: true, data: { reason: 'SET_CARD_PIN' } });
  await session.service.control('answer', { path: '/rest/authorisation/v1/signature' });
  seeRequests();
  expect(await authenticate({ reason: 'SET_CARD_PIN' })).toMatchObject({ ok: true });
  expect(seeRequests()).toEqual(['keys', 'challenge', 'signature/verify']);
});

test('the prompt’s own button leads to the password, and closing that ends in a no', async () => {
  const one = authenticate({ reason: 'WITHDRAWAL' });
  await pressButton('Enter your password');
  await typePassword('Practice-1');
  expect(await one).toMatchObject({ ok: true, data: { reason: 'WITHDRAWAL' } });

  const left = authenticate({ reason: 'SET_CARD_PIN' });
  await pressButton('Enter your password');
  await screen.findByLabelText('Password');
  handleBackPress();
  expect(await left).toEqual({ ok: false, error: 'user-cancelled' });
});

test('who has corrected their address confirms with the password before that is verified, too', async () => {
  const email = 'adele@example.com';
  await changeEmailAndResendVerification.execute({ body: { email } });
  setEmailToVerify(email);
  const asked = authenticate({ reason: 'WITHDRAWAL' });
  await pressButton('Enter your password');
  await typePassword('Practice-1');
  expect(await asked).toMatchObject({ ok: true });
});

test('a password that came too late for the session isn’t called wrong', async () => {
  const credentials = '/rest/authorisation/v1/credentials';
  await session.service.control('answer', { path: credentials, status: 401, body: { code: 'InvalidSession' } });
  const asked = authenticate({ reason: 'WITHDRAWAL' });
  await pressButton('Enter your password');
  await typePassword('Practice-1');
  await screen.findByText(/Your session had ended/);
  expect(screen.queryByText('That’s not your password.')).toBeNull();
  await pressButton('OK');
  await session.service.control('answer', { path: credentials });
  await typePassword('Practice-1');
  expect(await asked).toMatchObject({ ok: true });
});

test('a finger that was added on the phone confirms nothing until the password has been typed', async () => {
  jest.spyOn(biometrics, 'identifyEnrolledBiometrics').mockResolvedValue('one more');
  // The app was unlocked by it.
  LocalAuthentication.setAuthenticatedWithBiometrics(true);
  const asked = authenticate({ reason: 'SET_CARD_PIN' });
  await screen.findByText(/may have changed/);
  expect([seeRequests(), screen.queryByLabelText('Use biometrics')]).toEqual([[], null]);
  await typePassword('Practice-1');
  expect(await asked).toMatchObject({ ok: true });
  expect(await authenticate({ reason: 'WITHDRAWAL' })).toMatchObject({ ok: true });
});

test('another device id discards the keys of all customers', async () => {
  const { get } = localAuthenticationStorage;
  expect(get('biometricsRsaPrivateKeyByCustomerId')['1']).toMatch(/^-----BEGIN PRIVATE KEY-----\n/);
  await LocalAuthentication.init({ customerId: 1, deviceId: 'another' });
  await waitFor(() => expect([get('biometricsRsaPublicKeyByCustomerId'), get('biometricsRsaPrivateKeyByCustomerId')]).toEqual([{}, {}]));
});
