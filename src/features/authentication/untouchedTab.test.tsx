/*
 * Runs watchUntouchedTab against a clock that the tests move by hand. Time passes by adding to an
 * offset on Date.now, and the watcher's interval callback is caught at start-up, so that a test
 * decides when a check takes place. Both tests share that one watcher and one clock, once with a
 * passcode and once without.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { registerIntro } from '@/core/layout/registry';
import { startTrackingAppState } from '@/core/util/appState';
import { resumePasscode, suspendPasscode } from '@/core/util/passcodeSuspension';
import { setPageVisibility } from '@/core/util/testing';
import { Time } from '@/core/util/time';
import { keepLastInputAt } from '@/platform/presence';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { renderInApp, setUpSession } from '@/store/testing';
import { letIn } from './lock/passcodeLock';
import { disablePasscode, setGracePeriod, storePasscode } from './passcodeStorage';
import { authentication } from './registerAuthentication';
import { watchUntouchedTab } from './untouchedTab';

setUpSession({ features: [authentication] });

/**
 * Milliseconds added to the real clock. It isn't set back between tests, so time only runs forward
 * for the watcher's remembered last input.
 */
let passed = 0;
let check = () => {};
beforeAll(() => {
  registerIntro({ component: () => null });
  startTrackingAppState();
  const now = Date.now;
  Date.now = () => now() + passed;
  // The spy is there only while watchUntouchedTab runs, so that the last call it recorded is the
  // watcher's own interval.
  const setAnyInterval = jest.spyOn(globalThis, 'setInterval');
  watchUntouchedTab();
  check = setAnyInterval.mock.lastCall![0] as typeof check;
  setAnyInterval.mockRestore();
});

const touch = () => fireEvent.pointerMove(window);
function leaveUntouchedFor(ms: number): void {
  passed += ms;
  check();
}

// Four minutes, a touch and four more stay under five, since the touch restarts the count. Twenty
// minutes of suspension don't count either, as each check then acts as a touch.
test('a tab that nobody touches asks for the passcode after the chosen time, but not during a check of an outside service', async () => {
  await storePasscode('2580');
  await setGracePeriod(5 * Time.MINUTE);
  letIn();
  renderInApp(<></>);
  leaveUntouchedFor(4 * Time.MINUTE);
  touch();
  leaveUntouchedFor(4 * Time.MINUTE);
  suspendPasscode();
  leaveUntouchedFor(20 * Time.MINUTE);
  resumePasscode();
  // They come back from it.
  touch();
  expect(screen.queryByTestId('passcode-lock')).toBeNull();
  // Only the clock moves here, with no check, as in a computer that sleeps. The touch that follows
  // has to run the check itself, finds 6 minutes against 5, and locks before it could count as
  // input.
  passed += 6 * Time.MINUTE;
  // Whoever wakes a computer that slept isn't let in.
  touch();
  await screen.findByText('Enter your passcode');
});

test('who has no passcode is warned, and logged out, also from a tab behind others, but not while they use one', async () => {
  await disablePasscode();
  letIn();
  renderInApp(<></>);
  touch();
  // With an allowance of 5 minutes, the warning is due from the fourth on.
  leaveUntouchedFor(4 * Time.MINUTE);
  await screen.findByText('Are you still there?');
  touch();
  await waitFor(() => expect(screen.queryByText('Are you still there?')).toBeNull());
  leaveUntouchedFor(3 * Time.MINUTE);
  // Stands for input in another tab. Six minutes have passed since this tab's own touch by the
  // next check, but only three since this one.
  keepLastInputAt(Date.now());
  leaveUntouchedFor(3 * Time.MINUTE);
  setPageVisibility('hidden');
  // While hidden the allowance is 30 minutes: 3 + 20 = 23 stay below it, so the customer is still
  // logged in on coming back.
  leaveUntouchedFor(20 * Time.MINUTE);
  setPageVisibility('visible');
  expect(getCustomerIsLoggedIn()).toBe(true);
  setPageVisibility('hidden');
  // An hour exceeds the 30 minutes, and coming back runs the check before it counts as input.
  passed += Time.HOUR;
  setPageVisibility('visible');
  await waitFor(() => expect(getCustomerIsLoggedIn()).toBe(false));
  await screen.findByText('You were logged out');
});
