import type { Hand } from './hand';

/**
 * A first deposit, which the bank asks about, makes an account ready; another is refused, a third is found though its answer was lost, and a
 * fourth though the app ended before.
 */
export async function deposit({ logIn, press, see, goBack, startAnew, takePicture, network }: Hand): Promise<void> {
  const payWith = async (card: string) => {
    await press('deposit-button');
    await press(`card-checkout-${card}`);
  };

  await logIn('kira@example.com');
  await press('Deposit');
  await see('You pay £100.00. No fee.');
  await press('numpad-suggestion-£2,500');
  await see('You pay £2,503.50: £2,500.00 for your account, the rest is the fee.');
  await takePicture('amount');
  await payWith('3220');
  await press('card-checkout-approve');
  await see('£2,500.00 is here');
  await takePicture('paid');
  await press('deposit-done');
  await see('Your Invest account is ready');
  await press('Continue');

  await press('Alder & Finch Foods');
  await press('trade-button-buy');
  await press(/^deposit-funds/);
  // The card is known from now on, and there is no free rest of the fee any more.
  await see('You pay £100.70: £100.00 for your account, the rest is the fee.');
  await press('deposit-method');
  await press('deposit-method-NEW_CARD');
  await payWith('0002');
  await see('Your bank said no');
  await takePicture('refused');
  await press('deposit-try-again');

  network.decide = ({ path }) => (path.endsWith('/payments/adyen/deposit') ? { fault: 'cut' } : {});
  await payWith('4242');
  await see('£100.00 is here');
  await see('£2,600.00');
  await press('deposit-done');

  // The app ends before the answer comes.
  const isSent = new Promise<void>((resolve) => {
    network.decide = ({ path }) => {
      if (!path.endsWith('/payments/adyen/deposit')) return {};
      resolve();
      return { fault: 'silent' };
    };
  });
  await goBack();
  await goBack();
  await press('tab-button-more');
  await press('manage-funds');
  await press('deposit');
  await press('deposit-button');
  await isSent;
  await startAnew();
  await see('Deposit of £100.00 from Visa •••• 4242');
  await see('It went through.');
  await takePicture('told-later');
  await press('OK');
  await see('£2,700.00');
}
