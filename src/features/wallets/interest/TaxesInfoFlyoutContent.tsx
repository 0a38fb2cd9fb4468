/*
 * Shows the translated text on taxes, with a bottom margin worked out from the safe area so that
 * it ends clear of the edge.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';

export const TaxesInfoFlyoutContent = () => (
  <CoreText.ContentLight marginHorizontal={20} marginBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
    {useTranslate()('interest-on-cash.taxes-info-flyout.content')}
  </CoreText.ContentLight>
);
