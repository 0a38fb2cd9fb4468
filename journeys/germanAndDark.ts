import type { Journey } from './browser';

/** Ada would rather have it in German, and dark. What she was looking for is still there, and so are her choices the next time. */
export async function germanAndDark({ page, logIn, press, takePicture }: Journey): Promise<void> {
  const isDark = () =>
    page.waitForFunction(() => {
      const screen = document.querySelector('[data-testid="screen-settings"], [data-testid="screen-more"]');
      return screen !== null && getComputedStyle(screen).backgroundColor === 'rgb(15, 17, 23)';
    });
  await logIn();
  await press('tab-button-search');
  const search = page.getByTestId('search-field');
  await search.click();
  await page.keyboard.type('cade');
  await page.getByTestId('instrument-search-result-CDN3_EQ').waitFor();
  await press('tab-button-more');
  await press('settings');

  await press('language');
  await press('language-de');
  await page.getByRole('heading', { name: 'Sprache' }).waitFor();
  await page.getByTestId('screen-header-back-button').last().click();
  await page.getByText('Datenschutz und Sicherheit').waitFor();
  await press('theme');
  await press('theme-dark');
  await page.getByTestId('screen-header-back-button').last().click();
  await isDark();
  await takePicture('settings');

  await page.getByRole('tab', { name: 'Suche' }).click();
  await page.getByTestId('instrument-search-result-CDN3_EQ').waitFor();
  await takePicture('search');

  await page.reload();
  await page.getByRole('tab', { name: 'Mehr' }).click();
  await page.getByText('Geld verwalten').waitFor();
  await isDark();
}
