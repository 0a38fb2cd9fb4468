import type { Page } from 'playwright-core';
import type { Journey } from './browser';
import { beAway, endSession, logIn, logOut, openTab, sleep, switchTo, waitForAgreement } from './tabs';

const isAboutLogIn = ({ path }: { path: string }) => path.includes('/rest/v1/login');

async function expectAgreement(journey: Journey, tabs: Page[], expected: string): Promise<void> {
  const account = await waitForAgreement(journey, tabs);
  if (account !== expected) throw new Error(`They agree on ${account} in place of ${expected}`);
}

/** It goes on for a while after it was told to start again. */
const slowDown = (tab: Page, { url }: Journey) =>
  tab.route(`${url}/`, async (route) => {
    await sleep(3000);
    await route.continue();
  });

/** What once put one account's money under another's name, or let somebody into an account that isn't theirs. */
export const sharedSession: Record<string, (journey: Journey) => Promise<void>> = {
  /** A tab comes back after a while, just when another has gone to the ISA. */
  async tabComesBack(journey) {
    const { page, logIn: logInHere } = journey;
    await logInHere();
    const other = await openTab(journey);
    await other.getByTestId('account-value').waitFor();
    await slowDown(other, journey);
    await beAway(other, true);
    await switchTo(page, 'ISA');
    await page.getByRole('button', { name: 'Stocks ISA' }).waitFor();
    await expectAgreement(journey, [page, other], 'isa');
  },

  /** The answer to a change of account breaks off after its headers: the cookie is the ISA's. */
  async answerBreaksOff(journey) {
    const { page, network, logIn: logInHere } = journey;
    await logInHere();
    let faults = 1;
    network.decide = (request) => (isAboutLogIn(request) && faults-- > 0 ? { fault: 'cut' } : {});
    await switchTo(page, 'ISA');
    await expectAgreement(journey, [page], 'invest');
  },

  /** The service doesn't take a log-out. Whoever comes next has only a practice account, and is served nothing else. */
  async logOutIsRefused(journey) {
    const { page, network, logIn: logInHere } = journey;
    await logInHere();
    network.decide = ({ path }) => (path.includes('/logout') ? { fault: 'refused' } : {});
    await logOut(page);
    await page.getByLabel('E-mail').waitFor();
    await logIn(page, 'finn@example.com');
    const alertButton = page.getByRole('button', { name: 'OK' });
    await alertButton.click();
    await alertButton.waitFor({ state: 'detached' });
    network.decide = () => ({});
    await logInHere('finn@example.com');
    const cookies = await page.context().cookies();
    if (cookies.some(({ name }) => name.endsWith('_LIVE'))) throw new Error('The session before is still open');
  },

  /** Somebody logs out in one tab while the other is still on its way to the ISA. */
  async logOutDuringSwitch(journey) {
    const { page, network, logIn: logInHere } = journey;
    await logInHere();
    const other = await openTab(journey);
    await other.getByTestId('account-value').waitFor();
    await slowDown(page, journey);
    network.decide = (request) => (isAboutLogIn(request) ? { back: 6000 } : {});
    await switchTo(page, 'ISA');
    await logOut(other);
    await expectAgreement(journey, [page, other], 'welcome');
  },

  /** Without "Stay logged in" a customer is in until the last tab is closed. */
  async lastTabIsClosed(journey) {
    const { page, logIn: logInHere } = journey;
    await page.getByRole('checkbox', { name: 'Stay logged in' }).click();
    await logInHere();
    await page.reload();
    const other = await openTab(journey);
    await expectAgreement(journey, [page, other], 'invest');
    const context = page.context();
    const later = { ...journey, page: await context.newPage() };
    await Promise.all([page.close(), other.close()]);
    await later.page.goto(journey.url);
    await expectAgreement(later, [later.page], 'welcome');
  },

  /** Each token is good for one log-in, and two tabs need one at the same moment. */
  async sessionEndsInBothTabs(journey) {
    const { page, logIn: logInHere } = journey;
    await logInHere();
    const other = await openTab(journey);
    await other.getByTestId('account-value').waitFor();
    await endSession(journey);
    await Promise.all([beAway(page), beAway(other)]);
    await expectAgreement(journey, [page, other], 'invest');
  },
};
