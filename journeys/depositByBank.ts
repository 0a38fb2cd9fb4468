import type { Journey } from './browser';

/** A customer's bank opens in another tab, which leads back and closes itself. */
export async function answerAtBank({ page, press }: Journey, answer: 'approve' | 'refuse' | 'silent'): Promise<void> {
  const opening = page.context().waitForEvent('page');
  await press('external-redirect');
  const bank = await opening;
  await bank.locator(`#${answer}`).waitFor();
  const isClosed = answer === 'silent' ? undefined : bank.waitForEvent('close');
  // The tab goes away beneath the click.
  await bank
    .locator(`#${answer}`)
    .click({ noWaitAfter: true })
    .catch(() => {});
  await (isClosed ?? bank.getByText('Thank you').waitFor());
}

/** Ada opens the form to pay in, and connects that bank there. */
export async function connectBank(journey: Journey, bank: string): Promise<void> {
  const { logIn, press } = journey;
  await logIn();
  await press('tab-button-more');
  await press('manage-funds');
  await press('deposit');
  await press('deposit-method');
  await press('deposit-method-INSTANT_BANKING');
  await press(bank);
  await answerAtBank(journey, 'approve');
}

/** Ada connects her bank and pays from there: once it is done, once she says no, and once her bank never leads back, nor sends word. */
export async function depositByBank(journey: Journey): Promise<void> {
  const { page, press, takePicture } = journey;
  const expectText = async (text: string | RegExp) => page.getByText(text).first().waitFor();

  await connectBank(journey, 'bank-nine-elms');
  await press('bank-account-nine-elms-5555');
  await press('next-button');
  await expectText('Your account is connected');
  await takePicture('connected');
  await press('next-button');

  await expectText('You pay £100.00. No fee.');
  await press('deposit-button');
  await answerAtBank(journey, 'approve');
  await expectText('£100.00 is here');
  await takePicture('paid');
  await press('deposit-done');

  await press('deposit');
  await press('deposit-button');
  await answerAtBank(journey, 'refuse');
  await expectText(/^You haven’t paid anything\. You said no at your bank/);
  await press('deposit-try-again');

  // What was paid, and never told, is found in the history.
  await press('deposit-button');
  await answerAtBank(journey, 'silent');
  await page.keyboard.press('Escape');
  await expectText('£100.00 is here');
  await takePicture('found');
}
