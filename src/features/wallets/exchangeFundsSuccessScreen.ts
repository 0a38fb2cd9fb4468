/*
 * Registers the short modal that confirms an exchange, with a layout built from
 * `ExchangeScreenIds` and the title that the exchange screen has too. Amounts arrive as plain
 * numbers with their currencies, so formatting them is left to the lazily loaded content.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ExchangeScreenIds } from './exchangeFundsScreen';

type Amount = { amount: number; currency: string };
export type ExchangeFundsSuccessParams = { convertedFrom: Amount; convertedTo: Amount };

export const exchangeFundsSuccessScreen = registerScreen<ExchangeFundsSuccessParams>({
  id: 'exchangeFundsSuccess',
  header: { getTitle: (translate) => translate('payments.exchange-funds.title') },
  layouts: LayoutPresets.ShortModal(ExchangeScreenIds, { maxWidth: 420 }),
  content: lazy(() => import('./screens/ExchangeFundsSuccessScreen').then((module) => module.ExchangeFundsSuccessScreen)),
});
