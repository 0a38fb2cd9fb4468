import type { Journey } from './browser';

/** Somebody buys coins for an amount, and sells all that they have; then an order waits for its price, and is cancelled. */
export async function crypto({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn('cleo@example.com');
  await page.getByText('Novacoin').first().click();

  const ticket = page.getByTestId('screen-cryptoTrade');
  const open = async (direction: 'buy' | 'sell') => {
    await page.getByTestId(`trade-button-${direction}`).click();
    await ticket.waitFor();
  };
  /** Nobody presses sooner than this after a change of the page. */
  const press = async (testId: string) => {
    await page.waitForTimeout(450);
    await page.getByTestId(testId).filter({ visible: true }).click();
  };
  const send = async (outcome: string) => {
    await press('send-order-button');
    await page.getByText(outcome, { exact: true }).waitFor();
    await takePicture(outcome.toLowerCase().replaceAll(' ', '-'));
    await press('order-placed-ok-button');
    await ticket.waitFor({ state: 'detached' });
  };

  await open('buy');
  await ticket.getByText('£50', { exact: true }).click();
  await ticket.getByText(/^~0\.0\d+ NOVA$/).waitFor();
  await takePicture('ticket');
  await press('review-order-button');
  await page.getByText('You pay').waitFor();
  await page.getByText('£50.00', { exact: true }).waitFor();
  await takePicture('receipt');
  await send('Bought');

  await open('sell');
  await ticket.getByText('All', { exact: true }).click();
  await press('review-order-button');
  await page.getByText('You get').waitFor();
  await send('Sold');
  await page.getByTestId('trade-button-sell').waitFor({ state: 'detached' });

  await open('buy');
  await ticket.getByText('£250', { exact: true }).click();
  await press('order-type-market');
  await page.getByText('Limit order').click();
  await page.getByTestId('target-price-amount').fill('1000');
  await takePicture('target-price');
  await press('save-target-price');
  await ticket.getByText('£1,000.00').waitFor();
  await press('review-order-button');
  await page.getByTestId('order-quantity').getByText('0.25', { exact: true }).waitFor();
  await page.getByTestId('limit-price').getByText('£1,000.00').waitFor();
  await send('Order placed');
  await page.getByText('Buy 0.25 NOVA').click();
  await press('confirm-order-button');
  await page.getByText('1 order waits').waitFor();
}
