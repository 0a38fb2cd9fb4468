import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { Platform } from 'react-native';
import { z } from 'zod';
import { getReduxState } from '@/core/centralStore/centralStore';
import { getCustomerPrefs } from '@/core/flags/prefs';
import { selectPref } from '@/core/flags/prefsSlice';
import { initLocalisation, setStaticTexts } from '@/core/l10n/localisation';
import { localisationConfiguration } from '@/core/l10n/localisationConfiguration';
import { addLayer } from '@/core/layout/layers';
import { registerServiceTarget } from '@/core/layout/serviceTargets';
import { emitMockWebSocketEvent } from '@/core/socket/connection';
import { Prefetch } from '@/core/ui/prefetch';
import * as urls from '@/core/util/openUrl';
import { err, ok } from '@/core/util/result';
import { Plug } from '@/features/promotions/Plug';
import { getPlugNavigationHandler } from '@/features/promotions/plugNavigation';
import type { PlugNavigation } from '@/features/promotions/plugSchemas';
import { getIsPlugLocationLoaded, usePlugsStore } from '@/features/promotions/plugStore';
import { plugsWsClient } from '@/features/promotions/plugsWsClient';
import { plugTranslate } from '@/features/promotions/plugTexts';
import { promotions } from '@/features/promotions/registerPromotions';
import { useSetShareLendingStatus } from '@/features/share-lending/shareLendingEndpoints';
import { openMainTab, renderInApp, setUpSession } from '@/store/testing';
import { composePromotions } from './composePromotions';

const session = setUpSession({ features: [promotions, { start: composePromotions }] });

/** What the service itself has for whoever logs in would take the place of a test's own. */
const waitForSync = () =>
  new Promise<void>((resolve) => {
    const stop = plugsWsClient.subscribe('plug-sync-v3', () => {
      stop();
      resolve();
    });
  });
const firstSync = waitForSync();
beforeAll(() => firstSync);
const logIn = (email: string) => Promise.all([waitForSync(), session.logIn(email)]);

// The test's page loads no pictures.
const loadPictures = jest.spyOn(Prefetch, 'loadNow').mockResolvedValue(true);
const pause = (ms = 450) => new Promise((resolve) => setTimeout(resolve, ms));

const promo = (name: string, priority: number, more: object = {}) => ({
  type: 'promo',
  name,
  location: 'cards-dashboard',
  priority,
  params: { text: `test.${name}` },
  ...more,
});
const sync = (plugs: object[], locationConfigurations: object[] = []) =>
  act(async () => {
    emitMockWebSocketEvent('plug-sync-v3', { plugs, locationConfigurations });
    await pause(50);
  });

beforeAll(async () => {
  await initLocalisation(localisationConfiguration);
  setStaticTexts({ en: { 'test.low': 'Low', 'test.high': 'High', 'test.title': 'News', 'test.close': 'Got it' } });
});
afterEach(() => sync([]));

test('a place shows the first of what can be read and shown here, and the next when that goes', async () => {
  renderInApp(<Plug id="cards-dashboard" />);
  await sync([
    promo('low', 1),
    promo('high', 5),
    promo('for-other-phones', 9, { platforms: ['android'] }),
    promo('app-to-come', 9, { minFrontendVersion: '999.0.0' }),
    { type: 'promo', name: 'broken' },
  ]);
  expect(screen.getByText('High')).toBeTruthy();
  expect(screen.queryByText('Low')).toBeNull();

  const [shown] = usePlugsStore.getState().plugs;
  await sync([promo('low', 1), promo('high', 5)]);
  expect(usePlugsStore.getState().plugs[0]).toBe(shown);

  await act(async () => {
    emitMockWebSocketEvent('plug-deleted', { name: 'high', location: 'cards-dashboard' });
    await pause(50);
  });
  expect(screen.getByText('Low')).toBeTruthy();
  await waitFor(() => expect(getReduxState(selectPref('customer', 'seenPlugs'))).toMatchObject({ high: ['cards-dashboard'] }));
});

test.each(['ios', 'android', 'web'] as const)('on %s there are only the offers for it, in its own words', async (platform) => {
  const system = jest.replaceProperty(Platform, 'OS', platform);
  setStaticTexts({ en: { 'test.own': 'Any', 'test.own.ios': 'ios', 'test.own.android': 'android', 'test.own.web': 'web' } });
  await sync(['ios', 'android', 'web'].map((name) => promo(name, 2, { platforms: [name], params: { text: 'test.own' } })));
  expect(usePlugsStore.getState().plugs.map(({ name }) => name)).toEqual([platform]);
  expect(plugTranslate('test.own')).toBe(platform);
  system.restore();
});

test('a place stays closed until all texts and pictures have come', async () => {
  loadPictures.mockResolvedValueOnce(false);
  const image = { width: 1, height: 1, source: { light: 'https://x.example/l', dark: 'https://x.example/d' } };
  const params = { title: 'test.low', description: 'test.high', image, dismissible: true, navigation: {} };
  await sync([promo('later', 1), { ...promo('pictured', 2), type: 'banner', params }]);
  expect(getIsPlugLocationLoaded('cards-dashboard')).toBe(false);
  setStaticTexts({ en: { 'test.later': 'Later' } });
  expect(usePlugsStore.getState().plugs.map(({ name }) => name)).toEqual(['later']);
});

test('who sends a plug away is rid of it at once, and the service hears of it', async () => {
  await logIn('uma@example.com');
  await waitFor(() => expect(getIsPlugLocationLoaded('home-tab')).toBe(true));
  const view = renderInApp(<Plug id="home-tab" />);
  fireEvent.click(screen.getByTestId('banner-dismiss-button'));
  expect(getIsPlugLocationLoaded('home-tab')).toBe(false);
  await waitFor(() => expect(screen.queryByTestId('plug-isa')).toBeNull());
  view.unmount();
  await logIn('ada@example.com');
  await logIn('uma@example.com');
  await waitFor(() => expect(getIsPlugLocationLoaded('portfolio-header')).toBe(true));
  expect(getIsPlugLocationLoaded('home-tab')).toBe(false);
  await logIn('ada@example.com');
});

test('who has taken up an offer isn’t made it any more', async () => {
  await logIn('uma@example.com');
  const isOffered = () => usePlugsStore.getState().knownPlugs.some(({ name }) => name === 'lending');
  expect(isOffered()).toBe(true);
  await useSetShareLendingStatus.execute({ body: { status: 'ACCEPTED' } });
  await waitFor(() => expect(isOffered()).toBe(false));
});

test('what comes by itself waits until the customer is free, and comes once', async () => {
  openMainTab();
  renderInApp(null as never);
  const order = addLayer({ component: () => null });
  const news = {
    ...promo('news', 1, { location: 'flyout', type: 'generic' }),
    params: {
      title: 'test.title',
      content: { type: 'view', props: { children: [] } },
      bottomActions: { primaryButton: { text: 'test.close' } },
    },
  };
  await sync([news]);
  await act(() => pause(1000));
  expect(screen.queryByText('News')).toBeNull();

  order(false);
  fireEvent.click(await screen.findByText('Got it'));
  await waitFor(() => expect(screen.queryByText('News')).toBeNull());
  await waitFor(async () => expect((await getCustomerPrefs()).seenPlugs).toMatchObject({ news: ['flyout'] }));
  await sync([news]);
  await act(() => pause(1000));
  expect(screen.queryByText('News')).toBeNull();
});

describe('what a plug leads to', () => {
  const opened = jest.fn();
  registerServiceTarget({ name: 'known', params: z.object({ id: z.number() }), open: opened });
  registerServiceTarget({ name: 'closed', params: z.object({}), open: () => err('not today') });
  const openUrl = jest.spyOn(urls, 'openUrlInBrowser');
  const fetched = jest.spyOn(globalThis, 'fetch');

  test.each<[string, PlugNavigation, boolean]>([
    ['a registered target', { screen: 'known', payload: { id: 1, extra: 'x' } }, true],
    ['parameters that it doesn’t take', { screen: 'known', payload: { id: 'x' } }, true],
    ['a screen that nobody has registered for it', { screen: 'closeAccount', payload: {} }, true],
    ['a target that refuses', { screen: 'closed' }, false],
    ['a script', { screen: 'link', payload: { url: 'javascript:alert(1)' } }, true],
    ['an empty story', { screen: 'story', payload: { pages: [] } }, true],
    ['another host', { endpoint: { method: 'POST', path: '@evil.example/' } }, true],
    ['another host, by two slashes', { endpoint: { method: 'POST', path: '//evil.example/' } }, true],
    ['a path that the service lacks', { endpoint: { method: 'POST', path: '/rest/nothing' } }, false],
  ])('%s', async (_, navigation, isDone) => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    jest.spyOn(console, 'warn').mockImplementation(() => {});
    fetched.mockClear();
    expect((await getPlugNavigationHandler(navigation)?.())?.ok).toBe(isDone);
    expect(fetched.mock.calls.filter(([url]) => String(url).includes('evil'))).toEqual([]);
  });

  test('only the registered one was opened, with what it takes', async () => {
    expect(opened.mock.calls.map(([params]) => params)).toEqual([{ id: 1 }]);
    expect(await openUrl.mock.results[0]?.value).toBe(false);
  });
});

test('a plug’s button stays busy until what it opens is there, and the plug stays when that is refused', async () => {
  let answer = (_result: unknown) => {};
  registerServiceTarget({ name: 'slow', params: z.object({}), open: () => new Promise((resolve) => (answer = resolve)) });
  const content = { type: 'button', props: { id: 'go', preset: 'Primary', text: 'test.close', navigation: { screen: 'slow' } } };
  renderInApp(<Plug id="cards-dashboard" />);
  await sync([{ ...promo('generic', 1), type: 'generic', params: { content } }]);
  const button = screen.getByTestId('plug-button-go');
  for (const result of [err('refused'), ok()]) {
    await pause();
    fireEvent.click(button);
    await waitFor(() => expect(button.getAttribute('aria-busy')).toBe('true'));
    answer(result);
    await waitFor(() => expect(button.getAttribute('aria-busy')).not.toBe('true'));
  }
  expect(within(button).getByText('Got it')).toBeTruthy();
});
