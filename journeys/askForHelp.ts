/*
 * Plays a support conversation in which each side waits for the other: `write` sends a message and
 * `read` holds the journey until the expected reply stands in the chat. The replies are compared
 * word for word, so a changed text in the service or the app stops it here.
 */
import type { Journey } from './browser';

/** Ada's withdrawal hasn't arrived: the bot has two articles, a person wants to see a picture, and she says how it was. */
export async function askForHelp({ page, logIn, press, takePicture }: Journey): Promise<void> {
  const write = async (text: string) => {
    await page.getByTestId('message-input').fill(text);
    await press('message-submit-button');
  };
  // Looks only inside chat messages, so the same words on a button or in a list don't count as a
  // reply.
  const read = (text: string) => page.getByTestId('chat-message').getByText(text, { exact: true }).waitFor();

  await logIn();
  await page.getByTestId('tab-button-more').click();
  await press('Contact us');
  await page.getByText('How can we help?').waitFor();
  await press('Start a new conversation');
  await read('Hello Ada! What can we help you with?');
  await write('Where is my withdrawal?');

  await page.getByText('When a withdrawal comes back').click();
  await page.getByText('Did this help?').waitFor();
  await takePicture('article');
  await press('No');
  await press('Yes');
  await page.getByText('Thank you!').waitFor();
  await press('Back');
  await takePicture('bot');

  await press('Talk to a person');
  await read('Could you show me what it is about? A picture of a statement is enough.');
  await press('Upload');
  // Listening starts before the click, because a chooser that opens before anyone waits for it
  // would be missed.
  const choosing = page.waitForEvent('filechooser');
  await page.getByText('Choose a photo').click();
  await (await choosing).setFiles({ name: 'statement.png', mimeType: 'image/png', buffer: await page.screenshot() });
  // The button shows that the picture has been taken up; only then is the message sent.
  await page.getByRole('button', { name: 'Delete' }).waitFor();
  await write('Here it is');
  await read('Thank you, that’s what I needed. You hear from us tomorrow.');
  await page.getByTestId('chat-image').waitFor();
  await takePicture('person');

  await press('No, that’s all');
  await press('Good');
  await read('Thank you for your feedback!');
  await press('Back');
  await page.getByTestId('support-chat-conversation').getByText('Where is my withdrawal?').waitFor();
}
