import { type Journey, pressLogIn } from './browser';

/**
 * Gina sends cash to a bank account that she has used before: her password and a code stand between the press and the money. Home shows
 * that it is still checked, and she takes it back.
 */
export async function withdraw({ page, press, goBack, takePicture }: Journey): Promise<void> {
  const code = page.getByLabel('Six-digit code');
  const readCents = async () => Math.round(Number((await page.getByTestId('withdrawal-total').innerText()).replace(/[^\d.]/g, '')) * 100);

  await page.getByLabel('E-mail').fill('gina@example.com');
  await page.getByLabel('Password').fill('Practice-1');
  await pressLogIn(page);
  await code.pressSequentially('482193');
  await page.getByRole('button', { name: 'Trust this device' }).click();
  await page.getByRole('button', { name: 'Done' }).click();

  await press('tab-button-more');
  await press('manage-funds');
  await press('withdraw');
  await page.getByTestId('withdrawal-amount').fill('1000.37');
  const before = await readCents();
  await press('withdrawal-method-bank-6819');
  await page.getByText(/^No fee\. £.* is left to withdraw\.$/).waitFor();
  await takePicture('amount');
  await press('withdraw-button');

  await page.getByText('Enter your password').click();
  await page.getByRole('textbox', { name: 'Password' }).fill('Practice-1');
  await page.getByRole('button', { name: 'Confirm' }).click();
  await code.pressSequentially('482193');
  await page.getByText('Withdrawal submitted').waitFor();
  await takePicture('submitted');
  await press('next-button');

  await goBack();
  await page.getByTestId('tab-button-home').click();
  await page.getByText('Withdrawal of £1,000.37').waitFor();
  await takePicture('on-home');
  await press('withdrawals-widget');
  await page.waitForTimeout(900);
  await page.getByTestId('withdrawal-requests-list').getByText('£1,000.37').click();
  await press('Cancel withdrawal');
  await page.getByText('Cancelled').waitFor();
  await page.keyboard.press('Escape');
  await page.getByTestId('withdrawals-widget').waitFor({ state: 'detached' });

  await press('tab-button-more');
  await press('manage-funds');
  await press('withdraw');
  for (let attempt = 0; (await readCents()) !== before; attempt++) {
    if (attempt > 30) throw new Error(`Expected ${before} pence to be back, and found ${await readCents()}`);
    await page.waitForTimeout(100);
  }
}
