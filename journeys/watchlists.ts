import type { Journey } from './browser';

/** Somebody finds a share, puts it on a list of theirs, brings it to the top by hand and by keyboard, and finds it so the next day. */
export async function watchlists({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn();
  await page.getByTestId('tab-button-search').click();
  await page.getByTestId('search-field').fill('brackley');
  const result = page.getByTestId('instrument-search-result-BRKL_EQ');
  await result.getByTestId('add-to-watchlist-button').click();
  await page.getByLabel('Add to Long run').click();
  await page.getByLabel('Remove from Long run').waitFor();
  await takePicture('added');
  await page.keyboard.press('Escape');
  await page.getByLabel('Remove from Long run').waitFor({ state: 'detached' });

  await page.getByTestId('tab-button-home').click();
  await page.getByText('Long run').click();
  await page.getByTestId('watchlist-instrument-BRKL_EQ').waitFor();
  const settings = page.getByTestId('settings-button');
  await settings.scrollIntoViewIfNeeded();
  await settings.click();

  const rows = page.getByTestId(/^editable-watchlist-instrument-item-/);
  /** From the top down, wherever they stand in the page. */
  const readOrder = async () => {
    const places = await rows.evaluateAll((elements) =>
      elements.map((element) => ({ ticker: element.dataset.testid?.split('-').at(-1), top: element.getBoundingClientRect().top })),
    );
    return places
      .toSorted((a, b) => a.top - b.top)
      .map(({ ticker }) => ticker)
      .join(' ');
  };
  const expectOrder = async (expected: string) => {
    for (let attempt = 0; (await readOrder()) !== expected; attempt++) {
      if (attempt > 30) throw new Error(`Expected ${expected}, and found ${await readOrder()}`);
      await page.waitForTimeout(100);
    }
  };
  await rows.nth(3).waitFor();
  await expectOrder('WRLD_EQ GILT_EQ FLNT_EQ BRKL_EQ');

  const handle = page.getByTestId('editable-watchlist-instrument-item-BRKL_EQ').getByTestId('rearrange-instrument-button');
  // What has just appeared takes no touches.
  await page.waitForTimeout(500);
  const box = await handle.boundingBox();
  if (!box) throw new Error('The share has no handle');
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x, y - 160, { steps: 10 });
  await takePicture('dragged');
  await page.mouse.up();
  await expectOrder('WRLD_EQ BRKL_EQ GILT_EQ FLNT_EQ');
  await handle.press('ArrowUp');
  await expectOrder('BRKL_EQ WRLD_EQ GILT_EQ FLNT_EQ');

  await page.reload();
  await page.getByTestId('screen-home').waitFor();
  await page.getByText('Long run').click();
  const first = page.getByTestId(/^watchlist-instrument-/).first();
  await first.getByText('Brackley Motors').waitFor();
}
