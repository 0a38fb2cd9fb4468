/*
 * Checks the orientation hooks without a real device. The mocked `useHeldOrientation` hands its
 * callback to the test, which then says how the phone is held, while the window's width against a
 * fixed height of 600 says how the app is drawn. The two are moved separately, because the hooks
 * under test differ in which of them they follow.
 */
import { act, render } from '@testing-library/react';
import * as device from '@/platform/orientation';
import {
  type OrientationLock,
  getIsAutoRotateEnabled,
  useKeepPhoneUpright,
  useLearnAutoRotate,
  useOnAppOrientationChange,
  useOnDeviceOrientationChange,
  useOrientationLock,
} from './orientation';
import { useWindowMetricsStore } from './windowMetrics';

/**
 * Each instance has an id of its own in the store, so several can hold a lock at the same time.
 */
function Owner({ lock }: { lock?: OrientationLock }) {
  useOrientationLock(lock);
  return null;
}

test('a phone turns while anything on display wants it to, and whoever asks hears of each turn once', () => {
  const setCanTurn = jest.spyOn(device, 'setCanPhoneTurn');
  let hold = (_orientation: device.Orientation) => {};
  jest.spyOn(device, 'useHeldOrientation').mockImplementation((report) => void (hold = report));
  const heard: string[] = [];
  function Screen({ owners }: { owners: (OrientationLock | undefined)[] }) {
    useKeepPhoneUpright();
    useOnAppOrientationChange((orientation) => heard.push(`drawn ${orientation}`));
    useOnDeviceOrientationChange((orientation) => heard.push(`held ${orientation}`));
    return owners.map((lock, index) => <Owner key={index} lock={lock} />);
  }
  const resize = (width: number) => act(() => useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width, height: 600 } }));

  // Upright before the first render, so that the starting orientation isn't heard as a turn.
  resize(400);
  const { rerender } = render(<Screen owners={[undefined]} />);
  for (const owners of [['UNLOCK', 'UNLOCK'], ['UNLOCK'], [undefined]] as const) rerender(<Screen owners={[...owners]} />);
  // Going from two locks to one makes no call, as one "UNLOCK" is enough; only losing the last one
  // sends false again.
  expect(setCanTurn.mock.calls).toEqual([[false], [true], [false]]);

  for (const width of [500, 800, 900, 400]) resize(width);
  for (const orientation of ['PORTRAIT', 'LANDSCAPE', 'LANDSCAPE', 'PORTRAIT'] as const) hold(orientation);
  // 500 is still upright and 900 still on its side, so four widths make two turns. The first
  // report of how the phone is held only sets the starting point, and the repeated "LANDSCAPE" is
  // dropped.
  expect(heard).toEqual(['drawn LANDSCAPE', 'drawn PORTRAIT', 'held LANDSCAPE', 'held PORTRAIT']);
});

test('a phone that stays upright though it is held on its side isn’t allowed to turn by its owner', () => {
  jest.useFakeTimers();
  let hold = (_orientation: device.Orientation) => {};
  jest.spyOn(device, 'useHeldOrientation').mockImplementation((report) => void (hold = report));
  function Screen() {
    useOrientationLock('UNLOCK');
    useLearnAutoRotate();
    return null;
  }
  render(<Screen />);
  const resize = (width: number) => act(() => useWindowMetricsStore.getState().setWindowMetrics({ dimensions: { width, height: 600 } }));
  const holdOnSide = (width: number) => {
    // The width must be set before the timer runs, since the window is measured when it fires and
    // not when the phone is tilted.
    resize(width);
    hold('LANDSCAPE');
    jest.runAllTimers();
    return getIsAutoRotateEnabled();
  };
  // Held on its side, a window of 400 by 600 hasn't turned, which gives false; 800 by 600 has,
  // which gives true.
  expect([holdOnSide(400), holdOnSide(800), holdOnSide(400)]).toEqual([false, true, false]);
  // Its owner allows it while it is held so.
  resize(800);
  // No report and no timer here: the app being drawn wide is proof enough, so the earlier false is
  // corrected at once.
  expect(getIsAutoRotateEnabled()).toBe(true);
  jest.useRealTimers();
});
