/*
 * Measures whether a start takes more work when the device holds a large catalogue of instruments.
 * For each size it runs a local service and a browser, logs in once to fill the device's storage,
 * and then opens new pages in that same context. `run` builds the app once, lets both sizes use
 * the same page and returns the ratio of their work.
 */
import { type Browser, type Page, chromium } from 'playwright-core';
import { makeKnown, findChromium, pressLogIn, servePage } from '../journeys/browser';
import { startLocalService } from '../local-service/testing';
import { buildApp, compareWork, countRounds, createWorkMeter } from './tools';

const STARTS = countRounds(9);

/** Somebody who has logged in before, and whose device has the whole catalogue. */
async function open(size: number, url: string): Promise<{ measureStart: () => Promise<number>; close: () => Promise<void> }> {
  const service = await startLocalService({ catalogue: size });
  // The page asks `localhost:4010`, and the last argument leads that to this service's own port.
  // So two services can run at once under one build.
  const browser: Browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-quic', '--disable-background-networking', `--host-resolver-rules=MAP localhost:4010 ${new URL(service.url).host}`],
  });
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  context.setDefaultTimeout(60_000);
  const page = await context.newPage();
  await makeKnown(page, url);
  await page.goto(url);
  await page.getByLabel('E-mail').fill('ada@example.com');
  await page.getByLabel('Password').fill('Practice-1');
  // Listening starts before the login, or a quick answer could be missed. Only the part that says
  // there is no more ends the wait.
  const isComplete = page.waitForResponse(
    async (response) => response.url().includes('/instruments/updates/') && !(await response.json()).hasMore,
  );
  await pressLogIn(page);
  await isComplete;
  // It is written down in slices.
  await page.waitForTimeout(3000);
  // From here on the page being measured is the only one open.
  await page.close();
  const measureWork = await createWorkMeter(browser);
  return {
    async measureStart() {
      const started = await context.newPage();
      const work = await measureWork(() => start(started, url));
      await started.close();
      return work;
    },
    async close() {
      await browser.close();
      service.stop();
    },
  };
}

/** Until the last price is on the first screen. */
async function start(page: Page, url: string): Promise<void> {
  await page.goto(url, { waitUntil: 'commit' });
  await page.waitForFunction(() => {
    const prices = [...document.querySelectorAll('[data-testid^="watchlist-price-"]')];
    // `every` is true of an empty list, hence the least number. A price without a digit is still a
    // placeholder.
    return prices.length > 5 && prices.every(({ textContent }) => /\d/.test(textContent));
  });
}

export async function run() {
  buildApp();
  const url = await servePage();
  const large = await open(20_000, url);
  const small = await open(0, url);
  const value = await compareWork(STARTS, large.measureStart, small.measureStart);
  await large.close();
  await small.close();
  return { name: 'work for a start with 20,000 instruments, against one with 630', value, aim: 1.2 };
}
