import type { Journey } from './browser';
import { beginNewPie, payFirstDeposit, press } from './newPie';
import { confirmPlan } from './piePlan';

/** From the first instrument to a pie that fills itself each month. The service makes it, but its answer gets lost: there is still only one. */
export async function createPie({ page, logIn, takePicture, network }: Journey): Promise<void> {
  const requests: string[] = [];
  network.decide = ({ method, path }) => {
    if (method !== 'POST' || !path.endsWith('/rest/autoinvest/buckets')) return {};
    requests.push(path);
    return { fault: 'cut' };
  };

  await beginNewPie({ page, logIn });
  await page.getByRole('radio', { name: 'Your own' }).click();

  await press(page, 'next-button');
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
  await press(page, 'pie-instruments-picked');

  // Thirds don't add up by themselves.
  await page.getByTestId('slice-CDNC_EQ').getByText('33.34%').waitFor();
  await press(page, 'slice-BRKL_EQ');
  await page.getByTestId('target-BRKL_EQ').getByRole('textbox').fill('20');
  await page.getByText('13.33% left to give').waitFor();
  await takePicture('slices');
  await press(page, 'share-out');
  await page.getByText('All shared out').waitFor();
  await press(page, 'submit-allocation');
  await press(page, 'investing-plan-AUTOINVEST');
  await page.getByTestId('pie-name').fill('House by the sea');
  await press(page, 'submit-identity');
  await takePicture('plan');

  await confirmPlan(page);
  if (requests.length !== 1) throw new Error(`The pie was asked for ${requests.length} times`);
  await payFirstDeposit(page);
  await takePicture('pie');
}
