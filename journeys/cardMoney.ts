import type { Journey } from './browser';

type Page = Journey['page'];

async function press(page: Page, testId: string | RegExp): Promise<void> {
  const button = page.getByTestId(testId).last();
  await button.waitFor();
  // What has just appeared takes no touches.
  await page.waitForTimeout(500);
  await button.click();
}

/** Bea reads why a payment was declined and what cash cost her, and lets the month be summed up. */
export async function readSpending({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn('bea@example.com');
  await press(page, 'tab-button-cards');
  await press(page, 'all-payments');
  const list = page.getByTestId('card-transactions-list');
  await list.getByText('-£289.00').click();
  await page.getByText('Change the limit').waitFor();
  await takePicture('declined');
  await press(page, 'screen-header-back-button');
  await page.getByText('Cash at Bank of Larkfield').scrollIntoViewIfNeeded();
  await page.waitForTimeout(500);
  await page.getByText('Cash at Bank of Larkfield').click();
  await page.getByTestId('withdrawn-cash').getByText('£150.00').waitFor();
  await takePicture('cash');
  await press(page, 'screen-header-back-button');
  await press(page, 'screen-header-back-button');

  await press(page, 'generate-spending-analysis');
  await press(page, 'spending-analysis-disclaimer-ok-button');
  await press(page, 'read-spending-analysis');
  await page.getByText('Where it went').waitFor();
  await takePicture('analysis');
}

/** Bea puts £200 on her card, and finds them there and in the history. */
export async function moveCashToCard({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn('bea@example.com');
  await press(page, 'tab-button-cards');
  await press(page, 'move-cash');
  await page.getByTestId('move-cash-invest-balance').getByText('£24,860.00').waitFor();
  await press(page, 'numpad-suggestion-£100');
  await page.getByText('Then you have £1,384.60 to spend, at once.').waitFor();
  await takePicture('amount');
  await press(page, 'move-cash-button');
  await page.getByText('Your card can spend £100.00 more.').waitFor();
  await press(page, 'next-button');
  await page.getByTestId('spending-balance').getByText('1,384.60').waitFor();
}

/** Bea lets her change be invested, and sees the first of it in her pie. */
export async function investChange({ page, logIn, takePicture }: Journey): Promise<void> {
  await logIn('bea@example.com');
  await press(page, 'tab-button-cards');
  await press(page, 'open-round-ups-SPARE_CHANGE');
  await press(page, 'round-ups-onboarding-next');
  await press(page, 'roundups-target-section-choose-button');
  await press(page, /^round-ups-pie-/);
  await press(page, 'multiplier-section-x2');
  await takePicture('settings');
  await press(page, 'save-round-ups-button');
  await press(page, 'accept-round-ups-terms');
  await page.getByText('From your next payment on, 2 times the change goes into House by the sea.').waitFor();
  await press(page, 'spare-change-success-close-button');
  // She pays £4.20 for a coffee.
  await press(page, 'open-round-ups-SPARE_CHANGE');
  await press(page, /^round-ups-investment-/);
  await page.getByText('Orrin Coffee').last().waitFor();
  await takePicture('investment');
}
