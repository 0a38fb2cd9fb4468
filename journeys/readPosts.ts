import type { Journey } from './browser';
import { openCommunity } from './community';

/** Somebody reads the news and a post behind them, comments on it, is answered, likes the answer, and follows who wrote it. */
export async function readPosts({ page, logIn, press, takePicture, network }: Journey): Promise<void> {
  await openCommunity({ page, logIn, press });
  // A post that the news come from opens above them.
  await press('Read the summary');
  await press('I understand');
  await page.getByTestId('news-source-post-10').click();
  const post = page.getByTestId('post-screen');
  await post.getByText('I own a few. I’m not adding any at this price.').waitFor();
  await takePicture('read');

  await post.getByTestId('message-input').fill('What happens to the price after 2041?');
  const sending = page.waitForResponse((response) => response.url().endsWith('/messages/comments'));
  await post.getByTestId('message-submit-button').click();
  const { data } = (await (await sending).json()) as { data: { id: string } };
  await post.getByText('What happens to the price after 2041?', { exact: true }).waitFor();

  await network.control('comment', { on: data.id, by: 'marta', text: 'Nobody knows. That’s why I own only a few.' });
  // Right behind the click, it would be taken for a part of it.
  await page.waitForTimeout(500);
  await post.getByTestId('reload-button').press('Enter');
  const replies = post.getByTestId('replies-summary').filter({ hasText: 'marta.l replied last' });
  await replies.click();
  const reply = post.getByTestId('comment').filter({ hasText: 'Nobody knows.' });
  await reply.getByTestId('message-upvote').click();
  await reply.locator('[aria-pressed=true]').waitFor();
  await takePicture('answered');

  await reply.getByText('marta.l', { exact: true }).click();
  await page.getByTestId('follow-profile').first().click();
  await page.getByTestId('unfollow-profile').first().waitFor();
  await takePicture('followed');
}
