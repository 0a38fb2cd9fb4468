import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** What the two pots of an account's cash are for. */
export const spendingPotsOnboardingScreen = registerScreen<{ sourceUI: string }>({
  id: 'spendingPotsOnboarding',
  header: { getLabel: (translate) => translate('spending-pots.onboarding.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() =>
    import('./spending/pots/SpendingPotsOnboardingScreenContent').then((module) => module.SpendingPotsOnboardingScreenContent),
  ),
});
