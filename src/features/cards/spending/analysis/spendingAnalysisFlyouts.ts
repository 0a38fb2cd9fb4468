import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { registerAiDisclaimerFlyout } from '@/core/ui/components/registerAiDisclaimerFlyout';
import type { SpendingAnalysis } from '../../spendingAnalysisEndpoints';

export const cardsSpendingAnalysisDisclaimerFlyout = registerAiDisclaimerFlyout('cardsSpendingAnalysisDisclaimer', async () => ({
  textKey: 'cards.spending-analysis.consent-disclaimer',
  useSetConsent: (await import('../../spendingAnalysisEndpoints')).useSetCardsSpendingAnalysisDisclaimerConsent,
  testID: 'spending-analysis-disclaimer',
}));

/** The analysis, whole. */
export const cardsSpendingAnalysisFlyout = registerFlyout<Pick<SpendingAnalysis, 'id' | 'sections' | 'timeExpiring'>>({
  id: 'cardsSpendingAnalysis',
  header: { getTitle: (translate) => translate('cards.spending-analysis.title') },
  content: lazy(() => import('./CardsSpendingAnalysisFlyoutContent').then((module) => module.CardsSpendingAnalysisFlyoutContent)),
});
