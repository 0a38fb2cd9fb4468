import type { Journey } from './browser';

/** What Ada's accounts are worth, by the name and the badge in the header: far enough apart, whatever the prices do. */
const worths: [header: RegExp, from: number, to: number][] = [
  [/^Invest .*PRACTICE/, 45_000, 55_000],
  [/^Invest/, 11_000, 15_000],
  [/^Stocks ISA/, 7_000, 10_000],
];

/** Somebody goes to their ISA, to practice money and back, while the service takes its time: every amount belongs to the account above it, in another tab too. */
export async function accounts({ page, url, logIn, takePicture }: Journey): Promise<void> {
  await logIn();
  const header = page.getByTestId('account-header-logo-button');
  await page.evaluate(() => {
    const frames = new Set<string>();
    const read = (id: string) => document.querySelector<HTMLElement>(`[data-testid="${id}"]`);
    const look = () => {
      const button = read('account-header-logo-button');
      const value = read('account-value')?.innerText;
      if (button && value) frames.add(`${button.ariaLabel} ${button.innerText} | ${value}`);
      requestAnimationFrame(look);
    };
    look();
    Object.assign(globalThis, { frames });
  });
  await page.evaluate(async () => {
    for (const body of [
      { path: '/rest/trading', ms: 1500 },
      { path: '/rest/v1/login', ms: 400 },
    ]) {
      const headers = { 'Content-Type': 'application/json' };
      await fetch('http://localhost:4010/live/control/delay', { method: 'POST', headers, body: JSON.stringify(body) });
    }
  });

  await header.click();
  await page.getByTestId('own-account-item-ISA').click();
  await page.getByRole('button', { name: 'Stocks ISA' }).waitFor();
  // The figures of this one are still on their way when the next is asked for.
  const switchSubSystem = async () => {
    await header.click();
    await page.getByTestId('switch-sub-system').click();
    await page.getByTestId('flyout-switchSubSystemAccountSelector').getByTestId('own-account-item-EQUITY').click();
  };
  await switchSubSystem();
  await page.getByText('This is practice money').waitFor();
  await takePicture('practice');
  await switchSubSystem();
  await page.getByText('This is practice money').waitFor({ state: 'detached' });
  await page.waitForTimeout(2500);

  const frames = await page.evaluate(() => [...(globalThis as unknown as { frames: Set<string> }).frames]);
  const seen = new Set<RegExp>();
  for (const frame of frames) {
    const [name = '', value = ''] = frame.split(' | ');
    const amount = Number(value.replace(/[^\d.]/g, ''));
    const worth = worths.find(([pattern]) => pattern.test(name.replace(/\s+/g, ' ')));
    if (!worth || amount < worth[1] || amount > worth[2]) throw new Error(`Another account's amount: ${frame}`);
    seen.add(worth[0]);
  }
  if (seen.size !== worths.length) throw new Error(`Not every account was seen: ${frames.join(', ')}`);

  const otherTab = await page.context().newPage();
  await otherTab.goto(url);
  await otherTab.getByTestId('account-header-logo-button').click();
  await otherTab.getByTestId('own-account-item-ISA').click();
  await page.getByRole('button', { name: 'Stocks ISA' }).waitFor();
}
