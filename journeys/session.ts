import type { Journey } from './browser';

/** Somebody logs in, sees prices move, comes back later and is still logged in. */
export async function session({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn();
  const price = page.getByTestId('price-CDNC_EQ');
  const first = await price.innerText();
  await page.waitForFunction(
    ([id, text]) => document.querySelector(`[data-testid="${id}"]`)?.textContent !== text,
    ['price-CDNC_EQ', first],
  );
  await takePicture('home');
  await page.reload();
  await price.waitFor();
}
