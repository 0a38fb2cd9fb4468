import type { Hand } from './hand';

/** Somebody buys coins for an amount, and sells all that they have; then an order waits for its price, and is cancelled. */
export async function crypto({ logIn, press, type, see, seeNoMore, takePicture }: Hand): Promise<void> {
  const send = async (outcome: string) => {
    await press('send-order-button');
    await see(outcome);
    await takePicture(outcome.toLowerCase().replaceAll(' ', '-'));
    await press('order-placed-ok-button');
    await seeNoMore('screen-cryptoTrade');
  };
  await logIn('cleo@example.com');
  await press('Novacoin');

  await press('trade-button-buy');
  await press('£50');
  await see(/^~0\.0\d+ NOVA$/);
  await takePicture('ticket');
  await press('review-order-button');
  await see('You pay');
  await see('£50.00');
  await takePicture('receipt');
  await send('Bought');

  await press('trade-button-sell');
  await press('All');
  await press('review-order-button');
  await see('You get');
  await send('Sold');
  await seeNoMore('trade-button-sell');

  await press('trade-button-buy');
  await press('£250');
  await press('order-type-market');
  await press('Limit order');
  await type('target-price-amount', '1000');
  await takePicture('target-price');
  await press('save-target-price');
  await see('£1,000.00');
  await press('review-order-button');
  await see('order-quantity');
  await see('0.25');
  await see('£1,000.00');
  await send('Order placed');
  await press('Buy 0.25 NOVA');
  await press('confirm-order-button');
  await see('1 order waits');
}
