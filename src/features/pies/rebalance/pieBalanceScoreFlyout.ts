import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { PieId } from '@/core/schemas/pies';
import { extractPieBalanceScore } from '../pieFacts';
import { getPie, getPieName } from '../pieStore';

/** How far the pie has drifted from its targets, and what can be done about it. */
export const pieBalanceScoreFlyout = registerFlyout<{ pieId: PieId }>({
  id: 'pieBalanceScore',
  header: {
    getTitle: (translate, { pieId }) => translate(`pies.balance-score.${extractPieBalanceScore(getPie(pieId))}.title`),
    getDescription: (_translate, { pieId }) => getPieName(pieId),
  },
  content: lazy(() => import('./PieBalanceScoreFlyoutContent').then((module) => module.PieBalanceScoreFlyoutContent)),
});
