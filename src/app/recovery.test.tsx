import type { ComponentType } from 'react';
import { getQuietTime } from '@/core/api/sendRequest';
import { setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import { registry } from '@/core/layout/registry';
import { type ScreenProps, ScreenPropsProvider } from '@/core/layout/screenProps';
import { delay } from '@/core/util/time';
import { renderInApp, setUpSession } from '@/store/testing';
import { firstFeatures } from './firstRegistrations';
import { features } from './registrations';

beforeAll(() => setCurrentLanguageCode('en'));
const [, , ...others] = firstFeatures;
const session = setUpSession({ features: [...others, ...features] });

/** Until nothing has been asked for a while. */
async function settle() {
  const since = performance.now();
  do await delay(100);
  while (getQuietTime() < 700 && performance.now() - since < 15_000);
}

const sourceUI = 'test';
const ticker = 'CDNC_EQ';

const screens: readonly [id: string, params?: object][] = [
  ['equityPortfolio'],
  ['equityHistory'],
  ['instrument', { ticker, sourceUI, mode: 'trading' }],
  ['pie', { pieId: 1011, sourceUI }],
  ['priceAlerts'],
  ['social'],
  ['cards'],
  ['more'],
  ['moveFunds'],
  ['interestOnCashDashboard', { sourceUI }],
  ['withdrawalAmount', { sourceUI }],
  ['exchangeFunds', { sourceUI, potType: 'invest' }],
];

/** Draws the screen for somebody who has just logged in; each path that it asks for is refused once, when there is a set to note them. */
async function open(id: string, params: object | undefined, refused?: Set<string>) {
  const Content = registry.getScreen(id)!.content as ComponentType<object>;
  const props = { ...params, useScreenContext: () => [{}, () => {}] } as unknown as ScreenProps;
  await session.logIn('ada@example.com');
  await settle();
  const send = globalThis.fetch;
  globalThis.fetch = async (...request) => {
    const path = new URL(String(request[0])).pathname;
    if (!refused || (request[1]?.method ?? 'GET') !== 'GET' || refused.has(path)) return send(...request);
    refused.add(path);
    return new Response('', { status: 503 });
  };
  const { container, unmount } = renderInApp(
    <div data-testid="page">
      <ScreenPropsProvider value={props}>
        <Content {...props} />
      </ScreenPropsProvider>
    </div>,
  );
  await settle();
  return {
    /** Each text of its own; prices move, and "As of" only stands there until they do. */
    read(): Set<string> {
      const walker = document.createTreeWalker(container.querySelector('[data-testid="page"]')!, NodeFilter.SHOW_TEXT);
      const texts = new Set<string>();
      while (walker.nextNode()) texts.add((walker.currentNode as Text).data.replace(/[^\p{L}]+/gu, ' '));
      texts.delete('As of ');
      return texts;
    },
    async retry() {
      await delay(450);
      container.querySelector<HTMLElement>('[data-testid="retry-button"]')?.click();
      await settle();
    },
    close() {
      globalThis.fetch = send;
      unmount();
    },
  };
}

test('when each of its requests fails once, one press makes a screen whole', async () => {
  for (const [id, params] of screens) {
    const whole = await open(id, params);
    const texts = whole.read();
    whole.close();
    const page = await open(id, params, new Set());
    await page.retry();
    const missing = [...texts.difference(page.read())];
    expect([id, missing]).toEqual([id, []]);
    page.close();
  }
});
