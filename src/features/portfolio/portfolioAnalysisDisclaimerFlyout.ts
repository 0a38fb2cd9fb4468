import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What the customer must know before a text about their money is generated. */
export const portfolioAnalysisDisclaimerFlyout = registerFlyout<{ onDisclaimerAccepted: () => void }>({
  id: 'portfolioAnalysisDisclaimer',
  header: { getTitle: (translate) => translate('label.keep-in-mind') },
  content: lazy(() =>
    import('./ai-analysis/PortfolioAnalysisDisclaimerFlyoutContent').then((module) => module.PortfolioAnalysisDisclaimerFlyoutContent),
  ),
  shouldAvoidKeyboard: false,
});
