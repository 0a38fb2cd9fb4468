import type { Journey } from './browser';
import { turn } from './charts';
import type { Hand } from './hand';

const toNumber = (text: string): number => Number(text.replace(/[^\d.-]/g, ''));

/** Somebody opens a position with a stop, moves the stop, closes a half, and then the rest. What is volatile asks first. */
export async function cfds({ logIn, press, type, see, seeNoMore, read, goBack, takePicture }: Hand): Promise<void> {
  await logIn('bruno@example.com');
  const place = async (text: string) => {
    await press(text);
    await seeNoMore('screen-cfdTrade');
  };

  await press('Gold');
  await press(/^buy$/i);
  await type('cfd-trade-amount', '2');
  await press('stop-loss-switch-false');
  await see('stop-loss-field');
  await takePicture('ticket');
  await place('Buy now');

  await press('Bought 2');
  await press('Profit and loss');
  const stop = toNumber(await read('Stop loss, Price')) - 20;
  await type('Stop loss, Price', String(stop));
  await takePicture('stop');
  await place('Save changes');
  await press('Bought 2');
  await see(new RegExp(stop.toLocaleString('en')));

  await press('Size');
  await press(/^Sell \$/);
  await press('50%');
  await place('Sell now');
  await press('Bought 1');
  await press('Size');
  await press(/^Sell \$/);
  await press('Max');
  await takePicture('close');
  await place('Close position');
  await see(/^Closed 1 Gold at /);
  await takePicture('closed');
  await seeNoMore('Bought 1');

  await goBack();
  await press('tab-button-search');
  await type('search-field', 'cadence');
  await press('instrument-search-result-CDNC');
  await press(/^buy$/i);
  await type('cfd-trade-amount', '1');
  await press('Buy now');
  await see('flyout-volatileInstrumentWarningFlyout');
  await takePicture('volatile');
}

/** Whoever still has the test of appropriateness before them is told so, and no ticket opens. */
export async function cfdsNotYet({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn('karl@example.com');
  // First comes what is left to do.
  const checklist = page.getByTestId('practise-with-virtual-money');
  await checklist.waitFor();
  while (await checklist.isVisible()) {
    await page.keyboard.press('Escape');
    await page.waitForTimeout(500);
  }
  await page.getByTestId('tab-button-search').click();
  await page.getByTestId('search-field').fill('gold');
  await page.getByTestId('instrument-search-result-GOLD').click();
  await page.waitForTimeout(900);
  await page.getByTestId('screen-instrument').getByText(/^buy$/i).first().click();
  await page.getByText('You can’t trade CFDs yet').waitFor();
  await takePicture('alert');
  if (await page.getByTestId('screen-cfdTrade').count()) throw new Error('The ticket opened');
}

/** Somebody with a stop turns the phone, and drags it down on the chart: the ticket says what that comes to. Then they cancel it and sell there. */
export async function cfdsOnTheChart({ page, press, logIn, takePicture }: Journey): Promise<void> {
  await turn(page, false);
  await logIn('bruno@example.com');
  const ticket = page.getByTestId('screen-cfdTrade');
  const place = async () => {
    await page.waitForTimeout(900);
    await ticket.getByTestId('button-place-order').filter({ visible: true }).click();
    await ticket.waitFor({ state: 'detached' });
  };
  await page.getByText('Gold', { exact: true }).click();
  await page.waitForTimeout(900);
  await page.getByTestId('screen-instrument').getByText(/^buy$/i).first().click();
  await press('stop-loss-switch-false');
  await ticket.getByTestId('stop-loss-field').waitFor();
  await place();

  await turn(page, true);
  const chart = page.getByTestId('screen-homeAdvancedModeCharts').frameLocator('iframe');
  const plot = chart.locator('.plot');
  await plot.locator('canvas').first().waitFor();
  /** The middle of the lowest red label, whose ends are round: the stop lies below the position. Candles are narrower than it. */
  const findStop = () =>
    plot.evaluate((element) => {
      const rows = [...element.querySelectorAll('canvas')].flatMap((canvas) => {
        const scale = canvas.width / canvas.clientWidth;
        const columns = [24, 44, 64, 84].map((x) => canvas.getContext('2d')?.getImageData(x * scale, 0, 1, canvas.height).data ?? []);
        return Array.from({ length: canvas.height }, (_, y) => y)
          .filter((y) => columns.every((pixels) => pixels[4 * y]! > 150 && pixels[4 * y + 1]! < 90 && pixels[4 * y + 3]! > 200))
          .map((y) => y / scale);
      });
      return Math.max(...rows) - 9;
    });
  // The scale changes until all candles are there.
  let [y, before] = [await findStop(), -Infinity];
  for (let tries = 0; (y < 0 || y !== before) && tries < 20; tries += 1) {
    await page.waitForTimeout(500);
    [y, before] = [await findStop(), y];
  }
  const box = await plot.boundingBox();
  if (!box || y < 0) throw new Error('The chart shows no stop');
  await page.mouse.move(box.x + 200, box.y + y);
  await page.mouse.down();
  // A finger takes its time; the chart leaves out what comes within 20 ms.
  for (const way of [5, 10, 15, 20]) {
    await page.mouse.move(box.x + 200, box.y + y + way);
    await page.waitForTimeout(50);
  }
  await page.mouse.up();
  await ticket.getByTestId('stop-result').waitFor();
  await place();
  if (Math.abs((await findStop()) - y - 20) > 8) throw new Error('The stop isn’t where it was dragged to');
  await page.mouse.click(box.x + 200, box.y + (await findStop()), { button: 'right' });
  await chart.getByRole('button', { name: 'Cancel order' }).click();
  await page
    .getByTestId('in-app-banner')
    .getByText(/^Order for .* cancelled$/)
    .last()
    .waitFor();

  const tradeBox = page.getByTestId('trade-box');
  await tradeBox.getByTestId('trade-box-quantity').fill('0.3');
  await tradeBox.getByText('Sell 0.3', { exact: true }).waitFor();
  await page.waitForTimeout(900);
  await tradeBox.getByTestId('trade-box-sell').click();
  const confirm = page.getByRole('alertdialog').getByRole('button', { name: 'Sell 0.3', exact: true });
  await confirm.waitFor();
  await page.waitForTimeout(900);
  await confirm.click();
  await page
    .getByTestId('in-app-banner')
    .getByText(/^Sold 0\.3 Gold/)
    .last()
    .waitFor();
  await takePicture('sold');
}
