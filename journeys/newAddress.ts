import type { Journey } from './browser';
import { createPdf } from './createPdf';

/** Ada has moved to Bremen: she gives her new address and tax number, and sends the letter that the service asks for. */
export async function newAddress({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn();
  await press('tab-button-more');
  await press('settings');
  await press('my-account');
  await press('address');

  await press('input-address-country');
  await page.getByRole('radio', { name: 'Germany' }).click();
  await page.getByText('Where you pay tax').waitFor();
  await page.getByTestId('input-address-street').fill('Am Speicher 12');
  await page.getByTestId('input-address-city').fill('Bremen');
  await page.getByTestId('input-address-zipCode').fill('28195');
  await takePicture('form');
  await press('Update');
  await page.getByTestId('input-tax-id').fill('12345678901');
  await press('Next');

  await page.getByText('Checking your address').waitFor();
  await takePicture('checking');
  await page.getByText('Show us a letter with your new address').waitFor();
  await press('Next');
  await press('utility_bill');
  const choosing = page.waitForEvent('filechooser');
  await press('Upload');
  await (await choosing).setFiles(createPdf('letter.pdf'));
  await press('Next');
  await page.getByText('We’ll write to you as soon as we’ve looked at it.').waitFor();
  await press('OK');

  // The service has it, and nobody says yet that it is right.
  await page.getByText('Am Speicher 12, Bremen, 28195, Germany').waitFor();
  await page.getByText('Being checked').waitFor();
  await takePicture('details');
}
