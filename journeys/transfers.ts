import type { Page } from 'playwright-core';
import type { Journey } from './browser';

/** Draws a wave across the pad. */
async function sign(page: Page): Promise<void> {
  const pad = page.getByTestId('signature-pad');
  // Its canvas takes the finger once it has a size.
  await pad.locator('iframe').contentFrame().locator('canvas[width]').waitFor();
  await page.waitForTimeout(700);
  const { x, y, width, height } = (await pad.boundingBox())!;
  await page.mouse.move(x + width * 0.2, y + height / 2);
  await page.mouse.down();
  for (let step = 0; step <= 40; step++) {
    await page.mouse.move(x + width * (0.2 + step * 0.015), y + height * (0.5 + 0.2 * Math.sin(step / 3)));
  }
  await page.mouse.up();
}

/** How much of a picture is dark, and how much is white. */
const measureInk = (page: Page, picture: string) =>
  page.evaluate(async (source) => {
    const image = new Image();
    image.src = source;
    await image.decode();
    const canvas = Object.assign(document.createElement('canvas'), { width: image.width, height: image.height });
    const context = canvas.getContext('2d')!;
    context.drawImage(image, 0, 0);
    const { data } = context.getImageData(0, 0, image.width, image.height);
    let [dark, white] = [0, 0];
    for (let index = 0; index < data.length; index += 4) {
      const light = (data[index]! + data[index + 1]! + data[index + 2]!) / 3;
      if (data[index + 3] === 255 && light < 60) dark++;
      if (data[index + 3] === 255 && light === 255) white++;
    }
    return { dark: (4 * dark) / data.length, white: (4 * white) / data.length };
  }, picture);

/** Sara lists what she holds elsewhere, signs, and finds it under way. */
export async function bringPortfolio({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn('sara@example.com');
  await press('tab-button-more');
  await press('portfolio-transfers');
  await press('start-incoming-transfer');
  await page.getByTestId('broker-search').fill('kest');
  await press('broker-item-Kestrow Invest');
  await page.getByTestId('broker-client-id').fill('KE-204881');
  await press('transfer-next');
  await press('IN_SPECIE');
  await press('transfer-next');
  await page.getByText('You’ll be number 214').waitFor();
  await press('transfer-next');

  await press('see-transfer-form');
  await page.getByTestId('search-field').last().fill('alder');
  await press('ALDR • Share • Meridian');
  await page.getByTestId('holding-price').waitFor();
  for (const key of ['8', '4']) await page.getByRole('button', { name: key, exact: true }).last().click();
  await press('save-holding');
  await page.getByTestId('transfer-holding-ALDR_EQ').getByText('84 at').waitFor();
  await takePicture('holdings');

  await press('see-transfer-form');
  // Faded until the form can be read.
  await page.locator('[data-testid="sign-transfer-form"]:not([aria-disabled="true"])').waitFor();
  await press('sign-transfer-form');
  await sign(page);
  await press('signature-confirm');
  await press('success-screen-done-button');
  await page.getByText('The form is on its way').waitFor();
  await takePicture('under-way');
}

/** Ragna is asked at her log-in whether her holdings may leave. She signs, with the phone turned on the way, and once. */
export async function leaveWithPortfolio({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await page.emulateMedia({ colorScheme: 'dark' });
  const signatures: string[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/accept-consent') && request.method() === 'PUT') signatures.push(request.postDataJSON().signatureDataUrl);
  });
  await logIn('ragna@example.com');
  await press('see-outgoing-transfer');
  await page.getByTestId('portfolio-transfer-cash').waitFor();
  await press('transfer-next');
  await page.locator('[data-testid="sign-transfer-form"]:not([aria-disabled="true"])').waitFor();
  await press('sign-transfer-form');
  // An empty pad sends nothing.
  await press('signature-confirm');
  await sign(page);
  await page.setViewportSize({ width: 844, height: 390 });
  await page.waitForTimeout(900);
  await page.setViewportSize({ width: 390, height: 844 });
  await page.waitForTimeout(900);
  await takePicture('signed');
  await press('signature-confirm');
  await press('success-screen-done-button');

  const [signature = '', ...others] = signatures;
  const { dark, white } = await measureInk(page, signature);
  if (others.length > 0 || dark < 0.005 || white < 0.5) throw new Error(`${others.length + 1} signatures, ${dark} dark, ${white} white`);
  await press('tab-button-more');
  await press('portfolio-transfers');
  await page.getByRole('tab', { name: 'Outgoing' }).click();
  await page.getByText('Both brokers check it').waitFor();
}
