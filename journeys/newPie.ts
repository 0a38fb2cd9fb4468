import type { Page } from 'playwright-core';
import type { Journey } from './browser';

/** What has just appeared takes no press yet. */
export async function press(page: Page, testId: string): Promise<void> {
  await page.getByTestId(testId).first().waitFor();
  await page.waitForTimeout(500);
  await page.getByTestId(testId).first().click();
}

/** Somebody without pies comes to where a first one is chosen. */
export async function beginNewPie({ page, logIn }: Pick<Journey, 'page' | 'logIn'>): Promise<void> {
  await logIn('juno@example.com');
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await press(page, 'portfolio-create-pie-cta');
  const agree = page.getByRole('button', { name: 'I understand' });
  await agree.waitFor();
  await page.waitForTimeout(500);
  await agree.click();
  await page.getByTestId('institutional-pie-whole-world').waitFor();
}

/** Of a new plan: from the account's cash. */
export async function payFirstDeposit(page: Page): Promise<void> {
  await press(page, 'deposit-method-ACCOUNT_CASH');
  const invest = page.getByRole('button', { name: 'Invest £100.00' });
  await invest.waitFor();
  await page.waitForTimeout(500);
  await invest.click();
  await page.getByTestId('pie-autoinvest-widget').getByText('£100.00').waitFor();
}
