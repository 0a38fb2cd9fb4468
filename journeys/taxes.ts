import type { Page } from 'playwright-core';
import { type Journey, pressLogIn } from './browser';

const readCents = async (page: Page, testId: string) =>
  Math.round(Number((await page.getByTestId(testId).innerText()).replace(/[^\d.]/g, '')) * 100);

/** Theo pays into his cash ISA: first he puts back what he had taken out, and only the rest uses his allowance. */
export async function isaAllowance({ page, press, takePicture }: Journey): Promise<void> {
  const expectLeft = (amount: string) => page.getByTestId('isa-tax-year-allowance-remaining-value').getByText(amount).waitFor();
  await page.getByLabel('E-mail').fill('theo@example.com');
  await page.getByLabel('Password').fill('Practice-1');
  await pressLogIn(page);
  await expectLeft('£11,500.00');
  await page.getByTestId('isa-replaceable-funds').getByText('£1,200.00').waitFor();
  const total = await readCents(page, 'cash-isa-total');
  await takePicture('before');

  await press('deposit-funds-button');
  await press('numpad-suggestion-£2,500');
  await press('deposit-button');
  await press('card-checkout-4242');
  await page.getByText('£2,500.00 is here', { exact: true }).waitFor();
  await press('deposit-done');
  await expectLeft('£10,200.00');
  await page.getByTestId('isa-replaceable-funds').waitFor({ state: 'detached' });
  for (let attempt = 0; (await readCents(page, 'cash-isa-total')) !== total + 250_000; attempt++) {
    if (attempt > 100) throw new Error(`The account was worth ${total}, and is ${await readCents(page, 'cash-isa-total')}`);
    await page.waitForTimeout(100);
  }
  await takePicture('after');
}

/** Percy looks at what went into his pension this year, pays in, and finds it there with the relief that is to come. */
export async function pensionContributions({ page, logIn, press, goBack, takePicture }: Journey): Promise<void> {
  const tile = page.getByTestId('sipp-contributed-tile-widget');
  await logIn('percy@example.com');
  await tile.getByText('£').waitFor();
  const before = await readCents(page, 'sipp-contributed-tile-widget');
  await tile.click();
  await page.getByTestId('top-up-pending-tax-relief').getByText('£').waitFor();
  const pending = await readCents(page, 'top-up-pending-tax-relief');
  await takePicture('before');
  await page.keyboard.press('Escape');

  await press('tab-button-more');
  await press('manage-funds');
  await press('deposit');
  await press('deposit-button');
  await press('I confirm');
  await press('card-checkout-4242');
  await page.getByText('£100.00 is here', { exact: true }).waitFor();
  await press('deposit-done');
  await goBack();

  await press('tab-button-home');
  await tile.click();
  await page.getByTestId('sipp-contributions-deposits-amount').getByText('£').waitFor();
  const [after, pendingAfter] = [
    await readCents(page, 'sipp-contributions-deposits-amount'),
    await readCents(page, 'top-up-pending-tax-relief'),
  ];
  if (after !== before + 10_000 || pendingAfter !== pending + 2500) {
    throw new Error(`${before} and ${pending} became ${after} and ${pendingAfter}`);
  }
  await takePicture('after');
}

/** Greta has married: she gives one order for two, loses the answer, and gives it once all the same. */
export async function taxExemption({ page, logIn, press, takePicture, network }: Journey): Promise<void> {
  await logIn('greta@example.com');
  await press('tab-button-more');
  await press('tax-overview');
  await page
    .getByTestId('tax-exemption-rest')
    .getByText(/^€1\d\d\.\d\d$/)
    .waitFor();
  await takePicture('overview');

  await press('tax-exemption-limit');
  await press('marital-status');
  await press('Married');
  await press('add-spouse');
  await page.getByTestId('input-firstName').fill('Maximiliane');
  await page.getByTestId('input-lastName').fill('von Hohenstein-Wallenrodt');
  await press('next-button');
  await page.getByTestId('birthday-input').fill('10051990');
  await press('Next');
  await page.getByTestId('input-tax-id').fill('47036892816');
  await press('Save');
  await page.getByText('Maximiliane von Hohenstein-Wallenrodt').waitFor();
  await page.getByTestId('tax-exemption-amount').fill('1500');
  await page.getByText('Save €1,500 for').waitFor();
  await takePicture('order');

  let sent = 0;
  network.decide = ({ path, method }) => {
    const isOrder = method === 'POST' && path.endsWith('/customers/exemption');
    if (isOrder) sent++;
    return isOrder ? { fault: 'cut' } : {};
  };
  await press('save-tax-exemption');
  await page.getByText('Your exemption order is in place').waitFor();
  if (sent !== 1) throw new Error(`The order was sent ${sent} times`);
  await press('close-button');
  await page
    .getByTestId('tax-exemption-rest')
    .getByText(/^€1,\d{3}\.\d\d$/)
    .waitFor();
}
