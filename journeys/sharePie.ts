import { type Journey, createHand, makeKnown, pressLogIn } from './browser';

async function openSharing({ page, press }: Journey): Promise<void> {
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByText('Steady growth', { exact: true }).first().click();
  await press('pie-menu');
  await press('pie-menu-sharing');
}

/** Ada shows others what her pie is made of. Juno gets the link, sees nothing of Ada's money, and copies the pie; Ada sees that somebody has. */
export async function sharePie(journey: Journey): Promise<void> {
  const { page, url, logIn, press, takePicture } = journey;
  await logIn();
  await openSharing(journey);
  await press('accept-social-terms-button');
  await press('share-pie');
  await press('pie-description-empty');
  await page.getByRole('textbox', { name: 'Description' }).fill('For a small house with a large window.');
  await press('save-pie-description');
  await page.getByTestId('pie-description').getByText('For a small house with a large window.').waitFor();
  await takePicture('shared');
  const link = new URL(`https://${(await page.getByTestId('share-pie-link').innerText()).trim()}`);

  const context = await page
    .context()
    .browser()!
    .newContext({ viewport: { width: 390, height: 844 } });
  const friend = await context.newPage();
  friend.setDefaultTimeout(25_000);
  const { press: pressThere } = createHand(friend);
  // Depends on the time of day.
  await friend.addLocatorHandler(friend.getByText('Some markets are closed'), async () => {
    await friend.waitForTimeout(500);
    await friend.getByRole('button', { name: 'Continue' }).click();
  });
  await makeKnown(friend, url);
  await friend.goto(url);
  await friend.getByLabel('E-mail').fill('juno@example.com');
  await friend.getByLabel('Password').fill('Practice-1');
  await pressLogIn(friend);
  await friend.getByTestId('screen-home').waitFor();
  await friend.goto(url + link.pathname);
  await friend.getByText('For a small house with a large window.').waitFor();
  const shown = await friend.getByTestId('shared-pie').innerText();
  if (shown.includes('£')) throw new Error(`The shared pie shows money: ${shown}`);
  await pressThere('copy-social-pie');
  await pressThere('accept-social-terms-button');
  await pressThere('copy-pie-next-button');
  await pressThere('submit-allocation');
  await pressThere('investing-plan-MANUAL');
  await friend.getByTestId('pie-name').fill('Like Ada');
  await pressThere('submit-identity');
  await pressThere('review-button');
  await pressThere('submit-button');
  await friend.getByTestId('pie-link-info').getByText('Follows a pie of ada').waitFor();
  await context.close();

  await page.reload();
  await openSharing(journey);
  await page.getByTestId('pie-stats').getByText('1', { exact: true }).waitFor();
  await takePicture('copied');
}
