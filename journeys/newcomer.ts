import type { Journey } from './browser';

/** Somebody opens the app for the first time, is greeted, shows that they are a person, and mistypes their password once. */
export async function newcomer({ page, takePicture, network }: Journey): Promise<void> {
  await network.control('captcha', { siteKey: 'asking' });
  await page.reload();
  await page.getByText('Invest in the whole world').click();
  await page.getByText('Start small').waitFor();
  await page.waitForTimeout(1000);
  await takePicture('greeting-390');
  await page.setViewportSize({ width: 1000, height: 800 });
  await page.waitForTimeout(100);
  await takePicture('greeting-1000');

  await page.getByRole('button', { name: 'Log in' }).click();
  await page.getByLabel('E-mail').fill('ada@example.com');
  const logIn = async (password: string) => {
    await page.getByLabel('Password').fill(password);
    await page.getByLabel('Password').press('Enter');
    // The frame still moves: the pointer would miss what is in it.
    await page.frameLocator('iframe').last().getByText('I am a person').press('Enter');
  };
  await logIn('practice-1');
  await page.getByText('That e-mail and password don’t match.').waitFor();
  await page.waitForTimeout(1000);
  await takePicture('refused-1000');
  await logIn('Practice-1');
  await page.getByTestId('screen-home').waitFor();
}
