import type { Journey } from './browser';
import { createPdf } from './createPdf';

/**
 * Vera shows who she is with her passport and a selfie, is asked for a better picture, and passes. Then her browser closes; when she
 * comes back, she goes on with a letter that shows where she lives, and may trade as soon as it has been read.
 */
export async function proveIdentity({ page, logIn, press, takePicture }: Journey): Promise<void> {
  const check = async () => {
    await press('Next');
    await press('It was done');
  };
  await logIn('vera@example.com');
  await press('Start');
  await page.getByText('Show us that it’s you').waitFor();
  await check();
  await page.getByText(/couldn’t read your last photo/).waitFor();
  await takePicture('again');
  await check();
  await page.getByText('Show us where you live').waitFor();

  await page.reload();
  await page.getByTestId('screen-home').waitFor();
  await press('Start');
  await page.getByText('Show us where you live').waitFor();
  await press('Next');
  await page.getByTestId('utility_bill').click();
  const choosing = page.waitForEvent('filechooser');
  await press('Upload');
  await (await choosing).setFiles(createPdf('letter.pdf'));
  await press('Next');
  await page.getByText('Checking your documents', { exact: true }).waitFor();
  await takePicture('checking');
  // It ends by itself, and only the deposit is left.
  await page.getByText('Verify your identity').first().waitFor({ state: 'detached' });
  await page.getByText('Make your first deposit').first().waitFor();
  await takePicture('verified');
}
