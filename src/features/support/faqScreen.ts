import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** Questions and their answers, by the id of their list. */
export const faqScreen = notBuiltScreen<{ id: string }>('faq');
