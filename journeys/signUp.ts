import type { Journey } from './browser';

/** Somebody opens an account: their country has a waitlist, their first password has leaked, and then they are at home. */
export async function signUp({ page, press, takePicture }: Journey): Promise<void> {
  await page.getByRole('button', { name: 'Create an account' }).click();

  await press('Norway');
  await press('Next');
  await page.getByText('We’re not taking new customers in Norway yet.').waitFor();
  await takePicture('waitlist');
  await page.keyboard.press('Escape');
  await press('United Kingdom');
  await press('Next');
  await press('trading-type-item-EQUITY');

  const registrations: string[] = [];
  page.on('request', (request) => request.method() === 'POST' && registrations.push(new URL(request.url()).pathname));
  const step = page.getByTestId('screen-signUpCredentials');
  const agreement = page.getByTestId('sign-up-agreement');
  const email = step.getByLabel('E-mail');
  const password = step.getByLabel('Password', { exact: true });
  const create = step.getByRole('button', { name: 'Create account' });
  await email.fill('ada@example.com');
  await password.fill('Password1');
  await agreement.click();
  await create.click();
  await page.getByRole('button', { name: 'Choose another password' }).click();
  await page.getByRole('button', { name: 'Choose another password' }).waitFor({ state: 'detached' });
  await password.fill('Harbour-1');
  // Within a second, two presses count as one.
  await page.waitForTimeout(1000);
  await create.click();
  await page.getByText('There is an account with this e-mail already.').waitFor();
  await page.getByRole('button', { name: 'OK' }).click();

  // The way back changes nothing that was typed.
  await step.getByTestId('screen-header-back-button').click();
  await page.getByTestId('trading-type-item-EQUITY').click();
  await email.fill('wren@example.com');
  await takePicture('credentials');
  registrations.length = 0;
  await create.dblclick();
  await page.getByTestId('screen-home').waitFor();
  await takePicture('home');
  const sent = registrations.filter((path) => path.endsWith('/account-registration'));
  if (sent.length !== 1) throw new Error(`The registration was sent ${sent.length} times`);
}
