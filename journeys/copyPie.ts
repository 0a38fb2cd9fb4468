import type { Journey } from './browser';
import { confirmPlan } from './piePlan';

/** A ready-made pie, looked at, copied in another variant, and filled from cash. The service's answer to the copy gets lost: there is still only one. */
export async function copyPie({ page, logIn, takePicture, network }: Journey): Promise<void> {
  const press = async (testId: string) => {
    await page.getByTestId(testId).first().waitFor();
    await page.waitForTimeout(500);
    await page.getByTestId(testId).first().click();
  };
  const requests: string[] = [];
  network.decide = ({ method, path }) => {
    if (method !== 'POST' || !path.endsWith('/rest/autoinvest/v2/institutional-pies')) return {};
    requests.push(path);
    return { fault: 'cut' };
  };

  await logIn('juno@example.com');
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await press('portfolio-create-pie-cta');
  await page.getByRole('button', { name: 'I understand' }).waitFor();
  await page.waitForTimeout(500);
  await page.getByRole('button', { name: 'I understand' }).click();
  await page.getByTestId('institutional-pie-whole-world').getByText('2 variants · costs 0.18%').waitFor();
  await press('institutional-pie-whole-world');

  const past = page.getByTestId('ready-made-pie-return');
  await past.getByText('+8.1%').waitFor();
  await takePicture('overview');
  await press('pie-variant-cautious');
  await past.getByText('+4.1%').waitFor();
  await press('select-pie-button');
  await page.getByText('What your copy will hold').first().waitFor();
  await page.getByText('55.00%').last().waitFor();
  await takePicture('holdings');
  await press('copy-pie-button');
  await page.getByText(/your capital is at risk/).waitFor();
  await takePicture('risk');
  await press('copy-pie-next-button');

  await press('investing-plan-AUTOINVEST');
  await page.getByTestId('pie-name').fill('Quiet world');
  await press('submit-identity');
  await confirmPlan(page);
  if (requests.length !== 1) throw new Error(`The copy was asked for ${requests.length} times`);
  await press('deposit-method-ACCOUNT_CASH');
  await page.getByRole('button', { name: 'Invest £100.00' }).waitFor();
  await page.waitForTimeout(500);
  await page.getByRole('button', { name: 'Invest £100.00' }).click();
  await page.getByTestId('pie-autoinvest-widget').getByText('£100.00').waitFor();
  await takePicture('pie');
}
