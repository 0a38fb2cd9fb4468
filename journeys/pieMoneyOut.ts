import type { Hand } from './hand';

/** Money goes into a pie, and a part of it comes out again. */
export async function pieMoneyOut({ logIn, press, type, see, seeNoMore, read, takePicture, network }: Hand): Promise<void> {
  const sent: string[] = [];
  network.decide = ({ method, path }) => {
    const order = /\/buckets\/\d+\/(fund|draw)\b/.exec(path)?.[1];
    if (method !== 'GET' && order) sent.push(order);
    return {};
  };
  const getValue = async () => Number((await read('pie-total-value')).replace(/[^\d.]/g, ''));
  /** Moves money and answers by how much the pie's value has changed when its orders are filled. */
  const move = async (direction: 'invest' | 'withdraw', amount: number) => {
    const before = await getValue();
    await press(`pie-${direction}-button`);
    await type('pie-amount', String(amount));
    await press('pie-invest-withdraw-review');
    await see('review-pie-action-confirm');
    await takePicture(`${direction}-review`);
    await press('review-pie-action-confirm');
    await see('pie-ongoing-action');
    await takePicture(`${direction}-ongoing`);
    await seeNoMore('pie-ongoing-action');
    return (await getValue()) - before;
  };

  await logIn();
  await press('tab-button-equity-portfolio');
  await press('Steady growth');
  await see('pie-total-value');

  // Prices move meanwhile.
  const invested = await move('invest', 500);
  if (Math.abs(invested - 500) > 50) throw new Error(`The pie's value changed by ${invested} after 500 were invested`);
  const takenOut = await move('withdraw', 400);
  if (Math.abs(takenOut + 400) > 50) throw new Error(`The pie's value changed by ${takenOut} after 400 were taken out`);
  await takePicture('afterwards');
  if (sent.join() !== 'fund,draw') throw new Error(`Sent were: ${sent.join()}`);
}
