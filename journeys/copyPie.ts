import type { Journey } from './browser';
import { beginNewPie, confirmPlan, payFirstDeposit } from './newPie';

/** A ready-made pie, looked at, copied in another variant, and filled from cash. The service's answer to the copy gets lost: there is still only one. */
export async function copyPie(journey: Journey): Promise<void> {
  const { page, press, takePicture, network } = journey;
  const requests: string[] = [];
  network.decide = ({ method, path }) => {
    if (method !== 'POST' || !path.endsWith('/rest/autoinvest/v2/institutional-pies')) return {};
    requests.push(path);
    return { fault: 'cut' };
  };

  await beginNewPie(journey);
  await page.getByTestId('institutional-pie-whole-world').getByText('2 variants · costs 0.18% a year').waitFor();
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
  await confirmPlan(journey);
  if (requests.length !== 1) throw new Error(`The copy was asked for ${requests.length} times`);
  await payFirstDeposit(journey);
  await takePicture('pie');
}
