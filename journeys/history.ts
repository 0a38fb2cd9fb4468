import { readFile } from 'node:fs/promises';
import type { Locator } from 'playwright-core';
import type { Journey } from './browser';

/** Ada looks for a dividend of last year, sees how it came about, and fetches the paper that has it. */
export async function findDividend({ page, logIn, press, takePicture }: Journey): Promise<void> {
  const year = new Date().getUTCFullYear() - 1;
  await logIn();
  await press('tab-button-more');
  await press('history');
  await press('history-type-2-tag-component-dividends');
  await page.getByText(/^Dividends since /).waitFor();
  const list = page.getByTestId('history-records').last();
  // The months of other years say which.
  const month = list.getByText(new RegExp(`^[A-Z][a-z]+ ${year}$`)).first();
  const getTop = async (place: Locator) => ((await place.isVisible()) ? (await place.boundingBox())?.y : undefined) ?? Infinity;
  for (let turn = 0; (await getTop(month)) > 500; turn++) {
    if (turn > 100) throw new Error(`The dividends of ${year} never came`);
    await list.hover();
    await page.mouse.wheel(0, 300);
    await page.waitForTimeout(200);
  }
  await takePicture('dividends');
  await page.waitForTimeout(500);
  const top = await getTop(month);
  for (const dividend of await list.getByText(/ · Dividend on /).all()) {
    if ((await getTop(dividend)) < top) continue;
    await dividend.click();
    break;
  }
  await page.getByText('You got', { exact: true }).waitFor();
  await page
    .getByText(new RegExp(` ${year}, \\d\\d:\\d\\d$`))
    .first()
    .waitFor();
  await takePicture('dividend');
  await press('screen-header-back-button');
  await press('screen-header-close-button');

  await press('documents');
  await press('documents-TAX_DOCUMENTS');
  const summary = page.getByText(`Yearly summary ${year}`, { exact: true });
  await summary.click();
  // It has to be made first.
  await page.getByText('We’re preparing your document', { exact: true }).waitFor();
  await page.waitForTimeout(2500);
  await page.getByRole('button', { name: 'Close', exact: true }).last().click();
  await page.waitForTimeout(500);
  await summary.click();
  await page.getByTestId('screen-pdfPreview').locator('canvas').first().waitFor();
  await takePicture('paper');
}

/** Ada exports a year: the file is made while she waits, and holds that year alone. */
export async function exportYear({ page, logIn, press, takePicture }: Journey): Promise<void> {
  const year = String(new Date().getUTCFullYear() - 1);
  await logIn();
  await press('tab-button-more');
  await press('history');
  await press('open-export-history-button-eq');
  await press(`history-export-period-3-tag-component-${year}`);
  await takePicture('period');
  await press('history-export-request-button');
  await page.getByText('Your file is being made', { exact: true }).waitFor();
  await page.getByText('Your files', { exact: true }).click();
  await press('history-report-1');
  await page.getByText('Your file is ready', { exact: true }).waitFor();
  await takePicture('ready');
  const downloading = page.waitForEvent('download');
  await press('history-export-share-button');
  const file = await readFile(await (await downloading).path(), 'utf8');
  const [head, ...rows] = file.trim().split('\r\n');
  const strays = rows.filter((row) => Math.abs(Date.parse(row.slice(0, 24)) - Date.UTC(Number(year), 6, 2)) > 184 * 86_400_000);
  if (!head?.startsWith('Time,') || rows.length < 200 || strays.length > 0)
    throw new Error(`The file has ${rows.length} rows, ${strays.length} of other years`);
}
