import type { Journey } from './browser';
import { confirmPlan } from './piePlan';

/** From the first instrument to a pie that fills itself each month. The service makes it, but its answer gets lost: there is still only one. */
export async function createPie({ page, logIn, takePicture, network }: Journey): Promise<void> {
  const press = async (testId: string) => {
    await page.getByTestId(testId).first().waitFor();
    await page.waitForTimeout(500);
    await page.getByTestId(testId).first().click();
  };
  const requests: string[] = [];
  network.decide = ({ method, path }) => {
    if (method !== 'POST' || !path.endsWith('/rest/autoinvest/buckets')) return {};
    requests.push(path);
    return { fault: 'cut' };
  };

  await logIn('juno@example.com');
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await press('portfolio-create-pie-cta');
  await page.getByRole('button', { name: 'I understand' }).waitFor();
  await page.waitForTimeout(500);
  await page.getByRole('button', { name: 'I understand' }).click();
  await page.getByRole('radio', { name: 'Your own' }).click();

  await press('next-button');
  for (const [query, ticker] of [
    ['cadence rob', 'CDNC_EQ'],
    ['alder', 'ALDR_EQ'],
    ['brackley', 'BRKL_EQ'],
  ] as const) {
    await page.getByTestId('search-field').fill(query);
    const row = page.getByTestId(`instrument-search-result-${ticker}`);
    await row.getByRole('button', { name: 'Add to the pie' }).click();
    await row.getByRole('button', { name: 'Take out of the pie' }).waitFor();
  }
  await press('pie-instruments-picked');

  // Thirds don't add up by themselves.
  await page.getByTestId('slice-CDNC_EQ').getByText('33.34%').waitFor();
  await press('slice-BRKL_EQ');
  await page.getByTestId('target-BRKL_EQ').getByRole('textbox').fill('20');
  await page.getByText('13.33% left to give').waitFor();
  await takePicture('slices');
  await press('share-out');
  await page.getByText('All shared out').waitFor();
  await press('submit-allocation');
  await press('investing-plan-AUTOINVEST');
  await page.getByTestId('pie-name').fill('House by the sea');
  await press('submit-identity');
  await takePicture('plan');

  await confirmPlan(page);
  if (requests.length !== 1) throw new Error(`The pie was asked for ${requests.length} times`);
  await press('deposit-method-ACCOUNT_CASH');
  await page.getByRole('button', { name: 'Invest £100.00' }).waitFor();
  await page.waitForTimeout(500);
  await page.getByRole('button', { name: 'Invest £100.00' }).click();
  await page.getByTestId('pie-autoinvest-widget').getByText('£100.00').waitFor();
  await takePicture('pie');
}
