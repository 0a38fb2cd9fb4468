import { memo } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { MagicScrollIndicatorInsets } from '@/core/ui/scrollInsets';
import type { FAQScreenParams } from '../faqScreen';
import { FAQ } from './FAQ';

export const FAQScreenContent = memo(function FAQScreenContent({
  id,
  translateParams,
  initiallyExpandedQuestionNumber,
  scrollBottomInset,
}: FAQScreenParams) {
  const bottomOffset = getFooterBottomOffset(useContainerSafeAreaInsets());
  return (
    <FAQ
      id={id}
      translateParams={translateParams}
      initiallyExpandedQuestionNumber={initiallyExpandedQuestionNumber}
      scrollBottomInset={scrollBottomInset ?? bottomOffset}
      scrollIndicatorInsets={MagicScrollIndicatorInsets}
    />
  );
});
