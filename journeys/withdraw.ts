import { type Journey, pressLogIn } from './browser';

/** Gina sends cash to a bank account that she has used before: her password and a code stand between the press and the money. */
export async function withdraw({ page, takePicture }: Journey): Promise<void> {
  const press = async (testId: string) => {
    await page.waitForTimeout(450);
    await page.getByTestId(testId).click();
  };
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
  await page.getByTestId('withdrawal-amount').fill('250.37');
  const before = await readCents();
  await press('withdrawal-method-bank-6819');
  await page.getByText(/^No fee\. £.* stays here\.$/).waitFor();
  await takePicture('amount');
  await press('withdraw-button');

  await page.getByText('Enter your password').click();
  await page.getByRole('textbox', { name: 'Password' }).fill('Practice-1');
  await page.getByRole('button', { name: 'Confirm' }).click();
  await code.pressSequentially('482193');
  await page.getByText('Withdrawal submitted').waitFor();
  await takePicture('submitted');
  await press('next-button');

  await press('withdraw');
  for (let attempt = 0; (await readCents()) !== before - 25037; attempt++) {
    if (attempt > 30) throw new Error(`Expected ${before - 25037} pence to be left, and found ${await readCents()}`);
    await page.waitForTimeout(100);
  }
}
