import type { Page } from 'playwright-core';
import type { Journey } from './browser';

async function press(page: Page, testId: string): Promise<void> {
  await page.getByTestId(testId).last().waitFor();
  await page.waitForTimeout(500);
  await page.getByTestId(testId).last().click();
}

/** Ada orders a card to her home, activates it when it has come, and chooses its PIN at the issuer's. */
export async function orderCard({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn();
  await press(page, 'tab-button-cards');
  await takePicture('what-it-is-good-for');
  await press(page, 'get-card');
  await press(page, 'new-physical-card');
  await page.getByTestId('home-address').getByText('12 Harbour Lane').waitFor();
  await press(page, 'address-next');
  await press(page, 'name-next');
  await page.getByText(/^Paid from your card’s cash/).waitFor();
  await takePicture('order');
  await press(page, 'order-card');
  await press(page, 'card-terms-confirm-button');
  await page.getByText('Your card is on its way').waitFor();
  await press(page, 'new-card-done');

  await press(page, 'activate-card');
  await press(page, 'card-has-arrived');
  await page.getByText('Yes, that’s me').click();
  // Nobody but the issuer sees into its form.
  const form = page.locator('iframe[title="PIN"]');
  await page.getByTestId('pin-form-ready').waitFor();
  await page.waitForTimeout(500);
  const box = (await form.boundingBox())!;
  await page.mouse.click(box.x + 100, box.y + 68);
  await page.keyboard.type('4816');
  await page.keyboard.press('Tab');
  await page.keyboard.type('4816');
  await page.keyboard.press('Enter');
  await page.getByText('Your PIN is set').waitFor();
  await press(page, 'pin-done');
  await page.getByTestId('freeze-card').waitFor();
}

/** Elio pays online: he confirms it, and finds it among his payments. */
export async function payOnline({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn('elio@example.com');
  await page.getByTestId('3ds-challenge-screen').waitFor();
  await takePicture('asked');
  await press(page, '3ds-confirm');
  await page.getByText('Yes, that’s me').click();
  await page.getByText('£189.00 confirmed').waitFor();
  await page.getByTestId('3ds-result-CONFIRM').getByText('£61.00').waitFor();
  await takePicture('confirmed');
  await press(page, '3ds-result-done');
  await press(page, 'tab-button-cards');
  await page.getByText('Halden Audio').first().waitFor();
}

/** Bea has lost her card: she freezes it with one press, and the same press takes it back. */
export async function freezeCard({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn('bea@example.com');
  await press(page, 'tab-button-cards');
  await press(page, 'freeze-card');
  await page.getByText('Card frozen. Refunds still arrive.').waitFor();
  await takePicture('frozen');
  await press(page, 'unfreeze-card');
  await page.getByText('Your card works again.').waitFor();
  await page.getByTestId('freeze-card').waitFor();
}
