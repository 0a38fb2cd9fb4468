/*
 * Turns target and price into a translated distance.
 */
import type { Translate } from '@/core/l10n/translate';

/** How far the price has to go. */
export function describePriceTarget(target: number, price: number, translate: Translate, formatChange: (change: number) => string): string {
  // Target 90 at price 100 gives -0.1, told as 0.1 below.
  const change = target / price - 1;
  if (change === 0) return translate('price-alert.target.now');
  return translate(change < 0 ? 'price-alert.target.below' : 'price-alert.target.above', { change: formatChange(Math.abs(change)) });
}
