import type { Journey } from './browser';

/** One of Nora's monthly deposits failed, as its card has expired: she has another one pay, and what was missed is collected. */
export async function recurringDeposit({ page, logIn, press, takePicture }: Journey): Promise<void> {
  // On the first of a month another one, into a pie, has just failed as well.
  const payments = page.getByTestId('recurring-payment-item').filter({ hasText: '£250 • Monthly, 1st' });
  const payment = payments.first();
  const failed = payment.getByText('£250.00 wasn’t collected: the card has expired. Choose another way to pay.');

  await logIn('nora@example.com');
  await press('tab-button-more');
  await press('manage-funds');
  await press('recurring-payments');
  await failed.waitFor();
  await takePicture('failed');
  await page.waitForTimeout(900);
  await payment.click();
  await page.getByText('This payment method has expired. Choose another.').waitFor();
  await press('deposit-method');
  await press('Visa •••• 4242');
  await page.getByText('From now on: £250.00, Monthly, 1st').waitFor();
  await takePicture('changed');
  await press('recurring-payment-save');
  await press('card-checkout-4242');
  await page.getByText('Saved. £250.00 is paid in today.').waitFor();
  await payments.filter({ hasText: 'Visa •••• 4242' }).waitFor();
  await takePicture('collected');
}
