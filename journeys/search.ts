import type { Journey } from './browser';

/** Somebody looks for a company by a few letters, with the keyboard alone, reads its page, and finds it again among those looked at last. */
export async function search({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn();
  await page.getByTestId('tab-button-search').click();
  const field = page.getByTestId('search-field');
  await field.click();
  const results = page.getByTestId(/^instrument-search-result-/);
  for (const letter of 'cade') await page.keyboard.type(letter);
  await page.getByTestId('instrument-search-result-CDN3_EQ').waitFor();
  if ((await results.count()) !== 3) throw new Error(`Expected 3 results, and found ${await results.count()}`);
  await takePicture('results');

  // Down to the second, and back up to the first.
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowUp', 'Enter']) await page.keyboard.press(key);
  const instrument = page.getByTestId('screen-instrument');
  await instrument.getByText('Cadence Robotics').first().waitFor();
  await page.keyboard.press('Escape');
  await instrument.waitFor({ state: 'detached' });
  await results.first().waitFor();

  // Escape leads from the rows to the field, then empties it; what was looked at stands beneath.
  for (let times = 0; times < 2; times++) {
    await page.keyboard.press('Escape');
    await page.waitForTimeout(100);
  }
  await results.first().waitFor({ state: 'detached' });
  await field.click();
  await press('recently-viewed-CDNC_EQ');
  await instrument.getByText('Cadence Robotics').first().waitFor();
  await takePicture('again');
}
