import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { getIsPieAutoInvestActive, getPieName } from './pieStore';

/** Where the customer looks after the plan that a pie has, running or paused. */
export const pieAutoInvestScreen = registerScreen<{ pieId: PieId; sourceUI: string }>({
  id: 'pieAutoInvestScreen',
  header: { getTitle: (translate) => translate('AutoInvest.title'), getDescription: (_, { pieId }) => getPieName(pieId) },
  layouts: LayoutPresets.SingleColumn(),
  onWillOpen: async ({ pieId }) => ({ continue: getIsPieAutoInvestActive(pieId) || (await ensureAccountHasUnrestrictedTrading()) }),
  content: lazy(() => import('./auto-invest/PieAutoInvestScreenContent').then((module) => module.PieAutoInvestScreenContent)),
});
