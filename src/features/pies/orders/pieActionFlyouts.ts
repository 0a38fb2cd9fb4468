import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { PieId } from '@/core/schemas/pies';
import { useGetPieActionOrders } from '../pieActionEndpoints';
import type { PieActionOrderStatus } from '../pieSchemas';
import { getPieActionId, getPieInstitutionalPieId, getPieName } from '../pieStore';

/** What is bought and sold for the pie right now. */
export const pieActionOrdersFlyout = registerFlyout<{ pieId: PieId }>({
  id: 'pieActionOrders',
  header: { getTitle: (_translate, { pieId }, presentation) => (presentation === 'modal' ? getPieName(pieId) : undefined) },
  getLabel: (_translate, { pieId }) => getPieName(pieId),
  content: lazy(() => import('./PieActionOrdersFlyoutContent').then((module) => module.PieActionOrdersFlyoutContent)),
  scrollable: false,
  async onWillOpen({ pieId }) {
    const actionId = getPieActionId(pieId);
    if (actionId === undefined) return { continue: false };
    const orders = await useGetPieActionOrders.execute({ path: { pieId, actionId } }, { staleAfterMs: 0 });
    if (!orders.ok) orders.error.handle();
    return { continue: orders.ok };
  },
  onDidOpen: ({ pieId }) =>
    AmplitudeLogger.logEvent('pie-action-status-opened', { pieId, institutionalPieId: getPieInstitutionalPieId(pieId) }),
});

type LegendParams = { pieId: PieId; orderId: number; status: PieActionOrderStatus };

export const pieActionOrderStatusLegendFlyout = registerFlyout<LegendParams>({
  id: 'pieActionOrderStatusLegend',
  header: { getTitle: (translate) => translate('pie.order-status-legend.title') },
  content: lazy(() => import('./PieActionOrderStatusLegendFlyoutContent').then((module) => module.PieActionOrderStatusLegendFlyoutContent)),
  scrollable: false,
  onDidOpen: ({ pieId, orderId, status }) =>
    AmplitudeLogger.logEvent('pie-action-order-status-info-opened', {
      ...{ pieId, orderId, orderStatus: status },
      institutionalPieId: getPieInstitutionalPieId(pieId),
    }),
});
