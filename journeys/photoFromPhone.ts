import type { Page } from 'playwright-core';
import type { Journey } from './browser';

const address = /\/rest\/v1\/document-hand-overs$/;

/**
 * Zoe sits at a computer, and her passport lies before her phone's camera. She scans the code, types the number beside it, takes a photo that is too small, then a
 * good one, and goes on where she was. Nobody gets anything with the same code again.
 */
export async function photoFromPhone({ page, url, logIn, takePicture }: Journey): Promise<void> {
  const press = async (on: Page, name: string) => {
    await on.waitForTimeout(900);
    await on.getByRole('button', { name, exact: true }).last().click();
  };
  const draw = async (width: number, height: number) =>
    Buffer.from(
      await page.evaluate(
        ([x, y]) => {
          const canvas = Object.assign(document.createElement('canvas'), { width: x, height: y });
          const context = canvas.getContext('2d')!;
          context.fillStyle = '#8ab';
          context.fillRect(0, 0, x!, y!);
          return canvas.toDataURL('image/jpeg').split(',')[1]!;
        },
        [width, height],
      ),
      'base64',
    );

  await page.setViewportSize({ width: 1000, height: 800 });
  await logIn('zoe@example.com');
  await press(page, 'Start');
  await press(page, 'Next');
  const opening = page.waitForResponse((response) => response.request().method() === 'POST' && address.test(response.url()));
  await page.getByTestId('international_passport').click();
  const { secret } = (await (await opening).json()) as { secret: string };
  await page.getByText('Scan this code').waitFor();
  await takePicture('code');

  const scan = async () => {
    const context = await page
      .context()
      .browser()!
      .newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });
    const phone = await context.newPage();
    phone.setDefaultTimeout(25_000);
    await phone.goto(`${url}/send-document#${secret}`);
    return phone;
  };
  const phone = await scan();
  await page.getByText('Go on on your phone').waitFor();
  await takePicture('number');
  await phone.getByLabel('Number on your computer').fill(await page.getByTestId('hand-over-number').innerText());
  await phone.screenshot({ path: 'journeys/pictures/photoFromPhone-question.png' });
  await press(phone, 'Next');
  const choose = async (photo: Buffer) => {
    const choosing = phone.waitForEvent('filechooser');
    await press(phone, 'Choose a file');
    await (await choosing).setFiles({ name: 'passport.jpg', mimeType: 'image/jpeg', buffer: photo });
    await press(phone, 'The photo is clear');
  };
  await choose(await draw(200, 120));
  await phone.getByText('This photo is too small to read').waitFor();
  await press(phone, 'OK');
  await press(phone, 'Choose another');
  await choose(await draw(1200, 760));
  await phone.getByText('It’s on your computer').waitFor();
  await phone.screenshot({ path: 'journeys/pictures/photoFromPhone-sent.png' });

  await page.getByTestId('document-preview').waitFor();
  await takePicture('arrived');
  await press(page, 'Next');
  await page.getByText('Checking your documents', { exact: true }).waitFor();
  const other = await scan();
  await other.getByText('It’s on your computer').waitFor();
}
