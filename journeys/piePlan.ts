import type { Page } from 'playwright-core';
import type { Journey } from './browser';

/** From the page on which a plan is set to the one on which its first deposit is paid. */
export async function confirmPlan(page: Page): Promise<void> {
  for (const button of ['plan-next', 'submit-button']) {
    await page.getByTestId(button).waitFor();
    await page.waitForTimeout(500);
    await page.getByTestId(button).click();
  }
  await page.getByTestId('pie-initial-deposit-amount').waitFor();
}

/** An empty pie gets a plan. Its first deposit is left once, then paid, and though the answer gets lost it is paid only once. */
export async function piePlan({ page, logIn, takePicture, network }: Journey): Promise<void> {
  const press = async (testId: string | RegExp) => {
    await page.waitForTimeout(500);
    await page.getByTestId(testId).first().click();
  };
  const payments: string[] = [];

  await logIn();
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByTestId('portfolio-list').waitFor();
  await page.getByText('Someday', { exact: true }).first().click();
  await press('pie-autoinvest-widget');
  await page.getByText('It may turn out less.').waitFor();
  await takePicture('plan');
  await confirmPlan(page);
  await takePicture('payment');

  await press('deposit-method-NEW_CARD');
  await page.getByTestId('card-checkout-4242').waitFor();
  await page.keyboard.press('Escape');
  await page.getByText(/You haven’t paid anything yet/).waitFor();

  network.decide = ({ path }) => {
    if (!path.endsWith('/initial-deposit/adyen')) return {};
    payments.push(path);
    // What breaks off before any answer, browsers send again by themselves.
    return { fault: 'cut' };
  };
  await press('deposit-method-VISA');
  await page.getByText('£100.00 is in your pie').waitFor();
  await page.getByTestId('pie-autoinvest-widget').getByText('£100.00').waitFor();
  await takePicture('paid');
  if (payments.length !== 1) throw new Error(`The first deposit went out ${payments.length} times`);
}
