import type { Hand } from './hand';

/** Money goes into a pie, and the exchange cancels one of its orders. Whoever comes back later is told so, too, and can rebalance it. */
export async function pieOrderCancelled({ logIn, press, type, see, seeNoMore, takePicture, startAnew, network }: Hand): Promise<void> {
  await logIn();
  await press('tab-button-equity-portfolio');
  await press('Steady growth');
  await network.control('fate', { of: 'pie-order', status: 'CANCELLED' });
  await press('pie-invest-button');
  await type('pie-amount', '500');
  await press('pie-invest-withdraw-review');
  await press('review-pie-action-confirm');
  await see(/^These orders didn’t go through, or only in part/);
  await takePicture('told');
  await press('OK');
  await seeNoMore('pie-ongoing-action');
  await press('tab-button-home');
  await startAnew();
  await press('tab-button-equity-portfolio');
  await see('Not all went through');
  await press('Steady growth');
  await press('pie-balance');
  await see(/^These orders didn’t go through/);
  await see('pie-rebalance');
  await takePicture('later');
}
