/*
 * Registers the promo screen and passes on requests to open it. The content and the decision
 * whether to open both sit behind dynamic imports, so importing this module loads neither.
 */
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** Whose card has nothing to spend is asked to move cash. */
export const spendingPotsMoveCashPromoScreen = registerScreen<{ sourceUI: string }>({
  id: 'spendingPotsMoveCashPromo',
  header: { getLabel: (translate) => translate('spending-pots.move-cash-promo.title') },
  layouts: LayoutPresets.SingleColumn(['spendingPotsMoveCash', 'spendingPotsMoveCashSuccess']),
  content: lazy(() => import('./MoveCashPromoScreenContent').then((module) => module.MoveCashPromoScreenContent)),
});

/**
 * Resolves once the function of the same name has finished, and rejects if its module cannot be
 * loaded.
 */
export const maybeOpenMoveCashPromoScreen = async (params: { sourceUI: string }): Promise<void> =>
  (await import('./offerMovingCash')).maybeOpenMoveCashPromoScreen(params);
