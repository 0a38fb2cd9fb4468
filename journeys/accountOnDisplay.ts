import type { BrowserContext, Page } from 'playwright-core';

/** What the accounts are worth, by the name and the badge in the header: far enough apart, whatever the prices do. */
const worths: [account: string, header: RegExp, from: number, to: number][] = [
  ['practice', /^Invest .*PRACTICE/, 45_000, 55_000],
  ['invest', /^Invest/, 11_000, 25_000],
  ['isa', /^Stocks ISA/, 7_000, 10_000],
  ['crypto', /^Crypto/, 2_000, 4_500],
];

/** Runs in the page: the header and the amount, as "Invest | £12,500.00". */
function readFrame(): string | undefined {
  const button = document.querySelector<HTMLElement>('[data-testid="account-header-logo-button"]');
  const value = document.querySelector<HTMLElement>('[data-testid="account-value"]')?.innerText;
  const name = button?.querySelector('img')?.alt || button?.ariaLabel;
  return value && name ? `${name} ${button.innerText} | ${value}` : undefined;
}

/** Rejects an amount that is another account's. */
function toAccount(frame: string): string {
  const [name = '', value = ''] = frame.split(' | ');
  const amount = Number(value.replace(/[^\d.]/g, ''));
  const [account, , from = 0, to = 0] = worths.find(([, header]) => header.test(name.replace(/\s+/g, ' '))) ?? [];
  if (!account || amount < from || amount > to) throw new Error(`Another account's amount: ${frame}`);
  return account;
}

/** The account that the page shows, "welcome", or nothing while neither is there. */
export async function readAccount(page: Page): Promise<string | undefined> {
  if (await page.evaluate(() => document.querySelector('input[type="password"]') !== null)) return 'welcome';
  const frame = await page.evaluate(readFrame);
  return frame && toAccount(frame);
}

/** Looks at all that the pages show from their next loading on: at whose accounts, and at amounts that were another's. */
export async function watchAccounts(context: BrowserContext): Promise<{ seen: Set<string>; faults: string[] }> {
  const seen = new Set<string>();
  const faults: string[] = [];
  await context.exposeFunction('tellFrame', (frame: string) => {
    try {
      seen.add(toAccount(frame));
    } catch (error) {
      faults.push(String(error));
    }
  });
  const watch = (read: typeof readFrame) => {
    const told = new Set<string>();
    const look = () => {
      const frame = read();
      if (frame && !told.has(frame)) (globalThis as unknown as { tellFrame: (text: string) => void }).tellFrame(frame);
      if (frame) told.add(frame);
    };
    const changes = new MutationObserver(() => requestAnimationFrame(look));
    changes.observe(document, { subtree: true, childList: true, characterData: true });
  };
  await context.addInitScript({ content: `(${watch})(${readFrame})` });
  return { seen, faults };
}
