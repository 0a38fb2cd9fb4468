import type { Page } from 'playwright-core';
import type { Journey } from './browser';

const findPlot = async (page: Page) => {
  const frame = page.getByTestId('screen-homeAdvancedModeCharts').frameLocator('iframe');
  await frame.locator('.plot canvas').first().waitFor();
  return frame;
};

/** Changing the window's size alone leaves the device as it was held. */
export async function turn(page: Page, isOnItsSide: boolean): Promise<void> {
  const chrome = await page.context().newCDPSession(page);
  const [width, height] = isOnItsSide ? [680, 390] : [390, 680];
  const screenOrientation = isOnItsSide
    ? ({ type: 'landscapePrimary', angle: 90 } as const)
    : ({ type: 'portraitPrimary', angle: 0 } as const);
  await chrome.send('Emulation.setDeviceMetricsOverride', { width, height, deviceScaleFactor: 1, mobile: true, screenOrientation });
}

/** Somebody turns the phone while they look at a share, draws a line into its chart, and finds it there after a restart. */
export async function charts({ page, logIn, goBack }: Journey): Promise<void> {
  await turn(page, false);
  // She holds no shares: the banner of one that moves would lie over the chart's buttons, and take a press.
  await logIn('lena@example.com');
  const open = async () => {
    await page.getByText('Alder & Finch Foods').first().click();
    await page.getByTestId('instrument-lightweight-chart-AreaChart').waitFor();
    await turn(page, true);
    return findPlot(page);
  };
  /** The next write that holds a layout, with or without the drawing. */
  const waitForSaved = (hasDrawing: boolean) =>
    page.waitForRequest((request) => {
      const body = request.method() === 'PUT' && request.url().endsWith('chart-preferences/preferences') ? (request.postData() ?? '') : '';
      return body.includes('"drawings"') && body.includes('horizontalStraightLine') === hasDrawing;
    });

  const frame = await open();
  // Escape closes the menu, and not the chart.
  await frame.locator('.plot').click({ position: { x: 200, y: 60 }, button: 'right' });
  await goBack();
  await frame.locator('.menu').waitFor({ state: 'detached' });
  await frame.getByRole('button', { name: 'Level', exact: true }).click();
  const drawn = waitForSaved(true);
  await frame.locator('.plot').click({ position: { x: 200, y: 120 } });
  await (await drawn).response();

  await turn(page, false);
  // A whole start of the app lies before it.
  const layouts = page.waitForResponse(
    (answer) => answer.url().includes('chart-preferences/preferences') && answer.request().method() === 'GET',
    { timeout: 100_000 },
  );
  await page.reload();
  await page.getByTestId('screen-home').or(page.getByTestId('screen-homeAdvancedModeCharts')).first().waitFor();
  if (await page.getByTestId('screen-home').isVisible()) await open();
  if (!(await (await layouts).text()).includes('horizontalStraightLine')) throw new Error('The drawing did not come back');
  const again = await findPlot(page);
  // It draws itself anew with what was stored.
  await page.waitForTimeout(900);
  // What is drawn can be taken away, so it is there.
  await again.getByRole('button', { name: 'Remove drawings' }).click();
  await Promise.all([waitForSaved(false), again.getByRole('button', { name: 'Remove all drawings' }).click()]);
}
