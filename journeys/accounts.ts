import { watchAccounts } from './accountOnDisplay';
import type { Journey } from './browser';

/** Somebody goes to their ISA, to practice money and back, while the service takes its time: every amount belongs to the account above it, in another tab too. */
export async function accounts({ page, url, logIn, takePicture, network }: Journey): Promise<void> {
  const { seen, faults } = await watchAccounts(page.context());
  await page.reload();
  await logIn();
  const header = page.getByTestId('account-header-logo-button');
  await network.control('delay', { path: '/rest/trading', ms: 1500 });
  await network.control('delay', { path: '/rest/v1/login', ms: 400 });

  await header.click();
  await page.getByTestId('own-account-item-ISA').click();
  await page.getByRole('button', { name: 'Stocks ISA' }).waitFor();
  // The figures of this one are still on their way when the next is asked for.
  const switchSubSystem = async () => {
    await header.click();
    await page.getByTestId('switch-sub-system').click();
    await page.getByTestId('flyout-switchSubSystemAccountSelector').getByTestId('own-account-item-EQUITY').click();
  };
  await switchSubSystem();
  await page.getByText('This is practice money').waitFor();
  await page.getByTestId('account-value').filter({ hasText: /\d/ }).waitFor();
  await takePicture('practice');
  await switchSubSystem();
  await page.getByText('This is practice money').waitFor({ state: 'detached' });
  await page.waitForTimeout(2500);

  const otherTab = await page.context().newPage();
  await otherTab.goto(url);
  await otherTab.getByTestId('account-header-logo-button').click();
  await otherTab.getByTestId('own-account-item-ISA').click();
  await page.getByRole('button', { name: 'Stocks ISA' }).waitFor();
  await page.getByTestId('account-value').filter({ hasText: /\d/ }).waitFor();
  await page.waitForTimeout(500);

  if (faults.length > 0) throw new Error(faults.join('\n'));
  if (seen.size !== 3) throw new Error(`Not every account was seen: ${[...seen].join(', ')}`);
}
