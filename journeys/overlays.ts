import type { Journey } from './browser';

/** Everything that appears over a screen, on a phone and in a wide window, with the keyboard alone. */
export async function overlays({ page, press, url, takePicture }: Journey): Promise<void> {
  // The one before may still be on its way out.
  const isFocusWithin = (role: string) =>
    page.evaluate((name) => [...document.querySelectorAll(`[role=${name}]`)].at(-1)?.contains(document.activeElement) ?? false, role);

  for (const [width, height] of [
    [390, 844],
    [1000, 760],
  ] as const) {
    await page.setViewportSize({ width, height });
    await page.goto(`${url}/?gallery=Flyouts`);
    for (const [name, role] of [
      ['Explanation', 'dialog'],
      ['Selection', 'dialog'],
      ['Confirmation', 'dialog'],
      ['Form', 'dialog'],
      ['Information', 'dialog'],
      ['Two buttons', 'alertdialog'],
      ['Options', 'dialog'],
    ] as const) {
      await press(name);
      await page.getByRole(role).waitFor();
      await takePicture(`${name.toLowerCase().replaceAll(' ', '-')}-${width}`);
      for (let step = 0; step < 12; step++) {
        await page.keyboard.press('Tab');
        if (await isFocusWithin(role)) continue;
        const focused = await page.evaluate(() => document.activeElement?.outerHTML.slice(0, 200));
        throw new Error(`Tab ${step + 1} left "${name}" at a width of ${width} for ${focused}`);
      }
      await page.keyboard.press('Escape');
      await page.getByRole(role).waitFor({ state: 'detached' });
      const focused = await page.evaluate(() => document.activeElement?.textContent);
      if (focused !== name) throw new Error(`After "${name}" the focus is on "${focused}"`);
    }

    await press('Selection');
    await page.getByRole('radio', { name: 'Swiss franc' }).click();
    await page.getByRole('dialog').waitFor({ state: 'detached' });
    await press('Toast');
    await page.getByRole('status').waitFor();
    await press('With mask');
    await page.getByRole('progressbar', { name: 'Loading' }).waitFor();
    await takePicture(`loader-${width}`);
    await page.getByRole('progressbar', { name: 'Loading' }).waitFor({ state: 'detached' });
    if ((await page.getByTestId('answer').textContent()) !== 'Swiss franc') throw new Error('The choice has not arrived');
  }
}
