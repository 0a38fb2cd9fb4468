import { type Page, chromium } from 'playwright-core';
import { makeKnown, findChromium, pressLogIn, servePage } from '../journeys/browser';
import { startLocalService } from '../local-service/testing';
import { buildApp } from './tools';

const KEYSTROKES = 40;
/** The processor of a cheap phone. */
const SLOW_PROCESSOR = 4;

/** In milliseconds, from a keystroke until the ticket's figures are laid out anew. */
const type = (page: Page, amount: number) =>
  page.evaluate(async (value) => {
    const ticket = document.querySelector('[data-testid="screen-equityTrade"]')!;
    const field = ticket.querySelector<HTMLInputElement>('input[aria-label="Value"]')!;
    const figure = ticket.querySelector('[data-testid="trade-alternative-value"]')!;
    const shown = figure.textContent;
    field.focus();
    const startedAt = performance.now();
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(field, value);
    field.dispatchEvent(new InputEvent('input', { bubbles: true }));
    while (figure.textContent === shown) await new Promise((resolve) => setTimeout(resolve));
    void document.body.offsetHeight;
    return performance.now() - startedAt;
  }, String(amount));

/** An amount typed into the ticket, with 500 holdings behind it whose prices move. */
export async function run(): Promise<{ name: string; value: number; aim: number }> {
  buildApp();
  const url = await servePage();
  const service = await startLocalService();
  const { port } = new URL(service.url);
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-quic', '--disable-background-networking', `--host-resolver-rules=MAP localhost:4010 localhost:${port}`],
  });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  page.setDefaultTimeout(60_000);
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

  const chrome = await page.context().newCDPSession(page);
  await chrome.send('Emulation.setCPUThrottlingRate', { rate: SLOW_PROCESSOR });
  const times: number[] = [];
  for (let keystroke = -10; keystroke < KEYSTROKES; keystroke++) {
    const time = await type(page, 100 + keystroke * 7);
    // The first times it compiles.
    if (keystroke >= 0) times.push(time);
    await page.waitForTimeout(120);
  }
  await browser.close();
  service.stop();
  return {
    name: 'ms from a keystroke in the ticket to its figures, 500 holdings behind it',
    // What else the machine does lengthens some of them.
    value: times.toSorted((a, b) => a - b)[KEYSTROKES / 4]!,
    aim: 16.7,
  };
}
