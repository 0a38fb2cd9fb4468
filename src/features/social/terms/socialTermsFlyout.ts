/*
 * Registers the flyout that asks for the social terms; its content sits behind a dynamic import,
 * apart from this small module.
 */
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type SocialTermsParams = { sourceUI: string; onDidAccept: () => void };

export const socialTermsFlyout = registerFlyout<SocialTermsParams>({
  id: 'socialTerms',
  header: { getTitle: (translate) => translate('social.terms.title') },
  content: lazy(() => import('./SocialTermsFlyoutContent').then((module) => module.SocialTermsFlyoutContent)),
});
