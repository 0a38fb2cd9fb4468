import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** At which price an order waits, and how long. */
export const cryptoTradeSetLimitPriceScreen = registerScreen<{ sourceUI: string }>({
  id: 'cryptoTradeSetLimitPrice',
  header: { getTitle: (translate) => translate('crypto.trade.target-price') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./CryptoTradeSetTargetPriceScreenContent').then((module) => module.CryptoTradeSetTargetPriceScreenContent)),
});
