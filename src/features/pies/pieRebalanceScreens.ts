import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import { ensurePieActionIsComplete } from './pieActions';
import { PieRebalanceScreens } from './pieScreenIds';
import { getPieName } from './pieStore';

type Params = { pieId: PieId; sourceUI: string };

/** What would be sold and bought to bring the pie back to its targets. */
export const pieRebalanceScreen = registerScreen<Params>({
  id: 'pieRebalance',
  header: { getTitle: (translate) => translate('UIControls.rebalance'), getDescription: (_translate, { pieId }) => getPieName(pieId) },
  layouts: LayoutPresets.SingleColumn(PieRebalanceScreens),
  onWillOpen: async ({ pieId }) => ({
    continue: ensureIsCustomerReadyToTrade('pies') && ensurePieActionIsComplete(pieId) && (await ensureAccountHasUnrestrictedTrading()),
  }),
  content: lazy(() => import('./rebalance/PieRebalanceScreenContent').then((module) => module.PieRebalanceScreenContent)),
});

/** Offers it to who has just changed the targets. */
export const pieSuggestRebalanceScreen = registerScreen<Params>({
  id: 'pieSuggestRebalance',
  header: { getLabel: (translate) => translate('pie.suggest-rebalance.title') },
  layouts: LayoutPresets.SingleColumn(PieRebalanceScreens),
  onWillOpen: () => ({ continue: ensureIsCustomerReadyToTrade('pies') }),
  onDidOpen: ({ pieId, sourceUI }) => AmplitudeLogger.logEvent('pies-step-suggest-rebalance', { pieId, sourceUI }),
  content: lazy(() => import('./rebalance/PieSuggestRebalanceScreenContent').then((module) => module.PieSuggestRebalanceScreenContent)),
});
