import { registerAiDisclaimerFlyout } from '@/core/ui/components/registerAiDisclaimerFlyout';

export const portfolioAnalysisDisclaimerFlyout = registerAiDisclaimerFlyout('portfolioAnalysisDisclaimer', async () => ({
  textKey: 'portfolio-analysis.disclaimer',
  useSetConsent: (await import('../aiAnalysisEndpoints')).useSetPortfolioAnalysisDisclaimerConsent,
  testID: 'portfolio-analysis-disclaimer',
}));
