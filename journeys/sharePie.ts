import type { Page } from 'playwright-core';
import { type Journey, pressLogIn } from './browser';
import { press } from './newPie';

async function openSharing(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByText('Steady growth', { exact: true }).first().click();
  await press(page, 'pie-menu');
  await press(page, 'pie-menu-sharing');
}

/** Ada shows others what her pie is made of. Juno gets the link, sees nothing of Ada's money, and copies the pie; Ada sees that somebody has. */
export async function sharePie({ page, url, logIn, takePicture }: Journey): Promise<void> {
  await logIn();
  await openSharing(page);
  await press(page, 'accept-social-terms-button');
  await press(page, 'share-pie');
  await press(page, 'pie-description-empty');
  await page.getByRole('textbox', { name: 'Description' }).fill('For a small house with a large window.');
  await press(page, 'save-pie-description');
  await page.getByTestId('pie-description').getByText('For a small house with a large window.').waitFor();
  await takePicture('shared');
  const link = new URL(`https://${(await page.getByTestId('share-pie-link').innerText()).trim()}`);

  const context = await page
    .context()
    .browser()!
    .newContext({ viewport: { width: 390, height: 844 } });
  const friend = await context.newPage();
  friend.setDefaultTimeout(25_000);
  // Depends on the time of day.
  await friend.addLocatorHandler(friend.getByText('Some markets are closed'), async () => {
    await friend.waitForTimeout(500);
    await friend.getByRole('button', { name: 'Continue' }).click();
  });
  await friend.goto(url);
  await friend.getByLabel('E-mail').fill('juno@example.com');
  await friend.getByLabel('Password').fill('Practice-1');
  await pressLogIn(friend);
  await press(friend, 'deny-tracking-and-analytics');
  await friend.getByTestId('screen-googleAnalyticsConsent').waitFor({ state: 'detached' });
  await friend.goto(url + link.pathname);
  await friend.getByText('For a small house with a large window.').waitFor();
  const shown = await friend.getByTestId('shared-pie').innerText();
  if (shown.includes('£')) throw new Error(`The shared pie shows money: ${shown}`);
  await press(friend, 'copy-social-pie');
  await press(friend, 'accept-social-terms-button');
  await press(friend, 'copy-pie-next-button');
  await press(friend, 'submit-allocation');
  await press(friend, 'investing-plan-MANUAL');
  await friend.getByTestId('pie-name').fill('Like Ada');
  await press(friend, 'submit-identity');
  await press(friend, 'review-button');
  await press(friend, 'submit-button');
  await friend.getByTestId('pie-link-info').getByText('Follows a pie of ada').waitFor();
  await context.close();

  await page.reload();
  await openSharing(page);
  await page.getByTestId('pie-stats').getByText('1', { exact: true }).waitFor();
  await takePicture('copied');
}
