import type { Journey } from './browser';
import { createPdf } from './createPdf';

/** Silas has to explain where his wealth comes from: he corrects what is on record, and replaces a payslip that was too old. */
export async function sourceOfWealth({ page, logIn, press, takePicture }: Journey): Promise<void> {
  const choose = async (question: number, answer: string) => {
    const step = page.getByTestId(`identity-verification-step-source-of-wealth-financial-details-question-${question}`);
    await step.getByRole('radio', { name: answer }).click();
    await press('Next');
  };
  await logIn('silas@example.com');
  await page.getByText('Is this still right?').waitFor();
  await press('Update your information');
  await choose(1, 'My salary');
  await choose(2, '£25,000 - £50,000');
  await choose(3, '£10,000 - £25,000');
  await choose(4, 'United Kingdom');
  await page.getByTestId('COMPANY').fill('Alder & Finch Foods');
  await page.getByTestId('NET_SALARY').fill('31000');
  await press('Next');

  await page.getByText(/older than 3 months/).waitFor();
  await takePicture('documents');
  await page.getByTestId('payslip').click();
  const choosing = page.waitForEvent('filechooser');
  await press('Upload');
  await (await choosing).setFiles(createPdf('payslip.pdf'));
  await press('confirm-document');
  await page.getByText(/older than 3 months/).waitFor({ state: 'detached' });
  await press('Submit');
  await page.getByText('Thank you, we have your answers').waitFor();
  await takePicture('sent');
  await press('Done');
  await page.getByText('Thank you, we have your answers').waitFor({ state: 'detached' });
}
