import type { Journey } from './browser';

const themes = ['light', 'dark', 'navy'];
const widths = [390, 1000];
const control = ':is(button, [role=button], [role=checkbox], [role=link], [role=radio], [role=switch], [role=tab])';

/** A designer looks through the design system: each of its sections has a picture in every theme, as narrow as a phone and as wide as a tablet. */
export async function gallery({ page, url }: Journey): Promise<void> {
  await page.goto(`${url}/?gallery`);
  const list = page.getByTestId('screen-gallery').getByRole('button');
  await list.first().waitFor();
  const sections = await list.allInnerTexts();

  const faults = new Set<string>();
  const lookThrough = async (theme: string, width: number) => {
    const colorScheme = theme === 'light' ? 'light' : 'dark';
    const view = await page
      .context()
      .browser()!
      .newPage({ viewport: { width, height: 1600 }, colorScheme });
    view.setDefaultTimeout(25_000);
    let section = '';
    const report = (fault: string) => faults.add(`${section}, ${theme}, ${width} wide: ${fault}`);
    view.on('pageerror', ({ message }) => report(message));
    view.on('console', (message) => message.type() === 'error' && report(message.text()));

    const open = () => view.goto(`${url}/?gallery&theme=${theme}`);
    await open();
    for (section of sections) {
      try {
        await view.getByTestId('screen-gallery').getByRole('button', { name: section, exact: true }).click();
        await view.mouse.move(0, 0);
        const content = view.getByTestId(`screen-gallery${section}`).locator('> :last-child');
        await content.locator('svg, img, input, [dir]').first().waitFor();
        await view.waitForFunction(() => [...document.images].every((image) => image.naturalWidth > 0));
        if ((await content.getByRole('button', { name: /^$/ }).count()) > 0) report('a button has no name');
        if ((await content.locator(`${control} ${control}`).count()) > 0) report('a button lies within another');
        await view.screenshot({ path: `journeys/pictures/gallery/${section}-${theme}-${width}.png` });
        // A tablet shows the list beside the section.
        const back = view.getByTestId('screen-header-back-button');
        if (await back.isVisible()) await back.click();
      } catch (error) {
        report(String(error));
        await open();
      }
    }
    await view.close();
  };
  await Promise.all(themes.flatMap((theme) => widths.map((width) => lookThrough(theme, width))));
  if (faults.size > 0) throw new Error([...faults].join('\n'));
}
