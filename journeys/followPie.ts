import type { Journey } from './browser';
import { beginNewPie } from './newPie';

/** Another customer's pie is copied and filled. Its maker changes it, and the copy follows once its owner has looked at what changed. */
export async function followPie(journey: Journey): Promise<void> {
  const { page, press, takePicture, network } = journey;
  await beginNewPie(journey);
  await page.getByRole('radio', { name: 'Community' }).click();
  await press('social-pie-90003');
  await press('accept-social-terms-button');
  await page.getByText('Two funds. Nothing to do, and that is the hard part.').waitFor();
  await takePicture('original');
  await press('shared-pie-cta');
  await page.getByText('When oakandbarley changes theirs', { exact: false }).waitFor();
  await press('copy-pie-next-button');
  await press('submit-allocation');
  await press('investing-plan-MANUAL');
  await page.getByTestId('pie-name').fill('My decade');
  await press('submit-identity');
  await press('review-button');
  await press('submit-button');
  const link = page.getByTestId('pie-link-info');
  await link.getByText('Follows a pie of oakandbarley').waitFor();
  // Its first orders are through.
  await page.getByTestId('pie-balance').waitFor();
  await takePicture('copy');

  await network.control('original', { id: '90003', slices: { WRLD_EQ: 0.7, GILT_EQ: 0.2, MEMSH_EQ: 0.1 } });
  await page.reload();
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByText('My decade', { exact: true }).first().click();
  await page.getByText('Your pie differs from its original').waitFor();
  await takePicture('update');
  await page.waitForTimeout(500);
  await page.getByText('Compare them').click();
  await page.getByTestId('slice-WRLD_EQ').getByText('80% so far').waitFor();
  await page.getByTestId('slice-MEMSH_EQ').getByText('New').waitFor();
  await takePicture('review');
  await press('submit-allocation');
  await press('skip-rebalance-button');
  await page.getByTestId('pie-holding-MEMSH_EQ').waitFor();
  await page.getByText('Your pie differs from its original').waitFor({ state: 'detached' });
  await takePicture('followed');
}
