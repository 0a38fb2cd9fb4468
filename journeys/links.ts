import type { Journey } from './browser';

/** Somebody opens two links of an e-mail, logged out: one confirms their address, the other leads to their ISA once they are in. */
export async function links({ page, url, logIn }: Journey): Promise<void> {
  await page.goto(`${url}/verify-email?token=abc`);
  await page.getByText('Your e-mail is verified').waitFor();
  if (page.url() !== `${url}/`) throw new Error(`The token is still in the address: ${page.url()}`);
  await page.getByRole('button', { name: 'Done' }).click();

  await page.goto(`${url}/portfolio?tradingType=ISA`);
  const change = page.waitForRequest((request) => request.postData()?.includes('"accountId":102') === true);
  await logIn();
  await change;
}
