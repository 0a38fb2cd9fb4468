import type { Page } from 'playwright-core';
import { type Journey, createHand, makeKnown, pressLogIn } from './browser';

type Customer = { email: string; width?: number; height?: number; hasTouch?: boolean };

/** Somebody else, on a device of their own. */
async function enter({ page, url }: Journey, { email, width = 390, height = 844, hasTouch = false }: Customer): Promise<Page> {
  const context = await page.context().browser()!.newContext({ viewport: { width, height }, hasTouch, isMobile: hasTouch });
  const own = await context.newPage();
  own.setDefaultTimeout(15_000);
  await makeKnown(own, url);
  await own.goto(url);
  await own.getByLabel('E-mail').fill(email);
  await own.getByLabel('Password').fill('Practice-1');
  await pressLogIn(own);
  await own.getByTestId('screen-home').waitFor();
  return own;
}

/** Looks for a while, as prices move: what stands under `whole` is at every moment the sum of `parts`, to the penny. `more` has no row of its own. */
async function checkSum(page: Page, whole: string, parts: string, more = 0): Promise<void> {
  await page.locator(whole).waitFor();
  await page.locator(parts).first().waitFor();
  const look = () =>
    page.evaluate(
      ([one, many]) => {
        const read = (selector: string) =>
          [...document.querySelectorAll(selector)].map(({ textContent: text }) => {
            const [amount = ''] = /[-−]?£[\d,.]+/.exec(text ?? '') ?? [];
            return Math.round(Number(amount.replace(/[^\d.]/g, '')) * 100) * (/^[-−]/.test(amount) ? -1 : 1);
          });
        return [read(one)[0], read(many)] as const;
      },
      [whole, parts] as const,
    );
  const seen = new Set<number | undefined>();
  const start = Date.now();
  for (let passed = 0; passed < 3000 || (seen.size < 2 && passed < 20_000); passed = Date.now() - start) {
    const [sum, amounts] = await look();
    const added = amounts.reduce((total, amount) => total + amount, more);
    if (sum !== added) throw new Error(`${whole} is ${sum}, and ${parts} make ${added}: ${amounts.join(', ')}`);
    seen.add(sum);
    await page.waitForTimeout(100);
  }
  if (seen.size < 2) throw new Error(`${whole} stood still`);
}

const tiles = (...names: string[]) => names.map((name) => `[data-testid="${name}"]`).join(', ');
const value = tiles('account-value');

async function seeNewCustomer(journey: Journey): Promise<void> {
  const page = await enter(journey, { email: 'dora@example.com' });
  await page.getByTestId('account-progress-widget').getByText('Make your first deposit').waitFor();
  await page.screenshot({ path: 'journeys/pictures/home-new.png' });
  await page.context().close();
}

/** The panel covers the amount, which then stands in the header. */
async function seeManyHoldings(journey: Journey): Promise<void> {
  const page = await enter(journey, { email: 'edgar@example.com' });
  await checkSum(page, value, tiles('investments-tile-widget', 'cash-tile', 'in-orders-tile'));
  const panel = await page.getByTestId('edit-home').boundingBox();
  if (!panel) throw new Error('The panel is missing');
  await page.mouse.move(195, panel.y - 15);
  await page.mouse.down();
  await page.mouse.move(195, 300, { steps: 10 });
  await page.mouse.move(195, 60, { steps: 10 });
  await page.mouse.up();
  // And there it stays.
  await page.waitForTimeout(1000);
  const { y } = (await page.getByTestId('account-value').boundingBox())!;
  if (y > 40) throw new Error('The panel fell back');
  await page.screenshot({ path: 'journeys/pictures/home-panel.png' });
  await page.context().close();
}

async function seeLittleMargin(journey: Journey): Promise<void> {
  const page = await enter(journey, { email: 'ivo@example.com' });
  await checkSum(page, value, tiles('free-funds-tile', 'margin-tile'));
  await page.screenshot({ path: 'journeys/pictures/home-margin.png' });
  await page.getByTestId('margin-health-tile').click();
  await page.getByTestId('flyout-cfdPortfolioMarginHealthFlyout').waitFor();
  await page.context().close();
}

/** What a gesture keeps the browser from scrolling can't be scrolled at all. */
async function scrollByFinger(journey: Journey): Promise<void> {
  const page = await enter(journey, { email: 'ada@example.com', height: 700, hasTouch: true });
  const touches = await page.context().newCDPSession(page);
  const scrollFrom = async (testId: string) => {
    const content = page.getByTestId(testId);
    await content.waitFor();
    await page.waitForTimeout(800);
    const { x, y, height } = (await content.boundingBox())!;
    const at = (distance: number) => [{ x: x + 90, y: y + Math.min(height / 2, 40) - distance }];
    await touches.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
    for (let distance = 10; distance <= 120; distance += 10) {
      await touches.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(distance) });
    }
    await touches.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    await page.waitForTimeout(800);
    if ((await content.boundingBox())!.y > y - 40) throw new Error(`A finger on ${testId} moves nothing`);
  };
  await createHand(page).press('cash-tile');
  await page.setViewportSize({ width: 390, height: 350 });
  await scrollFrom('tab-content-invest');
  await page.setViewportSize({ width: 390, height: 700 });
  await page.getByTestId('screen-header-close-button').click();
  await scrollFrom('watchlist-instrument-WRLD_EQ');
  await page.getByTestId('edit-home').click();
  // The service numbers the lists of all customers by who comes first.
  await page
    .getByTestId(/^edit-home-list-/)
    .first()
    .click();
  await scrollFrom('editable-watchlist-instrument-item-BRKL_EQ');
  await page.context().close();
}

const CASH_IN_PIES = 4250;
const desk = { width: 1400, height: 900 };

/** Columns are each account's own, and nothing of one stays with the next. */
async function workAtDesk(journey: Journey): Promise<void> {
  const page = await enter(journey, { email: 'ada@example.com', ...desk });
  await page.getByRole('button', { name: 'Advanced view' }).click();
  await checkSum(page, tiles('footer-investments'), '[data-testid^="market-value-"]', CASH_IN_PIES);
  await checkSum(page, value, tiles('footer-investments', 'footer-cash', 'footer-in-orders'));
  await page.screenshot({ path: 'journeys/pictures/home-advanced.png' });

  const average = page.getByTestId('table-header-average-price');
  await page.getByRole('button', { name: 'Columns' }).click();
  await page.getByRole('switch', { name: 'Average price' }).click();
  await average.waitFor({ state: 'detached' });
  await page.keyboard.press('Escape');

  const goTo = async (account: string, name: string) => {
    await page.getByTestId('account-header-logo-button').click();
    await page.getByTestId(`own-account-item-${account}`).click();
    await page.getByRole('button', { name }).first().waitFor();
  };
  await goTo('ISA', 'Stocks ISA');
  if (await page.getByTestId('table-header-average-price').count()) throw new Error('The ISA opens as it was left: in the simple view');
  await page.getByRole('button', { name: 'Advanced view' }).click();
  await average.waitFor();
  await checkSum(page, tiles('footer-investments'), '[data-testid^="market-value-"]');
  await goTo('EQUITY', 'Invest');
  // The ISA's table may still be on its way out.
  await average.waitFor({ state: 'hidden' });
  await page.getByTestId('table-header-market-value').waitFor();
  if (await average.isVisible()) throw new Error('The column came back');

  // Pies open beside their table, which stays within reach.
  await page.getByTestId('home-table-tab-pies').click();
  for (const name of ['Home team', 'Steady growth']) {
    await page
      .getByTestId(/^pies-table-row-/)
      .filter({ hasText: name })
      .click();
    await page.getByTestId('screen-pie').getByText(name, { exact: true }).first().waitFor();
    await page.waitForTimeout(900);
  }
  // In a narrower window their column unfolds for them, and the instrument whose place it is may come later than they do.
  await page.setViewportSize({ ...desk, width: 1100 });
  await page.route(/InstrumentScreenContainer/, async (route) => {
    await page.waitForTimeout(1500);
    await route.continue();
  });
  await page.reload();
  await page
    .getByTestId(/^pies-table-row-/)
    .first()
    .click();
  await page.getByTestId('screen-instrument').waitFor();
  await page.waitForTimeout(1000);
  if (!(await page.getByTestId('screen-pie').isVisible())) throw new Error('The instrument took the place of the pie');
  await page.context().close();
}

async function closePositions(journey: Journey): Promise<void> {
  const page = await enter(journey, { email: 'bruno@example.com', ...desk });
  await page.getByRole('button', { name: 'Advanced view' }).click();
  await checkSum(page, tiles('footer-total'), tiles('footer-free-funds', 'footer-margin'));
  await page.getByTestId('close-all-positions').click();
  await page.getByText('Close those in profit').click();
  await createHand(page).press('Confirm');
  await page.locator('[data-testid^="position-row-"]').first().waitFor({ state: 'detached' });
  await page.getByTestId('footer-margin').getByText('£0.00').waitFor();
  await page.context().close();
}

/** Home as a new customer has it, one with 500 holdings, one who is short of margin, and as a workplace for two accounts. */
export async function home(journey: Journey): Promise<void> {
  const onPhones = async () => {
    for (const see of [seeNewCustomer, seeManyHoldings, seeLittleMargin]) await see(journey);
  };
  const atDesks = async () => {
    for (const see of [workAtDesk, closePositions]) await see(journey);
  };
  // Whoever logs in finds the account chosen last: here not yet the one that she chooses at her desk.
  await scrollByFinger(journey);
  await Promise.all([onPhones(), atDesks()]);
}
