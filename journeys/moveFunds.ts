import type { Journey } from './browser';

/** Somebody moves money from their invest account to their ISA and back, while the connection breaks again and again, and not a penny is gone. */
export async function moveFunds({ page, logIn, press, takePicture, network }: Journey): Promise<void> {
  await logIn();
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByTestId('manage-funds').click();

  const readCents = async (testId: string) => Math.round(Number((await page.getByTestId(testId).innerText()).replace(/[^\d.]/g, '')) * 100);
  const readFree = async () => [await readCents('move-funds-from-balance'), await readCents('move-funds-to-balance')] as const;
  const expectFree = async (expected: readonly number[]) => {
    for (let attempt = 0; String(await readFree()) !== String(expected); attempt++) {
      if (attempt > 30) throw new Error(`Expected ${expected} pence to be free, and found ${await readFree()}`);
      await page.waitForTimeout(100);
    }
  };
  const move = async (amount: string) => {
    await page.getByTestId('move-funds-from-amount').fill(amount);
    await press('move-funds-button');
    await press('move-funds-success-done-button');
    await press('move-funds');
  };

  await press('move-funds');
  await page.getByTestId('move-funds-from-balance').waitFor();
  const [invest, isa] = await readFree();
  await page.getByTestId('move-funds-from-amount').fill('250.37');
  await page.getByText(/Uses up to £250.37 of your ISA allowance/).waitFor();
  await takePicture('to-isa');
  await move('250.37');
  await expectFree([invest - 25037, isa + 25037]);

  // The browser then sends it once more by itself.
  network.decide = ({ path }) => (path.endsWith('/move/funds') ? { fault: 'unanswered' } : {});
  await press('move-funds-swap-button');
  await move('250.37');
  await expectFree([invest, isa]);

  await page.getByTestId('move-funds-from-amount').fill(((invest + 1) / 100).toFixed(2));
  await page.getByText(/^You can move up to £/).waitFor();
  await takePicture('too-much');
}
