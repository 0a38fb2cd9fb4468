import type { Journey } from './browser';
import type { Hand } from './hand';

/** A new passcode is chosen above the lock. */
const enter = async ({ press }: Hand, passcode: string) => {
  for (const digit of passcode) await press(`numpad-button-${digit}`);
};

async function choosePasscode(hand: Hand, passcode: string): Promise<void> {
  const { press, see } = hand;
  await see('Choose a passcode');
  await enter(hand, passcode);
  await see('Repeat your passcode');
  await enter(hand, passcode);
  await press('Not now');
  await see('Your passcode is set');
  await press('Done');
}

async function lockApp(hand: Hand, passcode: string): Promise<void> {
  const { press } = hand;
  for (const row of ['tab-button-more', 'settings', 'privacy-and-security', 'passcode', 'Passcode lock']) await press(row);
  await choosePasscode(hand, passcode);
}

/** Somebody locks the app. The phone ends it: when it starts again, it asks for the passcode. */
export async function passcode(hand: Hand): Promise<void> {
  const { logIn, see, seeNoMore, startAnew } = hand;
  await logIn();
  await lockApp(hand, '2580');
  await startAnew();
  await see('Enter your passcode');
  await enter(hand, '2580');
  await seeNoMore('passcode-lock');
  await see('watchlist-price-CDNC_EQ');
}

/**
 * Somebody locks the app, mistypes their passcode once, comes back the next day and has forgotten it: their password gives them a new
 * one. They forget that too, and a selfie gives them the next.
 */
export async function lock(journey: Journey): Promise<void> {
  const { page, logIn, press, takePicture } = journey;
  const setVisibility = (visibility: 'hidden' | 'visible') =>
    page.evaluate((value) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value });
      document.dispatchEvent(new Event('visibilitychange'));
    }, visibility);
  const question = page.getByText('Enter your passcode');
  const total = page.getByTestId('watchlist-price-CDNC_EQ');

  await logIn();
  await lockApp(journey, '2580');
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
  await enter(journey, '2581');
  await page.getByText('That’s not it.').waitFor();
  await takePicture('wrong');
  // The wrong digits are shown for a moment.
  await page.waitForTimeout(500);
  await enter(journey, '2580');
  await page.getByTestId('passcode-lock').waitFor({ state: 'detached' });

  await page.reload();
  await question.waitFor();
  await press('Forgotten your passcode?');
  await press('Log in with my password');
  await logIn();
  await choosePasscode(journey, '1379');

  await page.reload();
  await question.waitFor();
  await press('Forgotten your passcode?');
  await press('Take a selfie');
  await page.getByRole('button', { name: 'It was done' }).click();
  await page.getByText('We’re checking that it’s you').waitFor();
  await takePicture('checking');
  await page.getByText('Choose a new passcode').waitFor();
  await enter(journey, '2468');
  await page.getByText('Repeat your passcode').waitFor();
  await enter(journey, '2468');
  await page.getByRole('button', { name: 'Not now' }).click();
  await page.getByRole('button', { name: 'Done' }).click();

  await page.reload();
  await question.waitFor();
  await enter(journey, '2468');
  await page.getByTestId('passcode-lock').waitFor({ state: 'detached' });
  await total.waitFor();
}
