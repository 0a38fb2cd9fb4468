import type { Page } from 'playwright-core';
import type { Journey } from './browser';

/** The highest and the lowest price that a chart writes are those of what it shows, as a screen reader is told them. */
async function compareExtremes(page: Page, name: string): Promise<void> {
  await page.getByText(name).first().click();
  const sheet = page.getByTestId('screen-instrument');
  const chart = sheet.getByRole('img', { name: new RegExp(`^${name}.*Highest`) });
  const root = sheet.frameLocator('iframe').locator('html');
  // A press while the sheet still comes up would scroll the chart out of sight, where it draws nothing.
  await chart.waitFor();
  await page.waitForTimeout(1000);
  for (const interval of ['1 week', '1 month', '3 months', '1 year', '1 day']) {
    await sheet.getByRole('radio', { name: interval }).click();
    const end = Date.now() + 30_000;
    for (;;) {
      const told = /Highest £(.*), lowest £(.*)\.$/
        .exec((await chart.getAttribute('aria-label')) ?? '')
        ?.slice(1)
        .join(' ');
      const written = await root.getAttribute('data-written');
      if (told && told === written) break;
      if (Date.now() > end) throw new Error(`The chart of ${interval} writes ${written} where ${told} is shown`);
      await page.waitForTimeout(50);
    }
  }
  await page.keyboard.press('Escape');
  await sheet.waitFor({ state: 'detached' });
}

/** Somebody who follows a share looks how it has done in a year, what is known of it, and reads one of its papers. */
export async function instrument({ page, logIn }: Journey): Promise<void> {
  // Nothing else tells what stands on a canvas.
  await page.addInitScript(() => {
    const { fillText } = CanvasRenderingContext2D.prototype;
    let last = '';
    CanvasRenderingContext2D.prototype.fillText = function write(text, ...place) {
      document.documentElement.dataset.written = `${last} ${text}`;
      last = text;
      fillText.call(this, text, ...place);
    };
  });
  await logIn();
  await compareExtremes(page, 'Eskar Shipping');
  await page.getByText('Alder & Finch Foods').first().click();
  const sheet = page.getByTestId('screen-instrument');
  await sheet.getByText('today', { exact: true }).waitFor();

  const chart = sheet.getByRole('img', { name: /^Alder & Finch Foods.*Highest/ });
  const ofDay = await chart.getAttribute('aria-label');
  await sheet.getByRole('radio', { name: '1 year' }).click();
  await sheet.getByText('past year', { exact: true }).waitFor();
  await page.waitForFunction(
    (before) =>
      [...document.querySelectorAll('[role=img][aria-label]')].some((image) => {
        const label = image.getAttribute('aria-label') ?? '';
        return label.startsWith('Alder & Finch Foods') && label !== before;
      }),
    ofDay,
  );
  await sheet.getByText('Price to earnings').waitFor();

  // Its price goes on while the pointer rests on the newest point.
  const plot = sheet.frameLocator('iframe').locator('canvas').first();
  const { width, height } = (await plot.boundingBox())!;
  await plot.hover({ position: { x: width - 40, y: height / 2 }, force: true });
  await plot.hover({ position: { x: width - 13, y: height / 2 }, force: true });
  await sheet.getByText('past year', { exact: true }).waitFor({ state: 'hidden' });
  const price = sheet.getByTestId('instrument-price');
  await price.filter({ hasNotText: (await price.textContent()) ?? '' }).waitFor();

  // The earliest quarter stands furthest from the latest, which comes first.
  await sheet.getByText('Key financials').click();
  await page.getByText('Quarterly').click();
  await page.getByTestId(/^0-tag-component-Q/).click();
  await page.getByTestId(/^selected-0-tag-component-Q/).waitFor();
  await page.goBack();

  await sheet.getByTestId('instrument-header').click();
  const paper = page.context().waitForEvent('page');
  await page.getByText('Annual report').click();
  const response = await (await paper).waitForEvent('response').catch(() => undefined);
  if (response && !response.ok()) throw new Error(`The paper answered ${response.status()}`);
}
