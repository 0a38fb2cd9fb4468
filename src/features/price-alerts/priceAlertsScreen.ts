import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

const CreateButton = lazy(() => import('./alert-list/PriceAlertsScreenContent').then((module) => module.PriceAlertsScreenCreateButton));

/** All that the account is told of. */
export const priceAlertsScreen = registerScreen({
  id: 'priceAlerts',
  header: { getTitle: (translate) => translate('price-alerts.title'), buttons: [CreateButton] },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./alert-list/PriceAlertsScreenContent').then((module) => module.PriceAlertsScreenContent)),
});
