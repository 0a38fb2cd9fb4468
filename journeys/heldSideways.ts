import type { Journey } from './browser';

/** Somebody turns their phone, and can still read all of an order before they send it. */
export async function heldSideways({ page, logIn, press, see }: Journey): Promise<void> {
  await logIn();
  await press('Alder & Finch Foods');
  await press('trade-button-buy');
  await press('£100');
  await press('button-review-order');
  await see('You pay');
  await page.setViewportSize({ width: 844, height: 390 });
  // A trial goes through only where a finger would reach them.
  for (const row of await page.getByTestId('review-order-item-value').all()) await row.click({ trial: true, timeout: 5000 });
  await press('send-order-button');
  await see('Bought');
}
