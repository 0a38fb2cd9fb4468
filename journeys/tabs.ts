import type { Page } from 'playwright-core';
import { readAccount } from './accountOnDisplay';
import { type Journey, createHand, pressLogIn } from './browser';

export const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Which accounts the service lets speak for themselves, by what the header calls them. */
const accountIds: Record<string, number> = { invest: 101, isa: 102, practice: 103, crypto: 301 };

/** The accounts that the browser's cookies open. */
async function readCookies({ page, network }: Journey): Promise<string[]> {
  const open: string[] = [];
  for (const [account, id] of Object.entries(accountIds)) {
    const url = `http://localhost:${network.port}/live/rest/v1/session`;
    const answer = await page.context().request.get(url, { headers: { 'X-Reriva-Client': `accountId=${id}` } });
    if (answer.ok()) open.push(account);
  }
  return open;
}

export async function openTab({ page, url }: Journey): Promise<Page> {
  const tab = await page.context().newPage();
  await tab.goto(url);
  return tab;
}

const isAboutSession = (path: string) => /login|session|logout/.test(path);

/** Calls it until it gives something, for a minute. */
async function waitFor<Value>(look: () => Promise<Value | undefined>, describe: () => unknown): Promise<Value> {
  for (const startedAt = Date.now(); Date.now() - startedAt < 60_000; await sleep(200)) {
    const value = await look();
    if (value !== undefined) return value;
  }
  throw new Error(`They don't agree: ${JSON.stringify(describe())}`);
}

const press = (tab: Page, testId: string | RegExp) => tab.getByTestId(testId).first().click();

/** Where the account stands above. */
const goHome = (tab: Page) => press(tab, /^tab-button-/);

/** What the tabs show; nothing for one that waits for something. */
const readTabs = (tabs: Page[]) =>
  Promise.all(
    tabs.map(async (tab) => {
      try {
        if ((await tab.getByTestId('heavy-loader').count()) > 0) return undefined;
        const settings = tab.getByTestId(/^screen-(more|settings)$/).filter({ visible: true });
        if ((await settings.count()) > 0) await goHome(tab);
        return await readAccount(tab);
      } catch (error) {
        return String(error);
      }
    }),
  );

/** Waits until all tabs show the same, with one that is opened now, and the cookies open just that account. */
export async function waitForAgreement(journey: Journey, tabs: Page[]): Promise<string> {
  let seen: (string | undefined)[] = [];
  let steadySince = Date.now();
  const account = await waitFor(
    async () => {
      const now = await readTabs(tabs);
      const isSteady = now.every((shown) => shown && shown === seen[0]) && !journey.network.pending.some(isAboutSession);
      if (!isSteady) steadySince = Date.now();
      seen = now;
      return Date.now() - steadySince > 2500 ? now[0] : undefined;
    },
    () => seen,
  );
  const all = [...tabs, await openTab(journey)];
  let cookies: string[] = [];
  await waitFor(
    async () => {
      seen = await readTabs(all);
      cookies = await readCookies(journey);
      // One customer's accounts in both sub-systems may be open.
      const areRight =
        account === 'welcome' ? cookies.length === 0 : cookies.includes(account) && (cookies.length === 1 || account !== 'crypto');
      return (areRight && seen.every((shown) => shown === account)) || undefined;
    },
    () => ({ account, seen, cookies }),
  );
  await all.at(-1)?.close();
  return account;
}

/** The tab, left an hour ago for another one, is in front again, or just when another one has told of its change of session. */
export const beAway = (tab: Page, isUntilTold = false): Promise<void> =>
  tab.evaluate((isTold) => {
    const setVisibility = (value: string) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value });
      document.dispatchEvent(new Event('visibilitychange'));
    };
    const returnSoon = () => setTimeout(setVisibility, 200, 'visible');
    // Only the leaving lies in the past. With a clock ahead of the others', every touch there would look long ago, and log this tab out.
    const { now } = Date;
    Date.now = () => now() - 60 * 60_000;
    setVisibility('hidden');
    Date.now = now;
    if (isTold) new BroadcastChannel('tabs').onmessage = returnSoon;
    else returnSoon();
  }, isUntilTold);

export async function logIn(tab: Page, email: string): Promise<void> {
  await tab.getByLabel('E-mail').fill(email);
  await tab.getByLabel('Password').fill('Practice-1');
  await pressLogIn(tab);
}

export async function switchTo(tab: Page, tradingType: 'EQUITY' | 'ISA'): Promise<void> {
  await goHome(tab);
  await press(tab, 'account-header-logo-button');
  // Also the one on display, which closes the list.
  await press(tab, new RegExp(`^own-account-item-${tradingType}`));
}

export async function switchSubSystem(tab: Page): Promise<void> {
  await goHome(tab);
  await press(tab, 'account-header-logo-button');
  await press(tab, 'switch-sub-system');
  await tab
    .getByTestId('flyout-switchSubSystemAccountSelector')
    .getByTestId(/^own-account-item-EQUITY/)
    .click();
}

export async function logOut(tab: Page): Promise<void> {
  await press(tab, 'tab-button-more');
  // The settings stay open in their tab.
  const settings = tab.getByTestId('settings').or(tab.getByTestId('log-out-button')).last();
  await settings.waitFor();
  if (!(await tab.getByTestId('log-out-button').isVisible())) await press(tab, 'settings');
  const hand = createHand(tab);
  await hand.press('log-out-button');
  await hand.press('Yes');
}

/** On the service's side: the customer's devices have to log in again. */
export const endSession = ({ network }: Journey): Promise<unknown> =>
  network.control('event', { customerId: 1, event: 'session-expired', payload: 'invalid' });
