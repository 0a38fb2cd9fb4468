import type { Hand } from './hand';

/** Somebody buys a part of a share with three presses, reads what it cost, though the service says that it failed, and sells it again; then orders of each kind wait for their price, and one is cancelled. */
export async function buyShares({ logIn, press, type, see, seeNoMore, takePicture, network }: Hand): Promise<void> {
  const send = async (outcome: string) => {
    await press('send-order-button');
    await see(outcome);
    await takePicture(outcome.toLowerCase().replaceAll(' ', '-'));
    await press('order-placed-ok-button');
    await seeNoMore('screen-equityTrade');
  };

  await logIn();
  await press('Alder & Finch Foods');
  await press('trade-button-buy');
  await press('£100');
  await takePicture('ticket');
  await press('button-review-order');
  await see('You pay');
  await see('£100.00');
  await takePicture('receipt');
  network.decide = ({ path }) => (path.endsWith('/value-order') ? { fault: 'failed' } : {});
  await send('Bought');
  network.decide = () => ({});

  await press('trade-button-sell');
  await type('Value', '99');
  await press('button-review-order');
  await see('You get');
  await see('£99.00');
  await send('Sold');

  for (const [kind, prices] of [
    ['Stop', { Price: '90' }],
    ['Stop limit', { 'Stop price': '90', 'Limit price': '95' }],
    ['Limit', { Price: '10' }],
  ] as const) {
    await press('trade-button-buy');
    await press(kind);
    await type('Shares', '2');
    for (const [field, price] of Object.entries(prices)) await type(field, price);
    await press('button-review-order');
    await see(`£${Object.values(prices).at(-1)}.00`);
    await send('Order placed');
  }
  await see('3 orders wait');
  await press('Buy 2 shares');
  await press('confirm-order-button');
  await see('2 orders wait');
}
