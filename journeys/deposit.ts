import type { Journey } from './browser';

/** A first deposit, which the bank asks about, makes an account ready; another is refused, and of a third nobody hears again. */
export async function deposit({ page, logIn, takePicture, network }: Journey): Promise<void> {
  /** Nobody presses sooner than this after a change of the page. */
  const press = async (testId: string | RegExp) => {
    await page.waitForTimeout(450);
    await page.getByTestId(testId).first().click();
  };
  const expectText = async (text: string) => page.getByText(text, { exact: true }).first().waitFor();
  const payWith = async (card: string) => {
    await press('deposit-button');
    await press(`card-checkout-${card}`);
  };

  await logIn('kira@example.com');
  await page.waitForTimeout(450);
  await page.getByRole('button', { name: 'Deposit' }).click();
  await expectText('You pay £100.00. No fee.');
  await press('numpad-suggestion-£2,500');
  await expectText('You pay £2,503.50. £2,500.00 for your account, the rest is the fee.');
  await takePicture('amount');
  await payWith('3220');
  await press('card-checkout-approve');
  await expectText('£2,500.00 is here');
  await takePicture('paid');
  await press('deposit-done');
  await expectText('Your Invest account is ready');
  await page.waitForTimeout(450);
  await page.getByRole('button', { name: 'Continue' }).click();

  await page.getByText('Alder & Finch Foods').first().click();
  await press('trade-button-buy');
  await press(/^deposit-funds/);
  // The card is known from now on, and there is no free rest of the fee any more.
  await expectText('You pay £100.70. £100.00 for your account, the rest is the fee.');
  await press('deposit-method');
  await press('deposit-method-NEW_CARD');
  await payWith('0002');
  await expectText('Your bank said no');
  await takePicture('refused');
  await press('deposit-try-again');

  network.decide = ({ path }) => (path.endsWith('/payments/adyen/deposit') ? { fault: 'cut' } : {});
  await payWith('4242');
  await expectText('No answer yet');
  // It was: what the customer looks at says so.
  await expectText('£2,600.00');
  await takePicture('unknown');
}
