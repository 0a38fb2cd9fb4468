import type { Journey } from './browser';
import { confirmPlan } from './newPie';

/** An empty pie gets a plan. Its first deposit is left once, then paid, and though the answer gets lost it is paid only once. */
export async function piePlan(journey: Journey): Promise<void> {
  const { page, logIn, press, takePicture, network } = journey;
  const payments: string[] = [];

  await logIn();
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByTestId('portfolio-list').waitFor();
  await page.getByText('Someday', { exact: true }).first().click();
  await press('pie-autoinvest-widget');
  await page.getByText('It may turn out less.').waitFor();
  await takePicture('plan');
  // A key is no tap on the slider's middle.
  const slider = page.getByTestId('monthly-deposit-input-core-slider');
  const step = await slider.getAttribute('aria-valuenow');
  await slider.press('Enter');
  await page.waitForTimeout(300);
  if ((await slider.getAttribute('aria-valuenow')) !== step) throw new Error('Enter moved the slider');
  await confirmPlan(journey);
  await takePicture('payment');

  await press('deposit-method-NEW_CARD');
  await page.getByTestId('card-checkout-4242').waitFor();
  await page.keyboard.press('Escape');
  await page.getByText(/first deposit isn’t paid yet/).waitFor();

  network.decide = ({ path }) => {
    if (!path.endsWith('/initial-deposit/adyen')) return {};
    payments.push(path);
    // What breaks off before any answer, browsers send again by themselves.
    return { fault: 'cut' };
  };
  await page.waitForTimeout(900);
  await page.getByTestId('deposit-method-VISA').first().click();
  await page.getByText('£100.00 is in your pie').waitFor();
  await page.getByTestId('pie-autoinvest-widget').getByText('£100.00').waitFor();
  await takePicture('paid');
  if (payments.length !== 1) throw new Error(`The first deposit went out ${payments.length} times`);
}
