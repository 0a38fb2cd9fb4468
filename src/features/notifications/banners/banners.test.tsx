/*
 * Follows banners from the call that announces one, through the queue and the manager, to the text
 * on display, and checks the drag arithmetic and the measuring of long texts by themselves. The
 * manager's tests announce with `tell`, let fake time go by with `pass` and read the result with
 * `getShown`. Sizes come from a stubbed `offsetHeight` and `ResizeObserver`, as the test DOM does
 * no layout.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { markAsAcknowledged } from '@/core/api/notificationCalls';
import { dispatch } from '@/core/centralStore/centralStore';
import { ROOT_LAYER_ID, addLayer, removeAllLayersExcept } from '@/core/layout/layers';
import { registerIntro } from '@/core/layout/registry';
import { announceTouch } from '@/core/layout/touches';
import { changeSession, getSessionStamp } from '@/core/util/session';
import { notificationsSlice } from '@/store/customer/notificationsSlice';
import type { PlatformNotification } from '@/store/customer/platformNotification';
import { showNotificationBanner } from '@/store/customer/showNotificationBanner';
import { logOut } from '@/store/session/logOut';
import { renderInApp, setUpSession } from '@/store/testing';
import { NotificationText } from '../centre/NotificationText';
import { NotificationBannersManager } from '../NotificationBannersManager';
import { notifications } from '../registerNotifications';
import { getDraggedVisibility, isSentAway } from './bannerDrag';

setUpSession({ features: [notifications] });
registerIntro({ component: () => null });

/**
 * Reported as the `offsetHeight` of every HTML element; the last test changes it to feign texts of
 * several lines.
 */
let height = 100;
beforeAll(() => {
  Object.defineProperty(HTMLElement.prototype, 'offsetHeight', { configurable: true, get: () => height });
  // Calls back once, synchronously, as soon as something is observed. A later change of `height`
  // is not reported by itself.
  globalThis.ResizeObserver = class {
    constructor(private readonly tell: ResizeObserverCallback) {}
    observe(target: Element) {
      this.tell([{ target } as ResizeObserverEntry], this as unknown as ResizeObserver);
    }
    unobserve() {}
    disconnect() {}
  };
});
beforeEach(() => void jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  // Its own timer went with the others.
  removeAllLayersExcept(ROOT_LAYER_ID);
});

/** In steps: what a timer changes is drawn at the end of one. */
async function pass(time: number): Promise<void> {
  // Goes by whole steps, so 250 would let 300 ms pass. Each step has its own `act`, so effects
  // run, and may start timers, before the next one.
  for (let passed = 0; passed < time; passed += 100) await act(() => jest.advanceTimersByTimeAsync(100));
}
/**
 * The text doubles as the id, so telling the same text again means the same notification unless
 * `more` gives another id.
 */
const tell = (text: string, more: Partial<PlatformNotification> = {}) =>
  act(() => showNotificationBanner({ id: text, timestamp: Date.now(), navigation: null, plainText: text, ...more }));
/**
 * The invisible copy that `NotificationText` measures carries no test id, so a banner counts once.
 */
const getShown = () => screen.queryAllByTestId('notification-text').map(({ textContent }) => textContent);

test('banners come one at a time, the newest three of many, and go by themselves, when pressed, or once the customer goes on', async () => {
  renderInApp(<NotificationBannersManager />);
  await pass(100);
  // Told from the newest to the oldest while no time passes. The queue sorts by timestamp and
  // keeps the last three: [18, 19, 20] stays as it is when 17 and the older ones come.
  for (let index = 20; index > 0; index--) tell(`Message ${index}`, { timestamp: index });
  const seen: unknown[] = [];
  for (let time = 0; time < 25_000; time += 500) {
    await pass(500);
    const [text, ...others] = getShown();
    expect(others).toEqual([]);
    if (text && text !== seen.at(-1)) seen.push(text);
  }
  expect(seen).toEqual(['Message 18', 'Message 19', 'Message 20']);
  expect(getShown()).toEqual([]);

  // The same id replaces the text in place. Eight seconds after the first telling the banner is
  // still there, longer than one that is left alone stays in the next test.
  tell('Bought 1', { id: 'GOLD' });
  await pass(4000);
  tell('Bought 2', { id: 'GOLD' });
  await pass(4000);
  expect(getShown()).toEqual(['Bought 2']);
  const acknowledge = jest.spyOn(markAsAcknowledged, 'execute');
  fireEvent.click(screen.getByTestId('in-app-banner'));
  await pass(1000);
  expect(getShown()).toEqual([]);
  expect(acknowledge).not.toHaveBeenCalled();

  tell('Sold');
  await pass(1000);
  act(() => announceTouch({ x: 50, y: 500 }));
  await pass(1000);
  expect(getShown()).toEqual(['Sold']);
  await pass(1500);
  expect(getShown()).toEqual([]);
});

test('banners wait for the passcode, and for whoever asks for quiet', async () => {
  renderInApp(<NotificationBannersManager />);
  await pass(100);
  // Each starts a hold and returns what ends it, so that the loop can treat a layer and a suspend
  // reason alike.
  const holds = [
    () => addLayer({ component: () => null, zIndex: 9 }),
    () => {
      // Added twice but removed once: a repeated reason must not need a second removal.
      dispatch(notificationsSlice.actions.addSuspendReason('call'));
      dispatch(notificationsSlice.actions.addSuspendReason('call'));
      return () => dispatch(notificationsSlice.actions.removeSuspendReason('call'));
    },
  ];
  for (const hold of holds) {
    tell('Bought');
    await pass(1000);
    expect(getShown()).toEqual(['Bought']);
    let release = () => {};
    // No time passes before the check, so the banner has to vanish at once. It goes back to the
    // queue and, being older than "Sold", is the first to return.
    act(() => void (release = hold()));
    expect(getShown()).toEqual([]);
    tell('Sold');
    await pass(10_000);
    expect(getShown()).toEqual([]);
    act(() => release());
    await pass(1000);
    expect(getShown()).toEqual(['Bought']);
    await pass(6000);
    expect(getShown()).toEqual(['Sold']);
    // Lets "Sold" go too, so that the next round starts with nothing on display.
    await pass(6000);
  }
});

test('banners leave with the account and at log-out, and what comes then is never shown', async () => {
  renderInApp(<NotificationBannersManager />);
  await pass(100);
  tell('Of the one account');
  await pass(1000);
  expect(getShown()).toHaveLength(1);
  const session = getSessionStamp();
  act(() => void changeSession({ ...session, accountId: 1 }));
  expect(getShown()).toEqual([]);
  act(() => removeAllLayersExcept(ROOT_LAYER_ID));
  tell('Of the other');
  await pass(1000);
  expect(getShown()).toEqual(['Of the other']);

  // `logOut` is awaited with nobody advancing fake time, so from here on the clock is real.
  jest.useRealTimers();
  await act(() => logOut());
  expect(getShown()).toEqual([]);
  tell('Too late');
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(getShown()).toEqual([]);
});

// With a height of 100, -40 gives 1 - 0.4 = 0.6, which stays. At -10 it is 0.9, and only the speed
// of -301, just past -300, sends it away. The results for 50 and -150, 1.5 and -0.5, are clamped
// to 1 and 0.
test.each([
  ['drawn up by 40 %, let go slowly', -40, 0, 0.6, false],
  ['drawn up by 60 %', -60, 0, 0.4, true],
  ['flicked', -10, -301, 0.9, true],
  ['drawn down', 50, 0, 1, false],
  ['drawn up by more than its height', -150, 0, 0, true],
])('a banner %s', (_name, distance, velocity, visibility, isGone) => {
  expect(getDraggedVisibility(distance, 100)).toBeCloseTo(visibility);
  expect(isSentAway(getDraggedVisibility(distance, 100), velocity)).toBe(isGone);
});

test.each([
  [4, false],
  [5, true],
])('a text of %i lines says once whether it is cut', async (lines, isCut) => {
  height = lines * 20;
  const onTextEllipsized = jest.fn();
  const draw = (plainText: string) => (
    <NotificationText
      compact
      ellipsizeTextIfTooLong
      notification={{ id: '1', timestamp: 0, navigation: null, plainText, localization: { key: 'label.confirm' } }}
      onTextEllipsized={onTextEllipsized}
    />
  );
  const { rerender } = renderInApp(draw(' <b>Words</b> '));
  await pass(100);
  // One line now, so a second measurement would report false; the single recorded call shows that
  // there was none.
  height = 20;
  rerender(draw('Others'));
  await pass(100);
  expect(getShown()).toEqual(['Others']);
  expect(onTextEllipsized.mock.calls).toEqual([[isCut]]);
});
