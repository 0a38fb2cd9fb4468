import type { Page } from 'playwright-core';
import type { Journey } from './browser';

/** What a phone tells the app when a push is tapped. */
const tapPush = (page: Page, push: object) =>
  page.evaluate((detail) => void window.dispatchEvent(new CustomEvent('push-tapped', { detail })), push);

/** Somebody taps a push about their ISA while another account is on display: the fund opens in the ISA. One about an account that is gone says so. */
export async function followPush({ page, logIn, takePicture, network }: Journey): Promise<void> {
  await logIn();
  const target = { screen: 'instrument', payload: { ticker: 'WRLD_EQ' } };
  await network.control('message', {
    customerId: 1,
    key: 'dividend-paid',
    keyContext: { ticker: 'WRLD_EQ', instrument: 'Meridian All-World Index Fund', amount: { amount: 41.16, currency: 'GBP' } },
    more: { id: 'dividend', accountId: 102, type: 'dividend', important: true, navigation: target },
  });
  const navigation = JSON.stringify(target);
  await tapPush(page, { i: 'dividend', name: 'dividend', acc: 102, navigation });
  await page.getByTestId('screen-instrument').getByText('Meridian All-World Index Fund').first().waitFor();
  await takePicture('instrument');
  await page.getByTestId('screen-header-back-button').click();
  await page.getByRole('button', { name: 'Stocks ISA' }).waitFor();

  await tapPush(page, { i: 'gone', name: 'order', acc: 999, navigation });
  await page.getByText('This is about another account').waitFor();
  // What was tapped has been seen, and stands there with the rest of the ISA's.
  await page.getByTestId('notification').filter({ hasText: 'has paid you a dividend of £41.16' }).waitFor();
  await takePicture('gone');
}

/** Somebody reads what is new, follows one message and comes back, and wants no more pushes about payments. */
export async function readMessages({ page, press, logIn, takePicture }: Journey): Promise<void> {
  await logIn();
  await page.getByRole('button', { name: 'Notifications, new ones' }).click();
  const rows = page.getByTestId('notification');
  await rows.filter({ hasText: 'You’ve bought' }).first().click();
  await page.getByTestId('screen-instrument').waitFor();
  await page.getByTestId('screen-header-back-button').click();
  await page.getByTestId('tab-social').click();
  await page.getByText('ines.moreau follows you now').waitFor();
  await takePicture('social');

  await page.getByTestId('notification-settings-button').click();
  await page.getByTestId('notification-settings-category-payments').click();
  const push = page.getByRole('switch', { name: /^Push/ });
  // It may stand where the category was pressed.
  await page.waitForTimeout(900);
  await push.and(page.locator('[aria-checked=true]')).click();
  await push.and(page.locator('[aria-checked=false]')).waitFor();
  await takePicture('switched-off');

  await page.reload();
  await page.getByRole('button', { name: 'Notifications', exact: true }).click();
  await press('notification-settings-button');
  await page.getByTestId('notification-settings-category-payments').getByText('In the app', { exact: true }).waitFor();
}
