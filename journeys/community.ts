import type { Journey } from './browser';

export async function openCommunity({ page, logIn, press }: Pick<Journey, 'page' | 'logIn' | 'press'>): Promise<void> {
  await logIn();
  await page.getByTestId('tab-button-social').click();
  await page.getByTestId('social-terms-guard').first().click();
  await press('I confirm');
  await page.getByTestId('social-terms-guard').waitFor({ state: 'detached' });
}

/** Somebody begins a post, is called away, finds it again with its picture, sends it, sees it above all others, and thinks better of it. */
export async function writePost({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await openCommunity({ page, logIn, press });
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
  await press('Keep it for later');
  await page.getByTestId('post-in-dividends').waitFor();

  await page.reload();
  await write();
  await page.getByRole('button', { name: 'Delete' }).waitFor();
  if ((await title.inputValue()) !== 'It smells of bread for a mile') throw new Error('The post that was begun is gone');
  await press('submit-post-button');

  const post = page.locator('[data-testid^=post-]').filter({ hasText: 'It smells of bread for a mile' }).first();
  await post.getByTestId('post-image').waitFor();
  await takePicture('sent');
  await post.getByTestId('more-button').click();
  await press('Delete');
  await press('Delete');
  await post.waitFor({ state: 'detached' });
}
