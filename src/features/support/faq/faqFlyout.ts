import { registerNamedFlyout } from '@/core/layout/flyouts/registerNamedFlyout';
import { lazy } from '@/core/layout/lazy';
import type { FAQProps } from './FAQ';

export type FAQFlyoutParams = Pick<FAQProps, 'id' | 'translateParams' | 'scrollBottomInset'>;

registerNamedFlyout<FAQFlyoutParams>('faq', {
  header: { getTitle: (translate) => translate('social.label.faq') },
  content: lazy(() => import('../flyouts/FAQFlyoutContent').then((module) => module.FAQFlyoutContent)),
  scrollable: false,
});
