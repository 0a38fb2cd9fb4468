import type { Hand } from './hand';

/** Hana sends cash to her bank. */
export async function payOut({ logIn, press, type, see, confirmIdentity, takePicture }: Hand): Promise<void> {
  await logIn('hana@example.com');
  await press('tab-button-more');
  await press('manage-funds');
  await press('withdraw');
  await type('withdrawal-amount', '100');
  await takePicture('amount');
  await press('withdraw-button');
  await confirmIdentity();
  await see('Withdrawal submitted');
  await press('next-button');
}
