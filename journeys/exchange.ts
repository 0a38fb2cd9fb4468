import type { Journey } from './browser';

/** Somebody turns pounds into euros and back, finds every cent where it should be, and then lets the rest earn interest. */
export async function exchange({ page, logIn, press, takePicture }: Journey): Promise<void> {
  await logIn('hana@example.com');
  await page.getByRole('tab', { name: 'Portfolio' }).click();
  await page.getByRole('button', { name: /^Cash/ }).click();
  await page.getByText('Cash for investing').click();

  const findWallet = (code: string) => page.getByTestId('tab-content-invest').getByTestId(`currency-wallet-${code}`);
  const readCents = async (code: string) => {
    const text = await findWallet(code).innerText();
    const [amount = ''] = /[-−]?[£€$][\d,.]+/.exec(text) ?? [];
    return Math.round(Number(amount.replace(/[^\d.]/g, '')) * 100) * (/^[-−]/.test(amount) ? -1 : 1);
  };
  const expectCents = async (code: string, expected: number) => {
    for (let attempt = 0; (await readCents(code)) !== expected; attempt++) {
      if (attempt > 30) throw new Error(`Expected ${expected} cents in ${code}, and found ${await readCents(code)}`);
      await page.waitForTimeout(100);
    }
  };
  /** Gives what was sold and what came of it, as the receipt says. */
  const convert = async (from: string, amount: string): Promise<[sold: number, bought: number]> => {
    await findWallet(from).click();
    await page.getByTestId('wallet-convert-button').click();
    await page.getByTestId('exchange-from-amount').fill(amount);
    await page.getByText(/^You sell .*, fee included/).waitFor();
    await takePicture(`from-${from}`);
    await press('exchange-funds-button');
    const receipt = await page.getByText(/^You have converted/).innerText();
    await page.getByTestId('next-button').click();
    const [sold = NaN, bought = NaN] = [...receipt.matchAll(/[\d,]+\.\d\d/g)].map(([text]) =>
      Math.round(Number(text.replace(',', '')) * 100),
    );
    return [sold, bought];
  };

  await findWallet('EUR').waitFor();
  const [pounds, euros] = [await readCents('GBP'), await readCents('EUR')];
  const [soldPounds, boughtEuros] = await convert('GBP', '1000');
  await expectCents('GBP', pounds - soldPounds);
  await expectCents('EUR', euros + boughtEuros);
  const [soldEuros, boughtPounds] = await convert('EUR', '500');
  await expectCents('EUR', euros + boughtEuros - soldEuros);
  await expectCents('GBP', pounds - soldPounds + boughtPounds);

  await findWallet('GBP').click();
  await page.getByTestId('wallet-interest-button').click();
  await page.getByTestId('interest-on-cash-consent-checkbox').click();
  await press('enable-interest-on-cash-button');
  await page.getByText('Interest is on').waitFor();
  await page.getByTestId('interest-enabled-done-button').click();
  await page.getByTestId('interest-on-cash-stats-daily-interest-value').getByText('£').waitFor();
  await takePicture('interest');
}
