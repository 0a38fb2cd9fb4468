import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { PieId } from '@/core/schemas/pies';
import { getPieName } from '../pieStore';
import { getPieBalance } from '../refusedPieOrders';

/** How far the pie has drifted from its targets, and what can be done about it. */
export const pieBalanceScoreFlyout = registerFlyout<{ pieId: PieId }>({
  id: 'pieBalanceScore',
  header: {
    getTitle: (translate, { pieId }) => translate(`pies.balance-score.${getPieBalance(pieId).score}.title`),
    getDescription: (_translate, { pieId }) => getPieName(pieId),
  },
  content: lazy(() => import('./PieBalanceScoreFlyoutContent').then((module) => module.PieBalanceScoreFlyoutContent)),
});
