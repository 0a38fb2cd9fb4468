import type { Journey } from './browser';

/** A story comes by itself, once, and leads to a deposit; a code brings a share, which is in the account. */
export async function followStory({ page, logIn, press, takePicture }: Journey): Promise<void> {
  const expectText = async (text: string) => page.getByText(text, { exact: true }).first().waitFor();

  await logIn('uma@example.com');
  await page.getByTestId('story').getByText('Let your money see the world').waitFor();
  await takePicture('story');
  await press('Deposit');
  await press('deposit-button');
  await press('card-checkout-4242');
  await expectText('£100.00 is here');
  await press('deposit-done');
  // The story has gone beneath it.
  await page.getByTestId('plug-isa').waitFor();
  await page.getByTestId('story').waitFor({ state: 'detached' });
  await expectText('£350.00');

  await press('banner-dismiss-button');
  await page.getByTestId('plug-isa').waitFor({ state: 'detached' });
  await takePicture('dismissed');
  await page.reload();
  await page.getByTestId('screen-home').waitFor();
  // What was seen doesn't come again: the next one does.
  await expectText('Longer trading hours');
  await takePicture('next');
  await press('Got it');
  await page.getByTestId('plug-isa').waitFor({ state: 'detached' });
}
