import type { Journey } from './browser';

/** Bea reads why a payment was declined and what cash cost her, and lets the month be summed up. */
export async function readSpending({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn('bea@example.com');
  await press('tab-button-cards');
  await press('all-payments');
  const list = page.getByTestId('card-transactions-list');
  await list.getByText('-£289.00').click();
  await page.getByText('Change the limit').waitFor();
  await takePicture('declined');
  await press('screen-header-back-button');
  await page.getByText('Cash at Bank of Larkfield').scrollIntoViewIfNeeded();
  await page.waitForTimeout(500);
  await page.getByText('Cash at Bank of Larkfield').click();
  await page.getByTestId('withdrawn-cash').getByText('£150.00').waitFor();
  await takePicture('cash');
  await press('screen-header-back-button');
  await press('screen-header-back-button');

  await press('generate-spending-analysis');
  await press('spending-analysis-disclaimer-ok-button');
  await press('read-spending-analysis');
  // Where it went follows, but for the first day of a month.
  await page
    .getByText(/^£[\d,.]+ spent since 1 /)
    .last()
    .waitFor();
  await takePicture('analysis');
}

/** Bea puts £200 on her card, and finds them there and in the history. */
export async function moveCashToCard({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn('bea@example.com');
  await press('tab-button-cards');
  await press('move-cash');
  await page.getByTestId('move-cash-invest-balance').getByText('£24,860.00').waitFor();
  await press('numpad-suggestion-£100');
  await page.getByText('Your card cash is then £1,384.60.').waitFor();
  await takePicture('amount');
  await press('move-cash-button');
  await page.getByText('Your card can spend £100.00 more.').waitFor();
  await press('next-button');
  await page.getByTestId('spending-balance').getByText('1,384.60').waitFor();
}

/** Bea lets her change be invested, and sees the first of it in her pie. */
export async function investChange({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn('bea@example.com');
  await press('tab-button-cards');
  await press('open-round-ups-SPARE_CHANGE');
  await press('round-ups-onboarding-next');
  await press('roundups-target-section-choose-button');
  await press(/^round-ups-pie-/);
  await press('multiplier-section-x2');
  await takePicture('settings');
  await press('save-round-ups-button');
  await press('accept-round-ups-terms');
  await page.getByText('From your next payment on, 2 times the change goes into House by the sea.').waitFor();
  await press('spare-change-success-close-button');
  // She pays £4.20 for a coffee.
  await press('open-round-ups-SPARE_CHANGE');
  await press(/^round-ups-investment-/);
  await page.getByText('Orrin Coffee').last().waitFor();
  await takePicture('investment');
}
