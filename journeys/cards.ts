import type { Journey } from './browser';
import type { Hand } from './hand';

/** Ada orders a card to her home. */
export async function orderCard({ logIn, press, see, takePicture }: Hand): Promise<void> {
  await logIn();
  await press('tab-button-cards');
  await takePicture('what-it-is-good-for');
  await press('get-card');
  await press('new-physical-card');
  await see(/^12 Harbour Lane/);
  await press('address-next');
  await press('name-next');
  await see(/^Paid from your /);
  await takePicture('order');
  await press('order-card');
  await press('card-terms-confirm-button');
  await see('Your card is on its way');
  await press('new-card-done');
  await see('activate-card');
}

/** Cai's card has come: he activates it, and chooses its PIN at the issuer's. */
export async function activateCard({ page, logIn, press, confirmIdentity }: Journey): Promise<void> {
  await logIn('cai@example.com');
  await press('tab-button-cards');
  await press('activate-card');
  await press('card-has-arrived');
  await confirmIdentity();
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
  await press('pin-done');
  await page.getByTestId('freeze-card').waitFor();
}

/** Elio pays online: he confirms it, and finds it among his payments. */
export async function payOnline({ page, logIn, press, confirmIdentity, takePicture }: Journey): Promise<void> {
  await logIn('elio@example.com');
  await page.getByTestId('3ds-challenge-screen').waitFor();
  await takePicture('asked');
  await press('3ds-confirm');
  await confirmIdentity();
  await page.getByText('£189.00 confirmed').waitFor();
  await page.getByTestId('3ds-result-CONFIRM').getByText('£61.00').waitFor();
  await takePicture('confirmed');
  await press('3ds-result-done');
  await press('tab-button-cards');
  await page.getByText('Halden Audio').first().waitFor();
}

/** Bea has lost her card: she freezes it with one press, and the same press takes it back. */
export async function freezeCard({ logIn, press, see, takePicture }: Hand): Promise<void> {
  await logIn('bea@example.com');
  await press('tab-button-cards');
  await press('freeze-card');
  await see('Card frozen. Refunds still arrive.');
  await takePicture('frozen');
  await press('unfreeze-card');
  await see('Your card works again.');
  await see('freeze-card');
}

/** Bea pays online, and reads her card's number once she has shown that it's her. */
export async function readCardNumber({ logIn, press, see, confirmIdentity }: Hand): Promise<void> {
  await logIn('bea@example.com');
  await press('tab-button-cards');
  await press('card-details');
  await press('show-card-secrets');
  await confirmIdentity();
  await see('card-secrets');
}
