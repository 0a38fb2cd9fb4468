/*
 * Measures how long the figures in the trade ticket take to follow a typed amount, against a bare
 * form doing the same. It builds and serves the app, starts the local service, logs in and walks
 * through the portfolio to the ticket of its first holding. The bare form opens in a second page
 * of the same browser. Then both get the same amounts in turn, and the means of their quickest
 * times are divided.
 */
import { type Page, chromium } from 'playwright-core';
import { makeKnown, findChromium, pressLogIn, servePage } from '../journeys/browser';
import { startLocalService } from '../local-service/testing';
import { buildApp, buildPage, countRounds } from './tools';

const KEYSTROKES = countRounds(100);

/**
 * `field` and `figure` are selectors, since elements can't be passed into the page.
 */
type Form = { page: Page; field: string; figure: string };

/** In milliseconds, from a keystroke until what follows it is laid out anew. */
const type = ({ page, ...form }: Form, amount: number) =>
  page.evaluate(
    async ({ value, ...selectors }) => {
      const field = document.querySelector<HTMLInputElement>(selectors.field)!;
      const figure = document.querySelector(selectors.figure)!;
      // The loop below waits for this text to change, so an amount that leaves the figure the same
      // would never end it.
      const shown = figure.textContent;
      field.focus();
      const startedAt = performance.now();
      // React puts a setter of its own on the input to remember the last value. Going through the
      // prototype's setter passes that by, so React finds a difference when the event comes and
      // calls the handler.
      Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(field, value);
      field.dispatchEvent(new InputEvent('input', { bubbles: true }));
      // Timers wait for some milliseconds.
      const { port1, port2 } = new MessageChannel();
      // If the figure changed while the event was handled, there is no wait at all; otherwise each
      // pass lets other tasks run.
      while (figure.textContent === shown) {
        await new Promise((resolve) => {
          port1.onmessage = resolve;
          port2.postMessage(null);
        });
      }
      // Reading the height forces the layout, which would otherwise happen after the clock has
      // stopped.
      void document.body.offsetHeight;
      return performance.now() - startedAt;
    },
    { ...form, value: String(amount) },
  );

/** Whatever else the machine does only adds: the quickest quarter counts. A mean, since browsers round times to a tenth of a millisecond. */
function getQuickest(times: number[]): number {
  // Of 100 times the quickest 25 count; rounding up leaves at least one when there are fewer than
  // four.
  const quickest = times.toSorted((a, b) => a - b).slice(0, Math.ceil(times.length / 4));
  return quickest.reduce((sum, time) => sum + time, 0) / quickest.length;
}

/** An amount typed into the ticket, with 500 holdings behind it whose prices move. */
export async function run(): Promise<{ name: string; value: number; aim: number }> {
  buildApp();
  const url = await servePage();
  const service = await startLocalService();
  const { port } = new URL(service.url);
  // The rule leads requests for the app's fixed local port to the port that the service was given,
  // which is known only once it runs.
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-quic', '--disable-background-networking', `--host-resolver-rules=MAP localhost:4010 localhost:${port}`],
  });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  page.setDefaultTimeout(60_000);
  // Comes before the app is opened, as the login below relies on a page prepared this way.
  await makeKnown(page, url);
  await page.goto(url);
  await page.getByLabel('E-mail').fill('edgar@example.com');
  await page.getByLabel('Password').fill('Practice-1');
  await pressLogIn(page);
  await page.getByTestId('screen-home').waitFor();
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByTestId('eq-portfolio-tab-investment-item').first().click();
  await page.getByTestId('trade-button-buy').click();
  await page.getByTestId('screen-equityTrade').getByTestId('scale-stop-0').click();

  const plain = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await plain.goto(await servePage(buildPage('plainForm')));
  const forms = {
    ticket: {
      page,
      field: '[data-testid="screen-equityTrade"] input[aria-label="Value"]',
      figure: '[data-testid="trade-alternative-value"]',
    },
    plain: { page: plain, field: 'input', figure: '[data-testid="greeting"]' },
  };
  const times = { ticket: [] as number[], plain: [] as number[] };
  for (let keystroke = 0; keystroke < KEYSTROKES; keystroke++) {
    for (const name of ['ticket', 'plain'] as const) {
      // Runs 100, 107, 114 and so on, up to 793 after 100 keystrokes: never the same amount twice,
      // so the figure has reason to change.
      times[name].push(await type(forms[name], 100 + keystroke * 7));
      // What follows the figures has its turn.
      await page.waitForTimeout(60);
    }
  }
  await browser.close();
  service.stop();
  return {
    name: 'from a keystroke in the ticket to its figures, 500 holdings behind it, against a bare form',
    value: getQuickest(times.ticket) / getQuickest(times.plain),
    aim: 3,
  };
}
