import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PotType } from '@/core/schemas/wallets';

export type ExchangeFundsParams = {
  sourceUI: string;
  /** Its wallets are converted. */
  potType: PotType;
  /** Of the wallet that the customer came from. */
  currencyCode?: string;
  /** That one is to be filled. */
  isCurrencyCodeToCurrency?: boolean;
  /** What is wanted in it. */
  toAmount?: number;
};

/** Converts cash of one currency to another. */
export const exchangeFundsScreen = registerScreen<ExchangeFundsParams>({
  id: 'exchangeFunds',
  header: { getTitle: (translate) => translate('payments.exchange-funds.title') },
  layouts: LayoutPresets.ShortModal(['exchangeFundsSuccess'], { maxWidth: 420 }),
  content: lazy(() => import('./exchange/ExchangeFundsScreenContent').then((module) => module.ExchangeFundsScreenContent)),
});
