/*
 * Measures what a first visit costs on a slow network and a slow processor: the bytes, the time
 * until the login form shows and the time until the fonts are loaded. Two small servers give out
 * the app's build and a plain form. Each visit has a browser context of its own, so that nothing
 * is left in the cache from the one before. `run` visits both in turns and sets the app's median
 * times against the plain form's.
 */
import { existsSync, readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { type Browser, chromium } from 'playwright-core';
import { findChromium } from '../journeys/browser';
import { startLocalService } from '../local-service/testing';
import { buildApp, buildPage, countRounds, median } from './tools';

const RUNS = countRounds(3);
/** A phone's network on a slow day, and the processor of a cheap phone. */
const SLOW_NETWORK = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 };
const SLOW_PROCESSOR = 4;

const types: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.woff2': 'font/woff2',
};

/** As a host sends it: texts compressed. */
function serve(folder: string): Promise<string> {
  // Each file is read and compressed once, so that later visits do not wait for it. A file that
  // changes while the server runs still goes out as it was.
  const answers = new Map<string, { type: string; body: Buffer; isCompressed: boolean }>();
  const server = createServer((request, response) => {
    // The request has only a path, which `URL` cannot read without a base. The query falls away
    // here.
    const path = join(folder, new URL(request.url ?? '/', 'http://page').pathname);
    // A path without an ending, such as `/settings`, gets the page itself, as the app's own routes
    // need. So does a file that is not there, with status 200.
    const file = extname(path) && existsSync(path) ? path : join(folder, 'index.html');
    let answer = answers.get(file);
    if (!answer) {
      // PNG and WOFF2 are compressed already, so they go out as they are.
      const isCompressed = /\.(html|js|css|svg)$/.test(file);
      const content = readFileSync(file);
      answer = { type: types[extname(file)] ?? 'application/octet-stream', body: isCompressed ? gzipSync(content) : content, isCompressed };
      answers.set(file, answer);
    }
    response.writeHead(200, { 'Content-Type': answer.type, ...(answer.isCompressed && { 'Content-Encoding': 'gzip' }) }).end(answer.body);
  });
  // Port 0 lets the system choose a free one, which is known only once the server listens.
  return new Promise((resolve) => server.listen(0, () => resolve(`http://localhost:${(server.address() as AddressInfo).port}`)));
}

type Visit = { form: number; letters: number; bytes: number };

/** What somebody who opens the page for the first time waits for, in milliseconds: the form to log in with, and its own letters. */
async function visit(browser: Browser, url: string): Promise<Visit> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const chrome = await context.newCDPSession(page);
  await chrome.send('Network.enable');
  // The limits have to stand before the page opens. They are in bytes a second, hence the division
  // by 8: 1,600,000 bits make 200,000 bytes.
  await chrome.send('Network.emulateNetworkConditions', SLOW_NETWORK);
  await chrome.send('Emulation.setCPUThrottlingRate', { rate: SLOW_PROCESSOR });
  let bytes = 0;
  // Counts what came over the network, so a compressed text counts with its compressed size.
  chrome.on('Network.dataReceived', ({ encodedDataLength }) => (bytes += encodedDataLength));
  await page.goto(url, { waitUntil: 'commit' });
  // A condition gives something falsy until it holds, and then the page's own clock. That ends the
  // wait and is also the result, so the delay of asking from outside does not count.
  const waitFor = async (condition: () => unknown) =>
    Number(await (await page.waitForFunction(condition, null, { polling: 'raf', timeout: 60_000 })).jsonValue());
  const form = await waitFor(() => document.querySelector('input[type=password]')?.checkVisibility() && performance.now());
  // Asked only after the form is there: before a text needs a font, the status may be `loaded`
  // because nothing was requested yet.
  const letters = await waitFor(() => document.fonts.status === 'loaded' && performance.now());
  await context.close();
  return { form, letters, bytes };
}

export async function run() {
  buildApp();
  const service = await startLocalService();
  const urls = { app: await serve('dist/browser'), plain: await serve(buildPage('plainForm')) };
  // The app asks `localhost:4010`, and the last argument leads that to the port on which the local
  // service listens.
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-quic', '--disable-background-networking', `--host-resolver-rules=MAP localhost:4010 ${new URL(service.url).host}`],
  });
  const visits = { app: [] as Visit[], plain: [] as Visit[] };
  for (let i = 0; i < RUNS; i++) {
    visits.app.push(await visit(browser, urls.app));
    visits.plain.push(await visit(browser, urls.plain));
  }
  await browser.close();
  service.stop();
  const get = (which: 'app' | 'plain', what: keyof Visit) => median(visits[which].map((one) => one[what]));
  // The measure for both times, also for the letters: a form after 6 s against a plain one after 2
  // s gives 3.
  const plain = get('plain', 'form');
  const describe = (what: 'form' | 'letters') =>
    `${(get('app', what) / 1000).toFixed(1)} s, against a plain form's ${(plain / 1000).toFixed(1)} s`;
  return [
    { name: 'kB until the form to log in is there', value: get('app', 'bytes') / 1000, aim: 710 },
    { name: `the form on a slow phone: ${describe('form')}`, value: get('app', 'form') / plain, aim: 4 },
    { name: `its own letters there: ${describe('letters')}`, value: get('app', 'letters') / plain, aim: 4 },
  ];
}
