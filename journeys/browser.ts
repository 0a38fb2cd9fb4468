import { execFileSync } from 'node:child_process';
import { createReadStream, existsSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { extname, join } from 'node:path';
import { type Browser, type Locator, type Page, chromium } from 'playwright-core';
import { type Hand, type Name, createEye } from './hand';
import { startNetwork } from './network';
import { startService } from './service';
import { consentAnswer, earlierLogIn } from './storedFiles';

const types: Record<string, string> = {
  '.html': 'text/html',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.ttf': 'font/ttf',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
};

/** Serves a built page. Links that it opens by itself lead to the same page. */
export function servePage(folder = 'dist/browser'): Promise<string> {
  const server = createServer((request, response) => {
    const file = join(folder, new URL(request.url ?? '/', 'http://page').pathname);
    const found = extname(file) && existsSync(file) ? file : join(folder, 'index.html');
    response.setHeader('Content-Type', types[extname(found)] ?? 'application/octet-stream');
    createReadStream(found).pipe(response);
  });
  return new Promise((resolve) => server.listen(0, () => resolve(`http://localhost:${(server.address() as AddressInfo).port}`)));
}

export const findChromium = () =>
  process.env.CHROMIUM ??
  execFileSync('sh', ['-c', 'command -v chromium || command -v chromium-browser || command -v google-chrome']).toString().trim();

export type Journey = Hand & {
  page: Page;
  /** Where the app is. */
  url: string;
  /** The service goes away; the returned function brings another one, which knows nothing of the first. */
  stopService: () => Promise<() => Promise<void>>;
};

let pageUrl: Promise<string> | undefined;

/** Two presses of one button count as one when they follow sooner than anybody means them. */
export async function pressLogIn(page: Page): Promise<void> {
  await page.waitForTimeout(900);
  await page.getByRole('button', { name: 'Log in' }).click();
}

/** On this device somebody has logged in before, and has answered whether ads may be measured, which is asked once. */
export async function makeKnown(page: Page, url: string): Promise<void> {
  // A page without the app, which would have read its storage by then.
  const empty = `${url}/empty`;
  await page.route(empty, (route) => route.fulfill({ contentType: 'text/html', body: '' }));
  await page.goto(empty);
  await page.unroute(empty);
  await page.evaluate(
    (files) =>
      new Promise<void>((resolve, reject) => {
        const opening = indexedDB.open('files');
        opening.onupgradeneeded = () => opening.result.createObjectStore('files');
        opening.onerror = () => reject(opening.error);
        opening.onsuccess = () => {
          const writing = opening.result.transaction('files', 'readwrite');
          for (const { text, uri } of files) writing.objectStore('files').put(text, uri);
          writing.oncomplete = () => {
            opening.result.close();
            resolve();
          };
        };
      }),
    [consentAnswer, earlierLogIn],
  );
}

/** What plays on phones, too. */
export function createHand(page: Page): Pick<Hand, 'press' | 'type' | 'see' | 'seeNoMore' | 'read' | 'goBack' | 'confirmIdentity'> {
  const find = (what: Name, place: Page | Locator = page) => {
    const exact = { exact: true };
    return place
      .getByTestId(what)
      .or(place.getByLabel(what, exact))
      .or(place.getByRole('button', { name: what, ...exact }))
      .or(place.getByText(what, exact))
      .filter({ visible: true })
      .last();
  };
  const fields = page.locator('input:not([tabindex="-1"]), textarea');
  const look = createEye();
  const press: Hand['press'] = async (what, within) => {
    const target = find(what, within ? find(within) : page);
    await target.waitFor();
    await page.waitForTimeout(900);
    const { x = 0, y = 0, width = 0, height = 0 } = (await target.boundingBox()) ?? {};
    await page.waitForTimeout(look({ x: x + width / 2, y: y + height / 2 }));
    await target.click();
  };
  return {
    press,
    async type(field, text) {
      const named = page.getByTestId(field).or(page.getByLabel(field, { exact: true }));
      await fields.and(named).or(named.locator(fields)).filter({ visible: true }).last().fill(text);
    },
    see: (what) => find(what).waitFor(),
    seeNoMore: (what) => find(what).waitFor({ state: 'detached' }),
    read: (what) =>
      find(what).evaluate((element) => (element instanceof HTMLInputElement ? element.value : (element as HTMLElement).innerText)),
    async goBack() {
      await page.waitForTimeout(900);
      await page.keyboard.press('Escape');
    },
    confirmIdentity: () => press('Yes, that’s me'),
  };
}

/** A busy machine takes its time; who waits longer than this has been forgotten. */
const PATIENCE = 25_000;

/** They open the app for the first time. */
const newcomers = ['newcomer', 'signUp', 'becomeCustomer'];

/** Plays one journey in a browser of its own, against a service of its own. */
export async function play(
  name: string,
  serviceFile: string,
  journey: (tools: Journey) => Promise<void>,
  patience = PATIENCE,
): Promise<void> {
  pageUrl ??= servePage();
  const url = await pageUrl;
  let service = await startService(serviceFile);
  const network = await startNetwork(() => service.port);
  let browser: Browser | undefined;
  const faults: string[] = [];
  try {
    browser = await chromium.launch({
      executablePath: findChromium(),
      // No hand does the next thing sooner, and a press on what is still coming up is lost.
      slowMo: 150,
      args: [
        '--disable-quic',
        '--disable-background-networking',
        // The app looks for the service where `npm start` has it.
        `--host-resolver-rules=MAP localhost:4010 localhost:${network.port}`,
        // The app is to move, and to guard itself against hasty fingers, as it does for customers.
        '--disable-blink-features=AutomationControlled',
      ],
    });
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, deviceScaleFactor: 2 });
    const page = await context.newPage();
    page.setDefaultTimeout(patience);
    page.setDefaultNavigationTimeout(PATIENCE);
    page.on('pageerror', (error) => faults.push(error.stack ?? error.message));
    if (!newcomers.includes(name)) await makeKnown(page, url);
    await page.goto(url);
    const hand = createHand(page);
    await journey({
      ...hand,
      page,
      url,
      network,
      async logIn(email = 'ada@example.com') {
        // The app is still loading, and after it the home.
        await page.getByLabel('E-mail').fill(email, { timeout: PATIENCE });
        await page.getByLabel('Password').fill('Practice-1');
        await pressLogIn(page);
        await page.getByTestId('screen-home').waitFor({ timeout: PATIENCE });
      },
      async photographDocument() {
        const choosing = page.waitForEvent('filechooser');
        await hand.press('upload-button');
        await (await choosing).setFiles({ name: 'document.png', mimeType: 'image/png', buffer: await page.screenshot() });
      },
      async startAnew() {
        // Nobody ends it in the moment of a press: what that has changed is still being stored.
        await page.waitForTimeout(1000);
        await page.reload();
      },
      takePicture: async (picture) => void (await page.screenshot({ path: `journeys/pictures/${name}-${picture}.png` })),
      async stopService() {
        const { port } = service;
        service.process.removeAllListeners('exit');
        const ended = new Promise((resolve) => service.process.on('exit', resolve));
        service.process.kill();
        await ended;
        return async () => {
          service = await startService(serviceFile, port);
        };
      },
    });
    if (faults.length > 0) throw new Error(`The page reported:\n${faults.join('\n')}`);
  } catch (error) {
    for (const [index, page] of (browser?.contexts()[0]?.pages() ?? []).entries()) {
      // It may have crashed.
      await page.screenshot({ path: `journeys/pictures/${name}-failed${index || ''}.png`, timeout: 5000 }).catch(() => {});
    }
    throw error;
  } finally {
    await browser?.close();
    network.close();
    service.process.removeAllListeners('exit');
    service.process.kill();
  }
}

/** The wheel draws home's list up, and then moves it to its end. */
export async function showEndOfList(page: Page): Promise<void> {
  await page.mouse.move(190, 400);
  for (let turn = 0; turn < 2; turn++) {
    await page.mouse.wheel(0, 300);
    await page.waitForTimeout(800);
  }
}
