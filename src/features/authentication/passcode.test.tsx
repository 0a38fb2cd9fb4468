/*
 * Exercises the passcode feature through its rendered screens and its storage: resetting,
 * switching off, changing, migrating, detecting sensors and the rules for a mandatory passcode.
 * `setUpSession` supplies a logged-in customer and a service whose answers the tests set by path,
 * and digits arrive as key presses on the window. Most flows are started without awaiting them,
 * since they finish only after the presses that follow. The outcome is then read from storage as
 * well as from the screen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { useGetFeaturesEdge } from '@/core/flags/featuresEdge';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { Time } from '@/core/util/time';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { letIn } from './lock/passcodeLock';
import { canDelayPasscodeMigration, getNewPasscodeRequiredLength, isPasscodeWeak } from './lock/passcodeRules';
import { migratePasscodeFromAppToCustomerBound, mandatePasscode, shouldMandatePasscode } from './passcode';
import { getSupportedBiometricType } from './passcodeBiometrics';
import { passcodeSetScreen } from './passcodeScreens';
import { changePasscodeLock, togglePasscodeLock } from './passcodeSettings';
import { disablePasscode, getPasscode, getPasscodeConfig, passcodeStorage, storePasscode } from './passcodeStorage';
import { authentication } from './registerAuthentication';

const session = setUpSession({ features: [authentication] });

/**
 * Waits for the question first, because keys pressed before its screen is there would reach
 * nobody. The keys go to the window, not to an input field.
 */
const type = async (question: string, passcode: string) => {
  await screen.findByText(question);
  for (const key of passcode) fireEvent.keyDown(window, { key });
};

test('a forgotten passcode is replaced once the service has accepted the authorisation, and not before', async () => {
  await storePasscode('2580');
  renderInApp(<></>);
  const path = '/rest/v1/authorisation/token/passcode-reset';
  // The service fails first, so that the attempt below must leave the old passcode in place.
  await session.service.control('answer', { path, status: 500, body: {} });
  void passcodeSetScreen.open({ reason: 'reset', token: 'made up' });
  await type('Choose a new passcode', '1379');
  // A repetition that differs in its last digit is refused, and the same question stays open for
  // the next try.
  await type('Repeat your passcode', '1378');
  await screen.findByText('That’s not the same passcode');
  // `waitFor` runs its callback again until nothing in it throws, so the passcode is retyped on
  // each round until the error message shows.
  await waitFor(async () => {
    await type('Repeat your passcode', '1379');
    expect(screen.queryByText('We couldn’t confirm this. Try again')).not.toBeNull();
  });
  expect(getPasscode()).toBe('2580');

  // The device fails after the service has agreed, which it does once.
  await session.service.control('answer', { path, status: 200 });
  // Only the next `update` rejects; later calls reach the real storage again, which lets the
  // second `retype` succeed.
  const store = jest.spyOn(passcodeStorage, 'update').mockRejectedValueOnce(new Error('The disk is full'));
  const retype = async (isDone: () => void) =>
    waitFor(async () => {
      for (const key of '1379') fireEvent.keyDown(window, { key });
      isDone();
    });
  await retype(() => expect(store).toHaveBeenCalled());
  // From here the service would refuse. The new passcode is stored all the same, which shows that
  // the agreement already given is kept across the failed write and not asked for again.
  await session.service.control('answer', { path, status: 403, body: {} });
  await retype(() => expect(getPasscode()).toBe('1379'));
  fireEvent.click(await screen.findByRole('button', { name: 'Not now' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Done' }));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Done' })).toBeNull());

  // An authorisation that is too old stays so: the customer begins again.
  await session.service.control('answer', { path });
  void passcodeSetScreen.open({ reason: 'reset', token: 'too old' });
  await type('Choose a new passcode', '2468');
  await type('Repeat your passcode', '2468');
  expect(await screen.findByText(/^That took too long/)).toBeTruthy();
  await waitFor(() => expect(screen.queryByText('Repeat your passcode')).toBeNull());
  // The refused authorisation changes nothing: the passcode from the first half of the test
  // remains.
  expect(getPasscode()).toBe('1379');
  closeAllAlerts();
});

test('the lock is switched off by who types the passcode, and by nobody who leaves the question', async () => {
  await storePasscode('2580');
  letIn();
  renderInApp(<></>);
  // Kept as a promise, because it settles only after the question has been closed or answered.
  const left = togglePasscodeLock();
  await screen.findByText('Enter your passcode');
  // Several screens may show a close button at once; the last one found is pressed, and leaving
  // must not switch the lock off.
  fireEvent.click((await screen.findAllByTestId('screen-header-close-button')).at(-1)!);
  await left;
  expect(getPasscode()).toBe('2580');

  const typed = togglePasscodeLock();
  await type('Enter your passcode', '2580');
  await typed;
  expect(getPasscode()).toBeUndefined();
});

test('who has forgotten the passcode that they are to change chooses another, and isn’t asked for the old one any more', async () => {
  await storePasscode('2580');
  renderInApp(<></>);
  // A selfie was taken before.
  const allow = { path: '/rest/v1/authorisation/verify', status: 200, body: { token: 'given' } };
  await session.service.control('answer', allow);
  await session.service.control('answer', { path: '/rest/v1/authorisation/token/passcode-reset', status: 200 });
  // Awaited only after the new passcode is stored, since the flow waits for the presses and digits
  // in between.
  const changed = changePasscodeLock();
  await pressButton('Forgotten your passcode?');
  await type('Choose a new passcode', '1379');
  await type('Repeat your passcode', '1379');
  await waitFor(() => expect(getPasscode()).toBe('1379'));
  await changed;
  await pressButton('Not now');
  await pressButton('Done');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Done' })).toBeNull());
  // The question for the old passcode must be gone as well, not merely covered by the screens for
  // the new one.
  expect(screen.queryByText('Enter your passcode')).toBeNull();
});

test('a passcode of the whole app becomes that of the customer, once', async () => {
  const old = { isBiometricsEnabled: true, failedAttempts: 3, gracePeriodMs: Time.HOUR };
  // These two keys hold the passcode and settings of the whole app, as `migrate` expects to find
  // them.
  await Promise.all([passcodeStorage.set('passcode', '4711'), passcodeStorage.set('passcodeData', old)]);
  expect(getPasscode()).toBe('4711');
  await migratePasscodeFromAppToCustomerBound();
  expect([getPasscode(), passcodeStorage.get('passcode'), passcodeStorage.get('passcodeData')]).toEqual(['4711', '', null]);
  // Failed attempts move along, so migrating gives no fresh tries. The grace period doesn't: an
  // hour becomes the default of one minute.
  expect(getPasscodeConfig()).toMatchObject({ isBiometricsEnabled: true, failedAttempts: 3, gracePeriodMs: Time.MINUTE });
  await disablePasscode();
  // Both old keys are back at their defaults, so this second run returns early and doesn't bring
  // the disabled passcode back.
  await migratePasscodeFromAppToCustomerBound();
  expect(getPasscode()).toBeUndefined();
});

// Two known kinds merge into "biometrics", a sensor nobody has enrolled on is supported but not
// enabled, and an iris scanner alone counts as neither.
test.each([
  ['fingerprint', { enabledTypes: 'touchID', supportedTypes: 'touchID' }],
  ['fingerprint,face', { enabledTypes: 'biometrics', supportedTypes: 'biometrics' }],
  ['fingerprint,not-enrolled', { enabledTypes: undefined, supportedTypes: 'touchID' }],
  ['iris', { enabledTypes: undefined, supportedTypes: undefined }],
])('a device with %s', async (sensors, types) => {
  // The simulated sensors are read from the address, which is put back afterwards so that the next
  // case starts without them.
  window.history.replaceState(null, '', `?biometrics=${sensors}`);
  expect(await getSupportedBiometricType()).toEqual(types);
  window.history.replaceState(null, '', '/');
});

test('where a passcode is mandatory it is long and hard to guess, and can be put off for a while', async () => {
  // Before the flags change the customer isn't enrolled: 4 digits are enough, and even 1111 isn't
  // called weak.
  expect([getNewPasscodeRequiredLength(), isPasscodeWeak('1111'), shouldMandatePasscode()]).toEqual([4, false, false]);
  const scope = { query: { currency: 'GBP', dealer: 'KORAUK', countryOfResidence: 'GB' } } as const;
  const config = { enabledForExistingCustomers: true, migrationMaxDelayHours: 48, migrationPromptCooldownHours: 24 };
  // Loads the flags for this scope first, so that there is data for `updateData` to change.
  await useGetFeaturesEdge.execute(scope);
  useGetFeaturesEdge.updateData(scope, (flags) => void Object.assign(flags.mandatoryPasscodeConfig, config));
  expect(getNewPasscodeRequiredLength()).toBe(6);
  // The first three are caught by their even steps of 0, 1 and -1; 369369 has steps of 3, 3, -6,
  // 3, 3 and is caught by the list alone.
  for (const weak of ['000000', '012345', '987654', '369369']) expect([weak, isPasscodeWeak(weak)]).toEqual([weak, true]);
  // Steps must be equal throughout: 112233 alternates between 0 and 1, and 121212 between 1 and
  // -1.
  for (const fine of ['112233', '121212', '890123']) expect([fine, isPasscodeWeak(fine)]).toEqual([fine, false]);

  renderInApp(<></>);
  expect(shouldMandatePasscode()).toBe(true);
  mandatePasscode();
  fireEvent.click(await screen.findByRole('button', { name: 'Later' }));
  // The prompt has just been recorded, so the cooldown of 24 hours silences it, and the 48 hours
  // for delay have hardly begun.
  expect([shouldMandatePasscode(), canDelayPasscodeMigration()]).toEqual([false, true]);
  const longAgo = Date.now() - 49 * Time.HOUR;
  // Only the first prompt is moved back, to 49 hours ago. The last one is still recent, which
  // shows that the cooldown no longer counts once the delay has run out.
  await passcodeStorage.set('passcodeMigrationFirstPromptedByCustomerId', { 1: longAgo });
  expect([shouldMandatePasscode(), canDelayPasscodeMigration()]).toEqual([true, false]);

  // A forgotten one may be replaced above the question for it.
  mandatePasscode();
  await screen.findByRole('button', { name: 'Set passcode' });
  // Stores a passcode without using the open screen, which must then close by itself.
  await act(() => storePasscode('112358'));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Set passcode' })).toBeNull());
});
