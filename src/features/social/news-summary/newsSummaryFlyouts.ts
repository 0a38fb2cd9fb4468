import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { registerAiDisclaimerFlyout } from '@/core/ui/components/registerAiDisclaimerFlyout';

export const socialNewsAiSummaryDisclaimerFlyout = registerAiDisclaimerFlyout('socialNewsAiSummaryDisclaimer', async () => ({
  textKey: 'social.news-summarizer.disclaimer',
  useSetConsent: (await import('../newsSummary')).useSetNewsSummaryDisclaimerConsent,
  testID: 'ai-news-summary-disclaimer',
}));

export const socialNewsAiSummaryFlyout = registerFlyout<{ title: string }>({
  id: 'socialNewsAiSummary',
  header: {
    getTitle: (_translate, { title }) => title,
    buttons: [lazy(() => import('./ShareButton').then((module) => module.ShareButton))],
  },
  content: lazy(() => import('./SocialNewsAiSummaryFlyoutContent').then((module) => module.SocialNewsAiSummaryFlyoutContent)),
});
