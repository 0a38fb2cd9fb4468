import type { Journey } from './browser';
import { createPdf } from './createPdf';

/** Ada can’t withdraw much to one of her accounts: her bank doesn’t know it, so she sends a statement, and the limit is gone. */
export async function proveBankAccount({ page, logIn, press, takePicture }: Journey): Promise<void> {
  const row = page.getByTestId('withdrawal-method-bank-9034');
  await logIn();
  await press('tab-button-more');
  await press('manage-funds');
  await press('withdraw');
  await row.waitFor();
  await page.getByRole('button', { name: 'Details' }).nth(2).click();
  await press('verify-payment-method-button');

  await press('bank-account-verification-automatic');
  await press('bank-tidewater');
  const opening = page.context().waitForEvent('page');
  await press('external-redirect');
  const bank = await opening;
  // The tab goes away beneath the click.
  await bank
    .locator('#approve')
    .click({ noWaitAfter: true })
    .catch(() => {});
  await page.getByText('Your bank couldn’t confirm the account').first().waitFor();
  await takePicture('refused');

  await press('bank-account-verification-manual');
  await press('bank_statement');
  await press('add-document-button');
  const choosing = page.waitForEvent('filechooser');
  await press('upload-button');
  await (await choosing).setFiles(createPdf('statement.pdf'));
  await press('confirm-document');
  await page.getByText('We’re checking your document').waitFor();
  await takePicture('checking');
  await page.getByRole('button', { name: 'OK' }).click();

  // By the time that she comes back, somebody has looked at it.
  await page.waitForTimeout(2000);
  await page.reload();
  await press('tab-button-more');
  await press('manage-funds');
  await press('withdraw');
  await row.waitFor();
  await row.getByTestId('verification-status').waitFor({ state: 'detached' });
  await takePicture('verified');
}
