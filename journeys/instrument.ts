import type { Journey } from './browser';

/** Somebody who follows a share looks how it has done in a year, what is known of it, and reads one of its papers. */
export async function instrument({ page, logIn }: Journey): Promise<void> {
  await logIn();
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
