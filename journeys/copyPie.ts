import type { Journey } from './browser';
import { beginNewPie, payFirstDeposit, press } from './newPie';
import { confirmPlan } from './piePlan';

/** A ready-made pie, looked at, copied in another variant, and filled from cash. The service's answer to the copy gets lost: there is still only one. */
export async function copyPie({ page, logIn, takePicture, network }: Journey): Promise<void> {
  const requests: string[] = [];
  network.decide = ({ method, path }) => {
    if (method !== 'POST' || !path.endsWith('/rest/autoinvest/v2/institutional-pies')) return {};
    requests.push(path);
    return { fault: 'cut' };
  };

  await beginNewPie({ page, logIn });
  await page.getByTestId('institutional-pie-whole-world').getByText('2 variants · costs 0.18% a year').waitFor();
  await press(page, 'institutional-pie-whole-world');

  const past = page.getByTestId('ready-made-pie-return');
  await past.getByText('+8.1%').waitFor();
  await takePicture('overview');
  await press(page, 'pie-variant-cautious');
  await past.getByText('+4.1%').waitFor();
  await press(page, 'select-pie-button');
  await page.getByText('What your copy will hold').first().waitFor();
  await page.getByText('55.00%').last().waitFor();
  await takePicture('holdings');
  await press(page, 'copy-pie-button');
  await page.getByText(/your capital is at risk/).waitFor();
  await takePicture('risk');
  await press(page, 'copy-pie-next-button');

  await press(page, 'investing-plan-AUTOINVEST');
  await page.getByTestId('pie-name').fill('Quiet world');
  await press(page, 'submit-identity');
  await confirmPlan(page);
  if (requests.length !== 1) throw new Error(`The copy was asked for ${requests.length} times`);
  await payFirstDeposit(page);
  await takePicture('pie');
}
