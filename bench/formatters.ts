/*
 * Formats the same 100,000 amounts with one reused Intl.NumberFormat and with the app's currency
 * preset, and returns the quickest time of the preset divided by that of the bare formatter. The
 * preset is looked up anew for each amount, so the lookup is part of what is timed.
 */
import { NumberFormatters } from '@/core/l10n/numberFormatters';

const AMOUNTS = Array.from({ length: 100_000 }, (_, index) => (index - 50_000) * 1.37);

function measure(format: (value: number) => string): number {
  const start = performance.now();
  // Adding up the lengths uses each result, so the engine can't skip the formatting as dead work.
  let length = 0;
  for (const amount of AMOUNTS) length += format(amount).length;
  if (length === 0) throw new Error('Nothing was formatted');
  return performance.now() - start;
}

/** Both take turns, so that whatever else the machine does hits both; the quickest turn of each counts. */
export async function run(): Promise<{ name: string; value: number; aim: number }> {
  const { format: formatBare } = new Intl.NumberFormat('en-GB', {
    style: 'currency',
    currency: 'GBP',
    currencyDisplay: 'narrowSymbol',
    minimumFractionDigits: 2,
    maximumFractionDigits: 2,
  });
  const quickest = { bare: Infinity, ours: Infinity };
  for (let turn = 0; turn < 8; turn++) {
    quickest.bare = Math.min(quickest.bare, measure(formatBare));
    quickest.ours = Math.min(
      quickest.ours,
      measure((amount) => NumberFormatters.localised.currency['precision-2']('en', 'GBP')(amount)),
    );
  }
  return {
    name: '100,000 amounts, each through its preset, against a bare cached formatter',
    value: quickest.ours / quickest.bare,
    aim: 1.5,
  };
}
