import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { FAQProps } from './faq/FAQ';

export type FAQScreenParams = Omit<FAQProps, 'scrollIndicatorInsets'>;

/** Questions and their answers, by the id of their list. */
export const faqScreen = registerScreen<FAQScreenParams>({
  id: 'faq',
  header: { getTitle: (translate) => translate('social.label.faq') },
  layouts: LayoutPresets.ShortModal([], { maxWidth: 600 }),
  content: lazy(() => import('./faq/FAQScreenContent').then((module) => module.FAQScreenContent)),
});
