import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What the order of the open ticket comes to. */
export const cfdOrderDetailsFlyout = registerFlyout({
  id: 'cfdOrderDetails',
  header: { getTitle: (translate) => translate('UIControls.orderDetails') },
  content: lazy(() => import('./CfdOrderDetailsFlyoutContent').then((module) => module.CfdOrderDetailsFlyoutContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('cfd-order-details-open'),
});
