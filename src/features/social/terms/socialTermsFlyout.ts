import { registerNamedFlyout } from '@/core/layout/flyouts/registerNamedFlyout';
import { lazy } from '@/core/layout/lazy';

export type SocialTermsParams = { sourceUI: string; onDidAccept: () => void };

registerNamedFlyout<SocialTermsParams>('socialTerms', {
  header: { getTitle: (translate) => translate('social.terms.title') },
  content: lazy(() => import('./SocialTermsFlyoutContent').then((module) => module.SocialTermsFlyoutContent)),
});
