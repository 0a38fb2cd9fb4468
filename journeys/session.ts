import type { Journey } from './browser';

/** Somebody logs in, sees prices move, comes back later and is still logged in, until they log out and somebody else logs in, who has but a practice account. */
export async function session({ page, press, logIn, takePicture }: Journey): Promise<void> {
  await logIn();
  const price = page.getByTestId('watchlist-price-CDNC_EQ');
  const first = await price.innerText();
  await page.waitForFunction(
    ([id, text]) => document.querySelector(`[data-testid="${id}"]`)?.textContent !== text,
    ['watchlist-price-CDNC_EQ', first],
  );
  await takePicture('home');
  await page.reload();
  await price.waitFor();

  await page.getByTestId('tab-button-more').click();
  await page.getByTestId('settings').click();
  await page.getByTestId('log-out-button').click();
  await takePicture('log-out');
  await press('Yes');
  await page.getByLabel('E-mail').waitFor();
  await page.reload();
  await page.getByLabel('E-mail').waitFor();

  await logIn('finn@example.com');
  await page.getByTestId('account-header-logo-button').getByText('PRACTICE').waitFor();
}
