import type { Journey } from './browser';
import { press } from './newPie';

/** Money goes into a pie, and a part of it comes out again. */
export async function pieMoneyOut({ page, logIn, takePicture, network }: Journey): Promise<void> {
  const sent: string[] = [];
  network.decide = ({ method, path }) => {
    const order = /\/buckets\/\d+\/(fund|draw)\b/.exec(path)?.[1];
    if (method !== 'GET' && order) sent.push(order);
    return {};
  };
  const getValue = async () => Number((await page.getByTestId('pie-total-value').innerText()).replace(/[^\d.]/g, ''));
  /** Moves money and answers by how much the pie's value has changed when its orders are filled. */
  const move = async (direction: 'invest' | 'withdraw', amount: number) => {
    const before = await getValue();
    await press(page, `pie-${direction}-button`);
    await page.getByTestId('pie-amount').fill(String(amount));
    await press(page, 'pie-invest-withdraw-review');
    await page.getByTestId('review-pie-action-confirm').waitFor();
    await takePicture(`${direction}-review`);
    await press(page, 'review-pie-action-confirm');
    await page.getByTestId('pie-ongoing-action').waitFor();
    await takePicture(`${direction}-ongoing`);
    await page.getByTestId('pie-ongoing-action').waitFor({ state: 'detached' });
    return (await getValue()) - before;
  };

  await logIn();
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await press(page, 'portfolio-pie');
  await page.getByTestId('pie-total-value').waitFor();

  // Prices move meanwhile.
  const invested = await move('invest', 500);
  if (Math.abs(invested - 500) > 50) throw new Error(`The pie's value changed by ${invested} after 500 were invested`);
  const takenOut = await move('withdraw', 400);
  if (Math.abs(takenOut + 400) > 50) throw new Error(`The pie's value changed by ${takenOut} after 400 were taken out`);
  await takePicture('afterwards');
  if (sent.join() !== 'fund,draw') throw new Error(`Sent were: ${sent.join()}`);
}
