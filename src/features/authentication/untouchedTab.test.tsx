import { fireEvent, screen, waitFor } from '@testing-library/react';
import { registerIntro } from '@/core/layout/registry';
import { startTrackingAppState } from '@/core/util/appState';
import { resumePasscode, suspendPasscode } from '@/core/util/passcodeSuspension';
import { Time } from '@/core/util/time';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { renderInApp, setUpSession } from '@/store/testing';
import { letIn } from './lock/passcodeLock';
import { disablePasscode, setGracePeriod, storePasscode } from './passcodeStorage';
import { authentication } from './registerAuthentication';
import { watchUntouchedTab } from './untouchedTab';

setUpSession({ features: [authentication] });

let passed = 0;
let check = () => {};
beforeAll(() => {
  registerIntro({ component: () => null });
  startTrackingAppState();
  const now = Date.now;
  Date.now = () => now() + passed;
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

test('a tab that nobody touches asks for the passcode after the chosen time, but not during a check of an outside service', async () => {
  await storePasscode('2580');
  await setGracePeriod(5 * Time.MINUTE);
  letIn();
  renderInApp(<></>);
  leaveUntouchedFor(4 * Time.MINUTE);
  touch();
  leaveUntouchedFor(4 * Time.MINUTE);
  suspendPasscode();
  leaveUntouchedFor(4 * Time.MINUTE);
  resumePasscode();
  expect(screen.queryByTestId('passcode-lock')).toBeNull();
  // Whoever wakes a computer that slept isn't let in.
  touch();
  await screen.findByText('Enter your passcode');
});

test('who has no passcode is warned, and logged out', async () => {
  await disablePasscode();
  letIn();
  renderInApp(<></>);
  touch();
  leaveUntouchedFor(4 * Time.MINUTE);
  await screen.findByText('Are you still there?');
  touch();
  leaveUntouchedFor(3 * Time.MINUTE);
  expect(getCustomerIsLoggedIn()).toBe(true);
  leaveUntouchedFor(Time.HOUR);
  await waitFor(() => expect(getCustomerIsLoggedIn()).toBe(false));
  await screen.findByText('You were logged out');
});
