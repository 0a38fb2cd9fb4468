import type { Page } from 'playwright-core';
import { createRandom } from '~/local-service/random';
import { readAccount, watchAccounts } from './accountOnDisplay';
import type { Journey } from './browser';
import type { Fate, Network } from './network';
import { beAway, endSession, logIn, logOut, openTab, sleep, switchSubSystem, switchTo, waitForAgreement } from './tabs';

/** How bad a network it is depends on the seed too. */
function createFates(random: () => number): Network['decide'] {
  const faults: Fate['fault'][] = ['unheard', 'unanswered', 'cut', 'refused'];
  const badness = 0.05 + 0.3 * random();
  return ({ path }) => {
    const share = /login|session|logout/.test(path) ? badness : badness / 8;
    const wait = () => (random() < share ? 8000 * random() ** 2 : 0);
    return { there: wait(), back: wait(), fault: random() < share ? faults[Math.floor(4 * random())] : undefined };
  };
}

/**
 * Somebody does in two tabs at once whatever comes to their mind, while answers are late, lost, cut off or refused. Nowhere and never
 * stands another account's amount, nobody is taken to have left, and in the end header, amounts, cookies and storage agree.
 */
export async function playAtRandom(seed: number, journey: Journey): Promise<void> {
  const { page, network } = journey;
  const { faults } = await watchAccounts(page.context());
  await page.reload();
  const tabs = [page, await openTab(journey)];
  await journey.logIn();
  network.decide = createFates(createRandom(seed));
  for (const tab of tabs) tab.setDefaultTimeout(4000);

  const actions: [name: string, act: (tab: Page) => Promise<unknown>][] = [
    ['to the ISA', (tab) => switchTo(tab, 'ISA')],
    ['to Invest', (tab) => switchTo(tab, 'EQUITY')],
    ['to or from practice', switchSubSystem],
    ['reloads', (tab) => tab.reload({ waitUntil: 'commit' })],
    ['is away', beAway],
    ['logs out', logOut],
    ['session ends', () => endSession(journey)],
    ['sockets break', async () => network.breakSockets()],
  ];
  const log: string[] = [];
  /** One of the tabs is in use all the time. */
  const lookForTimeout = async (tab: Page) => {
    const text = tab.getByText('You were logged out').first();
    if (await text.isVisible().catch(() => false)) faults.push('Logged out as if nobody were there');
  };
  const play = async (tab: Page, index: number) => {
    const random = createRandom(2 * seed + index);
    for (let step = 0; step < 6; step++) {
      const isOut = (await readAccount(tab).catch(() => undefined)) === 'welcome';
      await lookForTimeout(tab);
      const email = random() < 0.7 ? 'ada@example.com' : 'cleo@example.com';
      const [name, act] = isOut ? [email, () => logIn(tab, email)] : actions[Math.floor(actions.length * random())]!;
      const alert = tab.getByRole('button', { name: 'OK' });
      if (await alert.isVisible().catch(() => false)) await alert.click().catch(() => {});
      const outcome = await act(tab).then(
        () => '',
        () => ' in vain',
      );
      log.push(`${'AB'[index]} ${name}${outcome}`);
      await sleep(3000 * random() ** 2);
    }
  };
  try {
    await Promise.all(tabs.map(play));
    network.decide = () => ({});
    const account = await waitForAgreement(journey, tabs);
    await Promise.all(tabs.map(lookForTimeout));
    if (faults.length > 0) throw new Error(faults.join('\n'));
    if (account === 'welcome' && !log.some((entry) => /logs out|session ends/.test(entry))) throw new Error('Nobody wanted to leave');
  } catch (error) {
    throw new Error(`Seed ${seed}, after ${log.join(', ')}`, { cause: error });
  }
}
