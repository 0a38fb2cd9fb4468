import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { SpendingAnalysis } from '../../spendingAnalysisEndpoints';

export const cardsSpendingAnalysisDisclaimerFlyout = registerFlyout<{ onDisclaimerAccepted: () => void }>({
  id: 'cardsSpendingAnalysisDisclaimer',
  header: { getTitle: (translate) => translate('label.keep-in-mind') },
  content: lazy(() =>
    import('./CardsSpendingAnalysisDisclaimerFlyoutContent').then((module) => module.CardsSpendingAnalysisDisclaimerFlyoutContent),
  ),
  shouldAvoidKeyboard: false,
});

/** The analysis, whole. */
export const cardsSpendingAnalysisFlyout = registerFlyout<Pick<SpendingAnalysis, 'id' | 'sections' | 'timeExpiring'>>({
  id: 'cardsSpendingAnalysis',
  header: { getTitle: (translate) => translate('cards.spending-analysis.title') },
  content: lazy(() => import('./CardsSpendingAnalysisFlyoutContent').then((module) => module.CardsSpendingAnalysisFlyoutContent)),
  shouldAvoidKeyboard: false,
});
