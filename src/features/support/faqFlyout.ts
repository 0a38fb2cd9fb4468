import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { FAQProps } from './faq/FAQ';

export type FAQFlyoutParams = Pick<FAQProps, 'id' | 'translateParams' | 'scrollBottomInset'>;

export const faqFlyout = registerFlyout<FAQFlyoutParams>({
  id: 'faq',
  header: { getTitle: (translate) => translate('social.label.faq') },
  content: lazy(() => import('./faq/FAQFlyoutContent').then((module) => module.FAQFlyoutContent)),
  scrollable: false,
});
