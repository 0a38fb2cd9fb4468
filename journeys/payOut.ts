import type { Hand } from './hand';

/**
 * Juno sends cash to her bank. The app ends before she hears of it, and finds nothing out when it starts again: the form says that the
 * first has no answer yet, and then a message that it was submitted.
 */
export async function payOut({
  logIn,
  press,
  type,
  see,
  read,
  goBack,
  confirmIdentity,
  startAnew,
  takePicture,
  network,
}: Hand): Promise<void> {
  const openForm = async () => {
    await press('tab-button-more');
    await press('manage-funds');
    await press('withdraw');
  };

  await logIn('juno@example.com');
  const isSent = new Promise<void>((resolve) => {
    let hasLeft = false;
    network.decide = ({ path }) => {
      if (path.includes('/withdraw/requests') && hasLeft) return { fault: 'unheard' };
      if (!path.includes('/withdrawals/v9/requests')) return {};
      hasLeft = true;
      resolve();
      return { fault: 'silent' };
    };
  });
  await openForm();
  await type('withdrawal-amount', '1000');
  await press('withdrawal-method-bank-6819');
  await takePicture('amount');
  await press('withdraw-button');
  await confirmIdentity();
  await isSent;
  await startAnew();

  await openForm();
  await see(/^Withdrawal of £1,000.00.*: no answer yet/);
  await takePicture('no-answer-yet');
  network.decide = () => ({});
  await see('It was submitted. You can follow it in your account.');
  await takePicture('on-its-way');
  await press('OK');
  await goBack();
  await goBack();
  await press('tab-button-home');
  // One alone is named.
  const shown = await read('withdrawals-widget');
  if (!shown.includes('Withdrawal of £1,000.00')) throw new Error(`Expected one withdrawal, and found ${shown}`);
}
