/*
 * Walks the key settings by presses and waits, and a text that fails to appear in time ends the
 * journey with an error. The list has to start with two keys, since it must read 3 after the
 * creation and 2 after the deletion. In between, the secret is kept in a variable to search for it
 * later.
 */
import type { Journey } from './browser';

/** Ada makes a key for a program that trades, sees its secret once, and deletes the key again. */
export async function apiKey({ page, logIn, press }: Journey): Promise<void> {
  await logIn();
  await press('tab-button-more');
  await press('settings');
  await page.waitForTimeout(500);
  await page.getByText('API keys').click();
  await press('new-key');
  await page.getByTestId('key-name').fill('Savings robot');
  await press('permission-orders:execute');
  await press('agree-button');
  await page.getByTestId('permission-orders:execute').and(page.locator('[aria-checked=true]')).waitFor();
  await press('create-key');
  await page.getByLabel('Password', { exact: true }).fill('Practice-1');
  await press('Confirm');

  const details = page.getByTestId('public-api-token-details');
  const secret = await details.getByText(/^zs_/).textContent();
  await press('screen-header-back-button');
  await page.getByText('3 of 10 keys').waitFor();
  await page.waitForTimeout(500);
  await page.getByText('Savings robot').click();
  await details.getByText('*******').waitFor();
  // Runs in the page, so the secret goes in as an argument. Waiting for the asterisks first means
  // that the reopened details are what gets searched.
  const isKept = await page.evaluate(
    (text) => document.body.innerHTML.includes(text) || JSON.stringify(localStorage).includes(text),
    secret!,
  );
  if (isKept) throw new Error('The secret can still be read');

  await press('delete-key');
  await press('Delete');
  await page.getByText('2 of 10 keys').waitFor();
}
