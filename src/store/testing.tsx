import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { getQuietTime } from '@/core/api/sendRequest';
import { dispatch } from '@/core/centralStore/centralStore';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import type { Feature } from '@/core/centralStore/feature';
import { FlyoutManager } from '@/core/layout/flyouts/FlyoutManager';
import { LayerHost } from '@/core/layout/LayerHost';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { registerScreen } from '@/core/layout/registerScreen';
import { startLayout } from '@/core/layout/RootLayer';
import { registerTab, startFollowingTabs } from '@/core/layout/tabs';
import { core } from '@/core/registerCore';
import { connectWebSocket, disconnectWebSocket, socketLayerEvents } from '@/core/socket/connection';
import { joinPositionsRoom } from '@/core/socket/portfolioRooms';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { watchPlaceholders } from '@/core/ui/placeholderWatch';
import { settings } from '@/core/util/buildSettings';
import { delay } from '@/core/util/time';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { appSlice } from './customer/appSlice';
import { startTellingCustomerFacts } from './customer/customer';
import { startHandlingErrors } from './customer/handleError';
import { account } from './registerAccount';
import { store } from './registerStore';
import { logInWithPassword, setAfterLogIn } from './session/session';
import { runAfterLogInSteps } from './session/sessionSteps';

let provider: ReturnType<typeof createCentralStore>;

/** The app as it starts, before that service, and a customer who logs in there. For tests that start it more than once. */
export async function startApp({ url }: Pick<RunningService, 'url'>, features: readonly Feature[], email: string): Promise<void> {
  await initLocalStorage();
  settings.serviceUrls.public = `${url}/live`;
  setDeviceIdForInterceptors('device');
  const all = [core, store, account, ...features];
  provider = createCentralStore(...all);
  dispatch(appSlice.actions.initialize({ deviceId: 'device', userAgent: '', storeVersion: '' }));
  for (const start of [startTellingCustomerFacts, startHandlingErrors, startLayout, ...all.map((feature) => feature.start)]) start?.();
  let afterLogIn: Promise<void> | undefined;
  setAfterLogIn(() => {
    connectWebSocket();
    joinPositionsRoom();
    return (afterLogIn = runAfterLogInSteps());
  });
  await logIn(email);
  await afterLogIn;
}

async function logIn(email: string): Promise<void> {
  const isLoggedIn = await logInWithPassword({ email, password: 'Practice-1' });
  if (!isLoggedIn) throw new Error(`${email} can't log in`);
}

/**
 * For a feature's test: a local service of its own, and a customer who has logged in there, before its first test. `service`
 * makes happen what a customer can't.
 */
export function setUpSession({ features = [], email = 'ada@example.com' }: { features?: readonly Feature[]; email?: string } = {}) {
  let service: RunningService;
  const session = {
    get service() {
      return service;
    },
    /** Another customer in place of this one. */
    logIn,
    /** Once the connection lasts, the app reads again what may have changed before: what only a test put into a store is gone. */
    hasSettled: new Promise<void>((resolve) => socketLayerEvents.on('settled', resolve)),
  };
  beforeAll(async () => {
    // Answers of a real service draw when they come, as in the app.
    Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
    service = await startLocalService();
    await startApp(service, features, email);
  });
  let stopWatching: (() => void) | undefined;
  beforeAll(() => void (stopWatching = watchPlaceholders(getQuietTime)));
  afterAll(() => {
    stopWatching?.();
    disconnectWebSocket();
    return service.stop();
  });
  return session;
}

/** Draws something of a feature as the app would, with whatever it opens above it. */
export const renderInApp = (element: ReactElement) =>
  render(element, {
    wrapper: ({ children }) => (
      <Provider store={provider}>
        <FlyoutManager />
        {children}
        <LayerHost />
      </Provider>
    ),
  });

let heldLine: jest.SpyInstance | undefined;

/** Keeps the answer to the next write (or read) there on its way, until it is let through. */
export function holdAnswer(path: string, isRead = false): { isHeld: () => Promise<void>; letThrough: () => void } {
  // A test that failed has never let its own through: the next would call itself without end.
  heldLine?.mockRestore();
  const send = globalThis.fetch;
  let letThrough: (() => void) | undefined;
  const line = jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    const answer = await send(url, init);
    const isMeant = !letThrough && String(url).includes(path) && (init?.method === 'GET') === isRead;
    if (isMeant) await new Promise<void>((resolve) => (letThrough = resolve));
    return answer;
  });
  heldLine = line;
  return {
    isHeld: () => waitFor(() => expect(letThrough).toBeDefined()),
    letThrough() {
      line.mockRestore();
      heldLine = undefined;
      letThrough!();
    },
  };
}

/** For what the app waits for by the clock: a minute until a lost write can't arrive any more. */
export function passTime(ms: number): void {
  const now = performance.now.bind(performance);
  performance.now = () => now() + ms;
}

/** A main tab, as it stands while nobody does anything. */
export function openMainTab(): void {
  registerScreen({ id: 'mainTab', header: {}, defaultParams: {}, layouts: LayoutPresets.SingleColumn(), content: () => null });
  startFollowingTabs();
  registerTab({ id: 'mainTab', layoutId: 'mainTab:default' }).open();
}

/** Of two presses that follow sooner on each other, one counts. */
const BETWEEN_PRESSES = 450;
let lastPressAt = -Infinity;
// The app counts from when it answers, on a busy machine some time after the click.
for (const isFirst of [true, false]) window.addEventListener('click', () => (lastPressAt = Date.now()), isFirst);
const untilNextPress = () => delay(lastPressAt + BETWEEN_PRESSES - Date.now());

type Target = string | RegExp | HTMLElement;
const find = (target: Target) => (target instanceof HTMLElement ? target : screen.getByTestId(target));

/** What a customer sees that they can't press: it has just appeared, loads, waits for something, or goes with its layer. */
const isDead = (target: HTMLElement): boolean =>
  !target.isConnected || target.closest(':disabled, [aria-disabled=true], [aria-busy=true], :has(> [data-testid=touch-shield])') !== null;

async function pressWhenReady(findIt: () => HTMLElement): Promise<void> {
  await waitFor(findIt);
  await untilNextPress();
  await waitFor(() => {
    const target = findIt();
    if (isDead(target)) throw new Error(`It takes no presses, or has gone: ${(target.cloneNode(false) as HTMLElement).outerHTML}`);
    fireEvent.click(target);
  });
}

/** Presses what has that test id, as soon as a customer could. */
export const press = (target: Target): Promise<void> => pressWhenReady(() => find(target));

/** The topmost of that name. */
export const pressButton = (name: string | RegExp): Promise<void> => pressWhenReady(() => screen.getAllByRole('button', { name }).at(-1)!);

/** Presses what may take no presses now, as nervous fingers do. */
export async function pressAnyway(target: Target): Promise<void> {
  await untilNextPress();
  const pressed = find(target);
  if (getComputedStyle(pressed).pointerEvents !== 'none') fireEvent.click(pressed);
}
