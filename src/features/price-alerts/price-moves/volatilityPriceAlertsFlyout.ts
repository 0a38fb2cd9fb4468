import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type VolatilityPriceAlertsFlyoutProps = {
  showDescription: boolean;
  descriptionTranslationKey: 'price-alert.system.deleted-alerts-description' | 'price-alert.system.auto-alert-description';
};

export const volatilityPriceAlertsFlyout = registerFlyout<VolatilityPriceAlertsFlyoutProps>({
  id: 'volatilityPriceAlerts',
  header: {},
  content: lazy(() => import('./VolatilityPriceAlertsFlyoutContent').then((module) => module.VolatilityPriceAlertsFlyoutContent)),
  getLabel: (translate) => translate('settings.price-alerts.volatility.title'),
});
