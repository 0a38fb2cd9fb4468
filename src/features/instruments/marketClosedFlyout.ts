import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** When the market opens again, and its hours. Closes by itself when it does. */
export const marketClosedFlyout = registerFlyout<{ ticker: string | undefined }>({
  id: 'marketClosed',
  header: { getTitle: (translate) => translate('SelectQuantityView.marketClosed') },
  content: lazy(() => import('./markets/MarketClosedFlyoutContent').then((module) => module.MarketClosedFlyoutContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('market-closed-flyout-open'),
});

export const exchangeTradingHoursFlyout = registerFlyout<{ ticker: string; sourceUI: string }>({
  id: 'exchangeTradingHours',
  header: { getTitle: (translate) => translate('market.trading-hours.title') },
  content: lazy(() => import('./markets/MarketClosedFlyoutContent').then((module) => module.TradingHoursFlyoutContent)),
});
