import type { Page } from 'playwright-core';
import { type Journey, makeKnown, pressLogIn } from './browser';

/** Amounts in pence, as they stand on the page at one moment. */
type Figures = Record<'value' | 'sums' | 'investments' | 'holdings' | 'free' | 'margin' | 'result' | 'groups' | 'positions', number> & {
  texts: string;
};

const readFigures = (page: Page): Promise<Figures> =>
  page.evaluate(() => {
    const read = (id: string) =>
      [...document.querySelectorAll(`[data-testid="${id}"]`)].reduce((sum, element) => {
        // A result has its percentage behind it.
        const [amount = '0'] = (element.textContent ?? '').split('(');
        const digits = Math.round(Number(amount.replace(/[^\d.]/g, '')) * 100);
        return sum + (/[-−]/.test(amount) ? -digits : digits);
      }, 0);
    return {
      value: read('portfolio-value'),
      investments: read('portfolio-sum-investments'),
      sums: read('portfolio-sum-cash') + read('portfolio-sum-investments') + read('portfolio-sum-orders'),
      holdings: read('investment-value'),
      free: read('cfd-free-funds'),
      margin: read('cfd-total-margin'),
      result: read('cfd-total-result'),
      groups: read('position-group-result'),
      positions: read('position-result'),
      texts: document.querySelector<HTMLElement>('[data-testid="portfolio-list"]')?.innerText.replaceAll('\n', ' | ') ?? '',
    };
  });

function getFault(figures: Figures, isCfd: boolean): string | undefined {
  const pairs: [string, number, number][] = isCfd
    ? [
        ['value = free funds + margin', figures.value, figures.free + figures.margin],
        ['result = results by instrument', figures.result, figures.groups],
        ['result = results by position', figures.result, figures.positions],
      ]
    : [
        ['value = sections', figures.value, figures.sums],
        ['investments = holdings', figures.investments, figures.holdings],
      ];
  const wrong = pairs.find(([, sum, parts]) => sum !== parts || figures.value === 0);
  return wrong && `${wrong.join(' ')}: ${figures.texts}`;
}

async function openPortfolio(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByTestId('portfolio-list').waitFor();
}

/** Each figure is the sum of what stands below it, to the penny, while prices move. */
async function checkSums(page: Page, isCfd = false): Promise<void> {
  await openPortfolio(page);
  // The first answer about the rows brings them in line; from then on nothing parts them.
  for (let attempt = 0; attempt < 40; attempt++) {
    await page.waitForTimeout(250);
    if (getFault(await readFigures(page), isCfd) === undefined) break;
  }
  await page.waitForTimeout(1000);
  const values = new Set<number>();
  for (let sample = 0; sample < 60 && (sample < 12 || values.size < 3); sample++) {
    const figures = await readFigures(page);
    const fault = getFault(figures, isCfd);
    if (fault) throw new Error(fault);
    values.add(isCfd ? figures.result : figures.investments);
    await page.waitForTimeout(250);
  }
  if (values.size < 2) throw new Error('No price has moved');
}

/** The page keeps rows in an order of its own. */
const waitForTopHolding = (page: Page, name: string) =>
  page.waitForFunction((expected) => {
    const rows = [...document.querySelectorAll('[data-testid="eq-portfolio-tab-investment-item"]')];
    const [top] = rows.toSorted((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top);
    return top?.textContent?.includes(expected);
  }, name);

/** What accounts of each kind hold, and how the customer arranges it. */
export async function portfolio({ page, logIn, network }: Journey) {
  // All rows at once.
  await page.setViewportSize({ width: 390, height: 2200 });
  await logIn('ada@example.com');
  await checkSums(page);

  // Sections, order and interval stay as they were left.
  await page.getByRole('button', { name: 'Orders' }).click();
  await page.getByTestId('pending-order-group-header').first().waitFor({ state: 'detached' });
  await page.getByTestId('investments-sorting').click();
  await page.getByText('By name').click();
  await page.getByRole('radio', { name: '1 month' }).click();
  await waitForTopHolding(page, 'Alder & Finch');
  // A browser that is closed at once forgets what it hasn't written yet.
  await page.waitForTimeout(1500);
  await page.reload();
  await page.getByRole('tab', { name: 'Portfolio' }).waitFor();
  await openPortfolio(page);
  await waitForTopHolding(page, 'Alder & Finch');
  if ((await page.getByTestId('pending-order-group-header').count()) > 0) throw new Error('A folded section has opened');
  await page.getByRole('radio', { name: '1 month', checked: true }).waitFor();

  // What isn't found, and what is.
  await page.getByTestId('investments-search').fill('cadence');
  await waitForTopHolding(page, 'Cadence');

  // Another account has its own holdings in its own order, and is never shown without any while they are on their way.
  await network.control('delay', { path: '/rest/trading', ms: 1500 });
  await page.evaluate(() => {
    const seen = Object.assign(globalThis, { sums: new Set<string>() }).sums;
    const watch = () => {
      seen.add(document.querySelector('[data-testid="portfolio-sum-investments"]')?.textContent ?? '');
      requestAnimationFrame(watch);
    };
    watch();
  });
  await page.getByTestId('account-header-logo-button').click();
  await page.getByTestId('own-account-item-ISA').click();
  await page.getByRole('button', { name: 'Stocks ISA' }).waitFor();
  await openPortfolio(page);
  await waitForTopHolding(page, 'Meridian All-World');
  await page.getByRole('radio', { name: 'All time', checked: true }).waitFor();
  const holdings = await page.getByTestId('eq-portfolio-tab-investment-item').count();
  if (holdings !== 2) throw new Error(`The ISA has 2 holdings, not ${holdings}`);
  const sums = await page.evaluate(() => [...(globalThis as unknown as { sums: Set<string> }).sums]);
  if (sums.includes('£0.00')) throw new Error(`An account seemed to be empty: ${sums.join(' ')}`);
}

const logOutAndIn = async (page: Page, url: string, email: string) => {
  await page.context().clearCookies();
  await page.evaluate(async () => {
    localStorage.clear();
    for (const { name } of await indexedDB.databases()) if (name) indexedDB.deleteDatabase(name);
  });
  await makeKnown(page, url);
  await page.goto(url);
  await page.getByLabel('E-mail').fill(email);
  await page.getByLabel('Password').fill('Practice-1');
  await pressLogIn(page);
  await page.getByTestId('screen-home').waitFor();
};

/** CFD, crypto, and an account with several currencies. */
export async function portfolioKinds({ page, url, logIn }: Journey) {
  await page.setViewportSize({ width: 390, height: 2200 });
  await logIn('bruno@example.com');
  await checkSums(page, true);
  for (const email of ['cleo@example.com', 'hana@example.com']) {
    await logOutAndIn(page, url, email);
    await checkSums(page);
  }
}
