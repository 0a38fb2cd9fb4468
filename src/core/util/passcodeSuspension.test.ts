import { appArch } from './appArch';
import { startTrackingAppState } from './appState';
import { getIsPasscodeSuspended, resumePasscode, resumePasscodeAfterHeavyLoaderDismissed, suspendPasscode } from './passcodeSuspension';
import { setPageVisibility } from './testing';

const leave = () => setPageVisibility('hidden');
const comeBack = () => setPageVisibility('visible');
const settle = () => new Promise((resolve) => setTimeout(resolve));

let stopTracking: () => void;
beforeEach(() => {
  stopTracking = startTrackingAppState();
});
afterEach(() => {
  comeBack();
  stopTracking();
  resumePasscode();
});

/** A picker that covers the app, and then what the app does once it has closed. */
async function pick() {
  suspendPasscode();
  leave();
  await settle();
  const isSparedOnReturn = getIsPasscodeSuspended();
  comeBack();
  void resumePasscodeAfterHeavyLoaderDismissed();
  return isSparedOnReturn;
}

test('the lock is back once the heavy loader has gone, and at the latest when the app is next left', async () => {
  expect([await pick(), getIsPasscodeSuspended()]).toEqual([true, true]);
  appArch.emit('heavyLoaderDismissed');
  await settle();
  expect(getIsPasscodeSuspended()).toBe(false);

  // One picker after the other, and no heavy loader at all.
  expect([await pick(), await pick()]).toEqual([true, true]);
  leave();
  await settle();
  expect(getIsPasscodeSuspended()).toBe(false);
});

test('a suspension for a while ends by itself', () => {
  jest.useFakeTimers({ now: 0 });
  suspendPasscode(5000);
  jest.setSystemTime(4999);
  expect(getIsPasscodeSuspended()).toBe(true);
  jest.setSystemTime(5000);
  expect(getIsPasscodeSuspended()).toBe(false);

  // Nor does a clock that is set back prolong it.
  suspendPasscode(5000);
  jest.advanceTimersByTime(5000);
  jest.setSystemTime(0);
  expect(getIsPasscodeSuspended()).toBe(false);
  jest.useRealTimers();
});
