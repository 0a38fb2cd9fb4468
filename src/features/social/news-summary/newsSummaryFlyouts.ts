import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** Says once what a generated text is worth. */
export const socialNewsAiSummaryDisclaimerFlyout = registerFlyout<{ onDisclaimerAccepted: () => void }>({
  id: 'socialNewsAiSummaryDisclaimer',
  header: { getTitle: (translate) => translate('label.keep-in-mind') },
  content: lazy(() =>
    import('./SocialNewsAiSummaryDisclaimerFlyoutContent').then((module) => module.SocialNewsAiSummaryDisclaimerFlyoutContent),
  ),
  shouldAvoidKeyboard: false,
});

export const socialNewsAiSummaryFlyout = registerFlyout<{ title: string }>({
  id: 'socialNewsAiSummary',
  header: {
    getTitle: (_translate, { title }) => title,
    buttons: [lazy(() => import('./ShareButton').then((module) => module.ShareButton))],
  },
  content: lazy(() => import('./SocialNewsAiSummaryFlyoutContent').then((module) => module.SocialNewsAiSummaryFlyoutContent)),
  shouldAvoidKeyboard: false,
});
