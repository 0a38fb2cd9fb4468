import type { Journey } from './browser';

/** Bruno closes a position, and finds in the history what it brought and what its nights have cost. */
export async function findClosedPosition({ page, logIn, press, takePicture }: Journey): Promise<void> {
  const ticket = page.getByTestId('screen-cfdTrade');
  const pressText = async (text: string | RegExp, place = ticket) => {
    await page.waitForTimeout(500);
    await place.getByText(text, { exact: true }).filter({ visible: true }).first().click();
  };
  await logIn('bruno@example.com');
  await pressText('Northern Crude', page.getByTestId('screen-home'));
  await pressText('Sold 40', page.getByTestId('screen-instrument'));
  await pressText('History');
  await ticket.getByText('Overnight interest', { exact: true }).filter({ visible: true }).first().waitFor();
  await takePicture('ticket');
  await pressText('Size');
  await pressText(/^Buy £/);
  await pressText('Max');
  await pressText('Close position');
  await ticket.waitFor({ state: 'detached' });

  await page.keyboard.press('Escape');
  await press('tab-button-more');
  await press('history');
  const closed = page
    .getByTestId('cfd-history-result')
    .getByTestId(/^cfd-history-closed-position-item/)
    .first();
  await closed.filter({ hasText: 'Northern Crude' }).waitFor();
  await takePicture('list');
  await page.waitForTimeout(500);
  await closed.click();
  const result = page.getByTestId('cfd-result-details');
  await result.getByText('Overnight interest', { exact: true }).waitFor();
  await takePicture('result');
  const amounts = [...(await result.innerText()).matchAll(/([+-]?)£([\d,]+\.\d\d)/g)].map(([, sign, digits]) =>
    Number(`${sign}${digits!.replaceAll(',', '')}`),
  );
  const [profit = NaN, brought = NaN, nights = NaN, total = NaN] = amounts;
  if (!(nights < 0) || profit !== brought || Math.abs(brought + nights - total) > 0.001) {
    throw new Error(`The parts don't add up: ${amounts.join(' ')}`);
  }
}
