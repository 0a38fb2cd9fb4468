import type { Journey } from './browser';

/** Stands in for the platform that shows the videos: each lasts two seconds. */
const player = `<script>
addEventListener('message', () => {
  const tell = (message) => parent.postMessage(JSON.stringify(message), '*');
  tell({ event: 'onReady' });
  tell({ event: 'infoDelivery', info: { duration: 2, playerState: 1, playbackRate: 1 } });
});</script>`;

/**
 * Karl fails the test for CFDs and has to wait. Neither starting the app anew nor pressing again leads past that, but the videos do:
 * then he passes, and comes to the terms.
 */
export async function learnCfds({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await page.route('https://www.youtube-nocookie.com/**', (route) => route.fulfill({ contentType: 'text/html', body: player }));
  /** The right answer is the first, but to the question on leverage; the last is always wrong. */
  const takeTest = async (isRight: boolean) => {
    await page.getByText('Do you know CFDs?').last().waitFor();
    await press('Next');
    for (let place = 1; place <= 5; place++) {
      const step = page.getByTestId(`account-setup-step-random-cfd-question-${place}`);
      await step.waitFor();
      const isOnLeverage = (await step.getByRole('radio').first().innerText()).includes('£');
      const answers = step.getByRole('radio');
      await (isRight ? answers.nth(isOnLeverage ? 1 : 0) : answers.last()).click();
      await press('Next');
    }
  };
  await logIn('karl@example.com');
  await press('Start');
  await takeTest(false);
  await page.getByText('See how CFDs work').waitFor();

  await page.reload();
  await page.getByTestId('screen-home').waitFor();
  await press('Start');
  await page.getByText('Videos still to watch: 2').waitFor();
  await press('Retake the test');
  await takePicture('waiting');
  for (const video of ['video-0', 'video-2']) {
    await press(video);
    await press('video-play');
    await page.getByTestId(video).getByText('Watched').waitFor({ state: 'attached' });
    await page.keyboard.press('Escape');
    await page.getByTestId('video-play').waitFor({ state: 'detached' });
  }
  await page.getByText('You can take the test again now').waitFor();
  await takePicture('watched');
  await press('Retake the test');
  await takeTest(true);
  await page.getByTestId('account-setup-step-terms-and-policies').waitFor();
  await takePicture('passed');
}
