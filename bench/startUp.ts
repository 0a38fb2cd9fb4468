/*
 * Builds the web app and an almost empty one, serves both, and compares how long each takes until
 * its page says "Log in". The visits alternate, so that a slow spell of the machine hits both, and
 * the medians of nine visits each are divided.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';
import { type Browser, chromium } from 'playwright-core';
import { findChromium, servePage } from '../journeys/browser';

const RUNS = 9;

function build(): void {
  const env = { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' };
  // Waits for the command to end and throws if it fails, so nothing is measured on a failed build.
  const expo = (...args: string[]) => execFileSync('expo', args, { env, stdio: 'ignore' });
  expo('export', '--platform', 'web', '--output-dir', 'dist/browser');
  // The bundle and the page below both go into this folder.
  mkdirSync('dist/empty', { recursive: true });
  expo(
    'export:embed',
    '--platform',
    'web',
    '--dev',
    'false',
    '--entry-file',
    'bench/apps/emptyApp.tsx',
    '--bundle-output',
    'dist/empty/app.js',
  );
  writeFileSync('dist/empty/index.html', '<!doctype html><body><div id="root"></div><script src="/app.js" defer></script>');
}

/** When the page shows the way in, in milliseconds, to somebody who opens it for the first time. */
async function measure(browser: Browser, url: string): Promise<number> {
  // A new context has no cache and no storage from earlier visits.
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  await page.goto(url);
  // Gives false until the text is there, then the time since navigation began, which ends the
  // wait. It looks once a frame, so the result is exact to about a frame.
  const shownAt = await page.waitForFunction(() => document.body.innerText.includes('Log in') && performance.now(), null, {
    polling: 'raf',
  });
  const time = Number(await shownAt.jsonValue());
  await context.close();
  return time;
}

/**
 * With nine times this is index 4, the middle one; `toSorted` leaves the given array as it was.
 */
const median = (times: number[]) => times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)] as number;

export async function run() {
  build();
  const urls = [await servePage('dist/browser'), await servePage('dist/empty')] as const;
  const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-quic', '--disable-background-networking'] });
  const times: [number[], number[]] = [[], []];
  for (let i = 0; i < RUNS; i++) {
    times[0].push(await measure(browser, urls[0]));
    times[1].push(await measure(browser, urls[1]));
  }
  await browser.close();
  const [app, empty] = [median(times[0]), median(times[1])];
  return { name: `the way in on display (${Math.round(app)} ms), against an empty app of the same libraries`, ratio: app / empty, aim: 2 };
}
