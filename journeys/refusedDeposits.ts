import type { Journey } from './browser';
import { answerAtBank, connectBank } from './depositByBank';
import type { Hand } from './hand';

/** Ada has money come every month. Her card agrees, and has too little for the first payment: another one pays it. */
export async function refusedFirstPayment({ logIn, press, see, takePicture }: Hand): Promise<void> {
  await logIn();
  await press('tab-button-more');
  await press('manage-funds');
  await press('deposit');
  await press('deposit-method');
  await press('deposit-method-NEW_CARD');
  await press('recurring-button');
  await press('recurring-confirm');
  await see('First payment today');
  await press('deposit-button');
  await press('card-checkout-9995');
  await see('Saved, but nothing was paid in');
  await see(/^£100.00 wasn’t collected: there wasn’t enough money on the card/);
  await takePicture('refused');

  await press('deposit-pay-now');
  await press('deposit-method');
  await press('Visa •••• 4242');
  await press('Save and pay £100.00 now');
  await press('card-checkout-4242');
  await see('£100.00 will come by itself');
  await see('Visa •••• 4242');
  await takePicture('paid');
}

/** She pays from a bank, and leaves while that is on its way: the bank refuses it, and she hears of that, at once and behind the bell. */
export async function refusedAfterLeaving(journey: Journey): Promise<void> {
  const { page, press, takePicture, startAnew, network } = journey;
  await connectBank(journey, 'bank-saltmarsh');
  await press('next-button');
  // Not before she has left, however long that takes here.
  await network.control('fate', { of: 'deposit', status: 'REFUSED', afterMs: 3_600_000 });
  await press('deposit-button');
  await answerAtBank(journey, 'approve');
  await page.getByText('£100.00 isn’t confirmed yet').waitFor();
  await press('deposit-done');

  await network.control('message', {
    customerId: 1,
    key: 'truelayer-payment.failed.insufficient_funds',
    keyContext: { amount: { amount: 100, currency: 'GBP' } },
    more: { accountId: 101, type: 'x', important: true },
  });
  const refusal = page.getByText(/^Your deposit of £100.00 hasn’t arrived: your bank turned it down/);
  await refusal.first().waitFor();
  await startAnew();
  await press('Notifications, new ones');
  await refusal.first().waitFor();
  await takePicture('told');
}
