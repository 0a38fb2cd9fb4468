import type { Page } from 'playwright-core';
import { type Journey, showEndOfList } from './browser';

const MINUTE = 60_000;

const setVisibility = (page: Page, visibility: 'hidden' | 'visible') =>
  page.evaluate((value) => {
    Object.defineProperty(document, 'visibilityState', { configurable: true, value });
    document.dispatchEvent(new Event('visibilitychange'));
  }, visibility);

function moveClock(ms: number): void {
  const now = Date.now.bind(Date);
  Date.now = () => now() + ms;
}

/** Somebody comes back after their session has ended, then while the service is down, and loses neither their place nor their way in. */
export async function returning({ page, logIn, stopService }: Journey): Promise<void> {
  await page.setViewportSize({ width: 390, height: 500 });
  await logIn();
  const last = page.getByTestId('watchlist-price-HLCN_EQ');
  await last.waitFor();
  await showEndOfList(page);
  const place = await last.boundingBox();

  await setVisibility(page, 'hidden');
  await page.context().clearCookies();
  // After half an hour they would be logged out.
  await page.evaluate(moveClock, 25 * MINUTE);
  const renewal = page.waitForResponse((response) => response.url().includes('/login/token') && response.ok());
  await setVisibility(page, 'visible');
  await renewal;
  await page.getByTestId('heavy-loader').waitFor({ state: 'detached' });
  const price = await last.innerText();
  await page.waitForFunction((text) => document.querySelector('[data-testid="watchlist-price-HLCN_EQ"]')?.textContent !== text, price);
  if ((await last.boundingBox())?.y !== place?.y) throw new Error('The renewal lost the place on the screen');

  const startService = await stopService();
  await page.addInitScript(moveClock, 120 * MINUTE);
  await page.reload();
  await page.getByText('Connecting…').waitFor();
  await startService();
  // The new service knows nobody: whoever it refuses can log in again.
  await logIn();
}
