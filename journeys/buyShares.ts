import type { Journey } from './browser';

/** Somebody buys a part of a share with three presses, reads what it cost and sells it again; then an order waits for its price, and is cancelled. */
export async function buyShares({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn();
  await page.getByText('Alder & Finch Foods').first().click();

  const ticket = page.getByTestId('screen-equityTrade');
  const open = async (direction: 'buy' | 'sell') => {
    await page.getByTestId(`trade-button-${direction}`).click();
    await ticket.waitFor();
  };
  /** Nobody presses sooner than this after a change of the page. */
  const press = async (testId: string) => {
    await page.waitForTimeout(450);
    await page.getByTestId(testId).click();
  };
  const send = async (outcome: string) => {
    await press('send-order-button');
    await page.getByText(outcome, { exact: true }).waitFor();
    await takePicture(outcome.toLowerCase().replaceAll(' ', '-'));
    await press('order-placed-ok-button');
    await ticket.waitFor({ state: 'detached' });
  };
  const expectText = async (text: string) => page.getByText(text, { exact: true }).first().waitFor();

  await open('buy');
  await ticket.getByTestId('scale-stop-0').click();
  await ticket.getByText('£100', { exact: true }).first().waitFor();
  await takePicture('ticket');
  await press('button-review-order');
  await expectText('You pay');
  await expectText('£100.00');
  await takePicture('receipt');
  await send('Bought');

  await open('sell');
  await ticket.getByRole('textbox', { name: 'Value' }).fill('99');
  await press('button-review-order');
  await expectText('You get');
  await expectText('£99.00');
  await send('Sold');

  await open('buy');
  await ticket.getByText('Limit', { exact: true }).click();
  const tab = ticket.getByTestId('tab-content-LIMIT');
  await tab.getByRole('textbox', { name: 'Shares' }).fill('2');
  await tab.getByRole('textbox', { name: 'Price' }).fill('10');
  await press('button-review-order');
  await page.getByTestId('limit-price').getByText('£10.00').waitFor();
  await send('Order placed');
  await expectText('1 order waits');
  await page.getByText('Buy 2 shares').click();
  await press('confirm-order-button');
  await page.getByText('1 order waits').waitFor({ state: 'detached' });
}
