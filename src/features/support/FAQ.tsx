import type { ReactNode } from 'react';
import type { ScrollViewProps } from 'react-native';
import type { TextValues } from '@/core/l10n/translate';
import { notBuilt } from '@/core/util/notBuilt';

export type FAQProps = {
  /** Of the list: "extended-market-hours". */
  id: string;
  /** For the placeholders in its texts. */
  translateParams?: TextValues;
  scrollBottomInset?: number;
  scrollIndicatorInsets?: ScrollViewProps['scrollIndicatorInsets'];
  initiallyExpandedQuestionNumber?: number;
};

/** Questions that open to their answers. It scrolls by itself. */
export const FAQ = (_props: FAQProps): ReactNode => notBuilt('questions and answers', null);
