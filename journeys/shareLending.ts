import { type Journey, showEndOfList } from './browser';

const steps = [
  'how-it-works',
  'collateral',
  'fully-automatic',
  'no-trading-restrictions',
  'transparency',
  'no-commitments',
  'projection',
  'risks-overview',
  'voting-rights',
  'shorting',
  'dividend-taxation',
  'confirmation',
  'success',
];

/** Ada sees what her shares could earn, reads to the end what can go wrong, and agrees once, though the answer gets lost. */
export async function lendShares({ page, logIn, press, takePicture, network }: Journey): Promise<void> {
  let sent = 0;
  network.decide = ({ path, method }) => {
    const isConsent = method === 'PUT' && path.endsWith('/share-lending/account/status');
    if (isConsent) sent++;
    return isConsent ? { fault: 'cut' } : {};
  };
  await logIn();
  await page.getByText('Halcyon Biotech').first().waitFor();
  await showEndOfList(page);
  await page.getByText('Halcyon Biotech').first().click();
  await press('share-lending-estimated-income');
  await press('estimated-income-enable');
  await press('share-lending-intro-button');

  const pressesByStep: Record<string, number> = {};
  for (const [index, step] of steps.slice(0, -1).entries()) {
    const next = page.getByTestId(`share-lending-step-${steps[index + 1]}`);
    await page.getByTestId(`share-lending-step-${step}`).waitFor();
    for (let presses = 1; !(await next.isVisible()); presses++) {
      if (presses > 20) throw new Error(`Nothing leads on from ${step}`);
      await press('flow-next-button');
      pressesByStep[step] = presses;
      await next.waitFor({ timeout: 1500 }).catch(() => {});
    }
  }
  // The first press there only leads further down the text.
  if (pressesByStep['risks-overview'] === 1 || pressesByStep.confirmation === 1) throw new Error('Somebody agreed unread');
  if (sent !== 1) throw new Error(`The consent was sent ${sent} times`);
  await takePicture('agreed');
  await press('flow-next-button');
  await page.getByTestId('share-lending-lent-out-value').getByText('£').waitFor();
  await page.getByTestId('share-lending-HLCN_EQ').waitFor();
  await takePicture('dashboard');
}

/** Wilma has lent hers for months: she looks what a day has brought, and which of her shares earned it. */
export async function lendingPayments({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn('wilma@example.com');
  await page.getByText('Halcyon Biotech').first().waitFor();
  await showEndOfList(page);
  await page.getByText('Halcyon Biotech').first().click();
  await press('instrument-explore-further-earn-interest-item');
  await press('share-lending-details');
  await press('instrument-share-lending-payment');
  await page.getByTestId('share-lending-payment-interest').getByText('0.').first().waitFor();
  await takePicture('payment');
}
