import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { z } from 'zod';
import { ROOT_LAYER_ID, closeLayers, removeAllLayersExcept } from '@/core/layout/layers';
import { registerIntro } from '@/core/layout/registry';
import { LocalStorageClient, createLocalStorageEntry } from '@/core/storage/localStorageClient';
import { LocalStorageEngine } from '@/core/storage/localStorageEngine';
import { showAlert } from '@/core/ui/components/alerts';
import { registerAppStatusChangeListener, startTrackingAppState } from '@/core/util/appState';
import { resumePasscode, suspendPasscode } from '@/core/util/passcodeSuspension';
import { setPageVisibility } from '@/core/util/testing';
import { Time } from '@/core/util/time';
import { identifyEnrolledBiometrics, promptForBiometrics } from '@/platform/biometrics';
import * as files from '@/platform/files';
import { openSecureStore } from '@/platform/secureStore';
import { getCustomerIsLoggedIn, getCustomerState, setCustomerLoggedIn, setCustomerLoggedOut } from '@/store/customer/customer';
import { getLoginToken } from '@/store/session/loginToken';
import { reLogIn } from '@/store/session/session';
import { useLogoutDeviceById } from '@/store/session/useLogoutDeviceById';
import { renderInApp, setUpSession } from '@/store/testing';
import { LocalAuthentication } from '../localAuthentication';
import { shouldAwaitPasscodeVerification, waitForPasscodeVerification } from '../passcode';
import { togglePasscodeLock } from '../passcodeSettings';
import { disablePasscode, enableBiometrics, getPasscode, getPasscodeConfig, passcodeStorage, storePasscode } from '../passcodeStorage';
import { authentication } from '../registerAuthentication';
import { letIn } from './passcodeLock';

jest.mock('@/platform/biometrics', () => {
  const actual = jest.requireActual<typeof import('@/platform/biometrics')>('@/platform/biometrics');
  return {
    ...actual,
    promptForBiometrics: jest.fn(actual.promptForBiometrics),
    identifyEnrolledBiometrics: jest.fn(actual.identifyEnrolledBiometrics),
  };
});

const session = setUpSession({ features: [authentication] });

let passed = 0;
beforeAll(() => {
  registerIntro({ component: () => null });
  startTrackingAppState();
  const now = Date.now;
  Date.now = () => now() + passed;
});

beforeEach(async () => {
  setPageVisibility('visible');
  if (!getCustomerIsLoggedIn()) await session.logIn('ada@example.com');
  await storePasscode('2580');
  letIn();
  renderInApp(<></>);
});
afterEach(resumePasscode);

const getQuestion = () => screen.queryByText('Enter your passcode');
const getLock = () => screen.queryByTestId('passcode-lock');

function leaveFor(ms: number): void {
  setPageVisibility('hidden');
  passed += ms;
  setPageVisibility('visible');
}
const ask = async () => {
  leaveFor(Time.HOUR);
  await screen.findByText('Enter your passcode');
};
const type = (passcode: string) => {
  for (const key of passcode) fireEvent.keyDown(window, { key });
};
/** A browser's other tab, with a memory of its own. */
async function openOtherTab() {
  const engine = new LocalStorageEngine({ ...files, openSecureStore });
  const schema = z.record(z.string(), z.string());
  const tab = new LocalStorageClient({ passcodeValues: createLocalStorageEntry({ location: 'secure', schema, defaultValue: {} }) }, engine);
  await engine.init();
  return tab;
}

/** What hears of a return before the lock does. */
const heard: boolean[] = [];
registerAppStatusChangeListener((status) => status === 'active' && heard.push(shouldAwaitPasscodeVerification()));

/** As a restart: nobody has shown yet that it's them. */
const restart = () => {
  const customer = getCustomerState();
  setCustomerLoggedOut();
  if (customer.isLoggedIn) setCustomerLoggedIn({ ...customer, loginType: 'with-token' });
};

test('covers the app as it is left, asks after a long absence, and opens with the passcode', async () => {
  setPageVisibility('hidden');
  expect([getLock() !== null, getQuestion()]).toEqual([true, null]);
  passed += Time.HOUR;
  setPageVisibility('visible');
  expect(heard.at(-1)).toBe(true);
  await screen.findByText('Enter your passcode');
  const answered = waitForPasscodeVerification();
  type('2581');
  await screen.findByText('That’s not it.');
  expect(shouldAwaitPasscodeVerification()).toBe(true);
  await waitFor(() => {
    type('2580');
    expect(getLock()).toBeNull();
  });
  await answered;
  leaveFor(Time.SECOND);
  expect([getLock(), shouldAwaitPasscodeVerification()]).toEqual([null, false]);
});

test.each<[what: string, happen: () => unknown]>([
  ['a renewed session', () => reLogIn()],
  ['a change of account that drops all layers', () => removeAllLayersExcept(ROOT_LAYER_ID)],
  ['something that clears whatever lies over the app', () => closeLayers({ animated: false })],
  ['a file picker', () => (suspendPasscode(), leaveFor(Time.SECOND))],
  ['a phone call', () => leaveFor(Time.SECOND)],
  ['a clock that is set back', () => leaveFor(-Time.HOUR)],
  ['a restart', restart],
  ['a resize', () => (Object.assign(window, { innerWidth: 1000 }), fireEvent(window, new Event('resize')))],
  ['the back button', () => fireEvent.keyDown(window, { key: 'Escape' })],
])('%s doesn’t open it', async (_what, happen) => {
  await ask();
  await happen();
  await screen.findByText('Enter your passcode');
  expect([getLock() !== null, shouldAwaitPasscodeVerification()]).toEqual([true, true]);
});

test('what appears beneath it doesn’t get the keyboard', async () => {
  await ask();
  showAlert('Sell everything?');
  await screen.findByText('Sell everything?');
  expect(getLock()?.contains(document.activeElement)).toBe(true);
});

test('a passcode that was changed in another tab is the one that counts, and what happens there opens nothing here', async () => {
  await ask();
  const tab = await openOtherTab();
  await tab.set('passcodeValues', { 1: '1379' });
  type('2580');
  await screen.findByText('That’s not it.');
  await waitFor(() => {
    type('1379');
    expect(getLock()).toBeNull();
  });
});

test('a longer passcode that was chosen in another tab can be typed', async () => {
  await (await openOtherTab()).set('passcodeValues', { 1: '135790' });
  await ask();
  await waitFor(() => {
    type('135790');
    expect(getLock()).toBeNull();
  });
  expect(getCustomerIsLoggedIn()).toBe(true);
});

test('nobody is asked for a passcode that was removed in another tab, until there is another one', async () => {
  const tab = await openOtherTab();
  await tab.set('passcodeValues', {});
  await ask();
  await waitFor(() => expect(getLock()).toBeNull());
  expect(getCustomerIsLoggedIn()).toBe(true);
  await tab.set('passcodeValues', { 1: '2580' });
  await ask();
  type('2580');
  await waitFor(() => expect(getLock()).toBeNull());
});

test('a file picker that was left open spares a short absence, and no longer one', async () => {
  suspendPasscode();
  leaveFor(9 * Time.MINUTE);
  expect(getLock()).toBeNull();
  leaveFor(9 * Time.MINUTE);
  expect(await screen.findByText('Enter your passcode')).toBeTruthy();
});

test('a clock that is set back shortens no absence', async () => {
  leaveFor(-Time.HOUR);
  expect(await screen.findByText('Enter your passcode')).toBeTruthy();
});

test('an answer of the phone counts for the question that it was asked for', async () => {
  await enableBiometrics();
  await ask();
  const late = await screen.findByText('Yes, that’s me');
  // As when the session is renewed beneath the lock.
  LocalAuthentication.reset();
  expect(late.isConnected).toBe(true);
  type('2580');
  await waitFor(() => expect(getLock()).toBeNull());
  await ask();
  late.click();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(getQuestion()).not.toBeNull();

  // Nor for nobody.
  setCustomerLoggedOut();
  letIn();
  await session.logIn('ada@example.com');
  restart();
  expect(await screen.findByText('Enter your passcode')).toBeTruthy();
  (await screen.findByText('Not recognised')).click();
  expect(getQuestion()).not.toBeNull();
});

test('a finger that was added on the phone unlocks nothing until the passcode has been typed', async () => {
  await enableBiometrics();
  jest.mocked(promptForBiometrics).mockClear();
  jest.mocked(identifyEnrolledBiometrics).mockResolvedValue('one more');
  await ask();
  await screen.findByText(/may have changed/);
  fireEvent.click(screen.getByLabelText('Unlock with biometrics'));
  type('2580');
  await waitFor(() => expect(getLock()).toBeNull());
  expect(promptForBiometrics).not.toHaveBeenCalled();
  await ask();
  // Until then another question's prompt may stand there.
  await waitFor(() => expect(promptForBiometrics).toHaveBeenCalled());
  fireEvent.click(await screen.findByText('Yes, that’s me'));
  await waitFor(() => expect(getLock()).toBeNull());
});

test('who switches the lock off has switched biometrics off with it, however long the phone takes to name them', async () => {
  await enableBiometrics();
  let name = (_known: string) => {};
  jest.mocked(identifyEnrolledBiometrics).mockReturnValueOnce(new Promise((resolve) => (name = resolve)));
  const switchedOff = togglePasscodeLock();
  await screen.findByText('Enter your passcode');
  type('2580');
  await switchedOff;
  name('the same');
  await act(async () => {});
  expect(getPasscodeConfig()).toMatchObject({ isBiometricsEnabled: false });
});

test('whoever presses for a sensor that is locked hears why nothing looks at them', async () => {
  await enableBiometrics();
  jest.mocked(promptForBiometrics).mockClear();
  for (let times = 0; times < 2; times++) jest.mocked(promptForBiometrics).mockResolvedValueOnce({ success: false, error: 'lockout' });
  await ask();
  await waitFor(() => expect(promptForBiometrics).toHaveBeenCalledTimes(1));
  const getAnswer = () => screen.queryByText(/^Too many tries/);
  expect(getAnswer()).toBeNull();
  await waitFor(() => {
    fireEvent.click(screen.getByLabelText('Unlock with biometrics'));
    expect(getAnswer()).not.toBeNull();
  });
  fireEvent.click(screen.getByRole('button', { name: 'OK' }));
});

test('wrong attempts outlast a restart, and after the last one nobody is logged in', async () => {
  await ask();
  type('1111');
  await waitFor(() => expect(getPasscodeConfig()?.failedAttempts).toBe(1));
  await passcodeStorage.update('passcodeConfig', ({ value }) => void (value[1]!.failedAttempts = 9));
  restart();
  await screen.findByText('Enter your passcode');
  let answer = (_result: { ok: true; data: undefined }) => {};
  jest.spyOn(useLogoutDeviceById, 'execute').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await waitFor(() => {
    type('1111');
    expect(getCustomerIsLoggedIn()).toBe(false);
  });
  // Also while the service hasn't heard of it.
  await screen.findByText('Too many wrong passcodes');
  answer({ ok: true, data: undefined });
  expect([getLoginToken() ?? null, getLock()]).toEqual([null, null]);
  await session.logIn('ada@example.com');
  // Theirs may be short, and stays.
  await waitFor(() => expect([getPasscode(), getPasscodeConfig()?.failedAttempts]).toEqual(['2580', 0]));
});

test('an app that ended before it had logged them out does so at its next start', async () => {
  await passcodeStorage.update('passcodeConfig', ({ value }) => void (value[1]!.failedAttempts = 10));
  restart();
  expect(getLock() !== null || shouldAwaitPasscodeVerification()).toBe(true);
  await waitFor(() => expect(getCustomerIsLoggedIn()).toBe(false));
});

test('who has no passcode is never covered nor asked', async () => {
  await disablePasscode();
  setPageVisibility('hidden');
  expect(getLock()).toBeNull();
  passed += Time.HOUR;
  setPageVisibility('visible');
  expect([getLock(), shouldAwaitPasscodeVerification()]).toEqual([null, false]);
});
