import { type Browser, type Page, chromium } from 'playwright-core';
import { makeKnown, findChromium, pressLogIn, servePage } from '../journeys/browser';
import { startLocalService } from '../local-service/testing';
import { buildApp, countRounds, median } from './tools';

const STARTS = countRounds(9);
/** The processor of a cheap phone. */
const SLOW_PROCESSOR = 4;

/** Somebody who has logged in before, and whose device has the whole catalogue. */
async function open(size: number, url: string): Promise<{ page: Page; close: () => Promise<void> }> {
  const service = await startLocalService({ catalogue: size });
  const browser: Browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-quic', '--disable-background-networking', `--host-resolver-rules=MAP localhost:4010 ${new URL(service.url).host}`],
  });
  const page = await (await browser.newContext({ viewport: { width: 390, height: 844 } })).newPage();
  page.setDefaultTimeout(60_000);
  await makeKnown(page, url);
  await page.goto(url);
  await page.getByLabel('E-mail').fill('ada@example.com');
  await page.getByLabel('Password').fill('Practice-1');
  const isComplete = page.waitForResponse(
    async (response) => response.url().includes('/instruments/updates/') && !(await response.json()).hasMore,
  );
  await pressLogIn(page);
  await isComplete;
  // It is written down in slices.
  await page.waitForTimeout(3000);
  const chrome = await page.context().newCDPSession(page);
  await chrome.send('Emulation.setCPUThrottlingRate', { rate: SLOW_PROCESSOR });
  const close = async () => {
    await browser.close();
    service.stop();
  };
  return { page, close };
}

/** From the start to the last price on the first screen, in milliseconds. */
async function start(page: Page): Promise<number> {
  await page.reload({ waitUntil: 'commit' });
  const shownAt = await page.waitForFunction(
    () => {
      const prices = [...document.querySelectorAll('[data-testid^="watchlist-price-"]')];
      return prices.length > 5 && prices.every(({ textContent }) => /\d/.test(textContent)) && performance.now();
    },
    null,
    { polling: 'raf' },
  );
  return Number(await shownAt.jsonValue());
}

export async function run() {
  buildApp();
  const url = await servePage();
  const apps = [await open(20_000, url), await open(0, url)];
  const times: number[][] = [[], []];
  for (let round = 0; round < STARTS; round++) {
    for (const [index, { page }] of apps.entries()) times[index]!.push(await start(page));
  }
  for (const { close } of apps) await close();
  const [large, small] = times.map(median) as [number, number];
  return { name: `a start with 20,000 instruments (${Math.round(large)} ms), against one with 630`, value: large / small, aim: 1.2 };
}
