/*
 * Registers the short modal that shows what an exchange came to, under the id that the exchange
 * screen names in its own layout. The caller hands over both amounts, and the content is loaded
 * lazily.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** One that only the quote tells may be a little off. */
type Amount = { amount: number; currency: string; isQuoted?: boolean };
export type ExchangeFundsSuccessParams = { convertedFrom: Amount; convertedTo: Amount };

export const exchangeFundsSuccessScreen = registerScreen<ExchangeFundsSuccessParams>({
  id: 'exchangeFundsSuccess',
  header: { getTitle: (translate) => translate('payments.exchange-funds.title') },
  layouts: LayoutPresets.ShortModal([], { maxWidth: 420 }),
  content: lazy(() => import('./ExchangeFundsSuccessScreenContent').then((module) => module.ExchangeFundsSuccessScreenContent)),
});
