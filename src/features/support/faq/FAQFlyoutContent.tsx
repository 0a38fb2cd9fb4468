import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { MagicScrollIndicatorInsets } from '@/core/ui/scrollInsets';
import type { FAQFlyoutParams } from '../faqFlyout';
import { FAQ } from './FAQ';

export function FAQFlyoutContent({ id, translateParams, scrollBottomInset }: FAQFlyoutParams) {
  const bottomOffset = getFooterBottomOffset(useContainerSafeAreaInsets());
  return (
    <FAQ
      id={id}
      translateParams={translateParams}
      scrollBottomInset={scrollBottomInset ?? bottomOffset}
      scrollIndicatorInsets={MagicScrollIndicatorInsets}
    />
  );
}
