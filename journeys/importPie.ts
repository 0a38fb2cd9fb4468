import type { Journey } from './browser';

/** Shares that somebody has held for long become part of a pie: nothing is sold, and the targets still add up. */
export async function importPie({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn();
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByTestId('portfolio-list').waitFor();
  await page.getByText('Someday', { exact: true }).first().click();
  await press('pie-menu');
  await page.getByText('Move shares in').click();

  await press('select-all-checkbox');
  await press('move-instruments-next');
  await page.getByTestId('quantity-ALDR_EQ').fill('12');
  await takePicture('shares');
  await press('move-shares-next');
  await page.getByText('All shared out').waitFor();
  await press('submit-allocation');
  await page.getByText('Your shares are in the pie now').waitFor();
  await page.getByTestId('pie-holding-ALDR_EQ').waitFor();
  await takePicture('pie');
}
