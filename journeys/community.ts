import type { Page } from 'playwright-core';
import type { Journey } from './browser';

/** What has just appeared takes no touches. */
async function press(page: Page, text: string): Promise<void> {
  const button = page.getByText(text, { exact: true }).last();
  await button.waitFor();
  await page.waitForTimeout(500);
  await button.click();
}

export async function openCommunity({ page, logIn }: Pick<Journey, 'page' | 'logIn'>): Promise<void> {
  await logIn();
  await page.getByTestId('tab-button-social').click();
  await page.getByTestId('social-terms-guard').first().click();
  await press(page, 'I confirm');
  await page.getByTestId('social-terms-guard').waitFor({ state: 'detached' });
}

/** Somebody begins a post, is called away, finds it again with its picture, sends it, sees it above all others, and thinks better of it. */
export async function writePost({ page, logIn, takePicture }: Journey): Promise<void> {
  await openCommunity({ page, logIn });
  const write = async () => {
    await page.getByTestId('create-post-button').click();
    await page.getByTestId('post-in-dividends').click();
  };
  await write();
  const title = page.getByTestId('create-post-title-input');
  await title.fill('It smells of bread for a mile');
  await page.getByTestId('create-post-text-input').fill('Open day at the third mill. I hold a little of $ALDR, and a warm loaf.');
  const choosing = page.waitForEvent('filechooser');
  await page.getByTestId('upload-post-image').click();
  await (await choosing).setFiles({ name: 'mill.png', mimeType: 'image/png', buffer: await page.screenshot() });
  await page.getByRole('button', { name: 'Delete' }).waitFor();
  await takePicture('written');
  await page.getByTestId('screen-header-back-button').click();
  await press(page, 'Keep it for later');
  await page.getByTestId('post-in-dividends').waitFor();

  await page.reload();
  await write();
  await page.getByRole('button', { name: 'Delete' }).waitFor();
  if ((await title.inputValue()) !== 'It smells of bread for a mile') throw new Error('The post that was begun is gone');
  await page.waitForTimeout(500);
  await page.getByTestId('submit-post-button').click();

  const post = page.locator('[data-testid^=post-]').filter({ hasText: 'It smells of bread for a mile' }).first();
  await post.getByTestId('post-image').waitFor();
  await takePicture('sent');
  await post.getByTestId('more-button').click();
  await press(page, 'Delete');
  await press(page, 'Delete');
  await post.waitFor({ state: 'detached' });
}
