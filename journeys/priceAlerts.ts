import type { Journey } from './browser';

/** Somebody wants to hear when a share has become cheap: they type a price, drag it a little lower, and are told once it has come. */
export async function priceAlerts({ page, logIn, takePicture, network }: Journey): Promise<void> {
  await logIn();
  await page.getByText('Alder & Finch Foods').first().click();
  await page.getByTestId('instrument-price-alert').click();
  // A digit after a suggestion begins a new price.
  await page.getByTestId('numpad-suggestion--10%').click();
  for (const key of [1, 6]) await page.getByTestId(`numpad-button-${key}`).click();
  const amount = page.getByTestId('price-alert-amount');
  const readAmount = async () => Number(await amount.inputValue());
  if ((await readAmount()) !== 16) throw new Error(`16 was typed, and ${await readAmount()} stands there`);

  const handle = page.getByTestId('price-alert-handle');
  // Waits until the line has moved to 16.
  await handle.hover();
  const box = (await handle.boundingBox())!;
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.down();
  await page.mouse.move(x, y + 25, { steps: 5 });
  await page.mouse.up();
  await page.waitForFunction((input) => (input as HTMLInputElement).value !== '16', await amount.elementHandle());
  const target = await readAmount();
  if (!(target < 16 && target > 10)) throw new Error(`Dragged a little below 16, the price is ${target}`);
  await takePicture('target');
  await page.getByTestId('price-alert-submit').click();
  await page.getByTestId('price-alert-submit').waitFor({ state: 'detached' });

  const section = page.getByTestId('instrument-screen-section-priceAlerts');
  await section.getByText(`£${target.toFixed(2)}`).waitFor();
  await network.control('price', { ticker: 'ALDR_EQ', price: target - 0.5 });
  await page
    .getByTestId('notification-text')
    .filter({ hasText: `Alder & Finch Foods has reached £${target.toFixed(2)}` })
    .waitFor();
  await section.waitFor({ state: 'detached' });
}
