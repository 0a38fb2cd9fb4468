import type { Journey } from './browser';

/**
 * Somebody locks the app, mistypes their passcode once, comes back the next day and has forgotten it: their password gives them a new
 * one. They forget that too, and a selfie gives them the next.
 */
export async function lock({ page, logIn, takePicture }: Journey): Promise<void> {
  const setVisibility = (visibility: 'hidden' | 'visible') =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value });
      document.dispatchEvent(new Event('visibilitychange'));
    }, visibility);
  const press = async (passcode: string) => {
    // A new one is chosen above the lock.
    for (const digit of passcode) await page.getByTestId(`numpad-button-${digit}`).last().click();
  };
  const choosePasscode = async (passcode: string) => {
    await page.getByText('Choose a passcode').waitFor();
    await press(passcode);
    await page.getByText('Repeat your passcode').waitFor();
    await press(passcode);
    await page.getByRole('button', { name: 'Not now' }).click();
    await page.getByText('Your passcode is set').waitFor();
    await page.getByRole('button', { name: 'Done' }).click();
  };
  const question = page.getByText('Enter your passcode');
  const total = page.getByTestId('watchlist-price-CDNC_EQ');

  await logIn();
  await page.getByTestId('tab-button-more').click();
  await page.getByTestId('settings').click();
  await page.getByTestId('privacy-and-security').click();
  await page.getByTestId('passcode').click();
  await page.getByRole('switch', { name: 'Passcode lock' }).click();
  await choosePasscode('2580');
  await page.getByTestId('tab-button-home').click();
  await total.waitFor();

  await setVisibility('hidden');
  await page.getByTestId('passcode-lock').waitFor();
  await takePicture('cover');
  await page.evaluate(() => {
    const now = Date.now.bind(Date);
    Date.now = () => now() + 5 * 60_000;
  });
  await setVisibility('visible');
  await question.waitFor();
  await press('2581');
  await page.getByText('That’s not it.').waitFor();
  await takePicture('wrong');
  // The wrong digits are shown for a moment.
  await page.waitForTimeout(500);
  await press('2580');
  await page.getByTestId('passcode-lock').waitFor({ state: 'detached' });

  await page.reload();
  await question.waitFor();
  await page.getByText('Forgotten your passcode?').click();
  await page.getByRole('button', { name: 'Log in with my password' }).click();
  await logIn();
  await choosePasscode('1379');

  await page.reload();
  await question.waitFor();
  await page.getByText('Forgotten your passcode?').click();
  await page.getByRole('button', { name: 'Take a selfie' }).click();
  await page.getByRole('button', { name: 'It was done' }).click();
  await page.getByText('We’re checking that it’s you').waitFor();
  await takePicture('checking');
  await page.getByText('Choose a new passcode').waitFor();
  await press('2468');
  await page.getByText('Repeat your passcode').waitFor();
  await press('2468');
  await page.getByRole('button', { name: 'Not now' }).click();
  await page.getByRole('button', { name: 'Done' }).click();

  await page.reload();
  await question.waitFor();
  await press('2468');
  await page.getByTestId('passcode-lock').waitFor({ state: 'detached' });
  await total.waitFor();
}
