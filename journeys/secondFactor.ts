import { type Journey, pressLogIn } from './browser';

/** Gina mistypes her code, gives the right one, and trusts the device: from then on her password is enough. */
export async function secondFactor({ page, press, logIn, takePicture }: Journey): Promise<void> {
  const askForCode = async () => {
    await page.getByLabel('E-mail').fill('gina@example.com');
    await page.getByLabel('Password').fill('Practice-1');
    await pressLogIn(page);
    await page.getByText('Enter your code').waitFor();
  };
  const code = page.getByLabel('Six-digit code');

  // Who leaves isn't logged in, and may begin again.
  await askForCode();
  await page.getByTestId('screen-header-close-button').last().click();
  await page.getByText('Enter your code').waitFor({ state: 'detached' });

  await askForCode();
  await code.pressSequentially('482139');
  await page.getByText('That didn’t work.').waitFor();
  await takePicture('refused');
  await code.pressSequentially('482193');

  await page.getByRole('button', { name: 'Trust this device' }).click();
  await page.getByText('This device is trusted now').waitFor();
  await takePicture('trusted');
  await page.getByRole('button', { name: 'Done' }).click();
  await page.getByTestId('screen-home').waitFor();

  await page.getByTestId('tab-button-more').click();
  await page.getByTestId('settings').click();
  await page.getByTestId('log-out-button').click();
  await press('Yes');
  await logIn('gina@example.com');
}
