/*
 * Shows a translated title and text that explain which card details to cover in a picture, and
 * holds no state.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';

/** For who takes a picture of their card to show that it is theirs. */
export function CoverSensitiveCardInformationFlyoutContent() {
  const translate = useTranslate();
  // The container's insets go into the bottom padding, which takes the place of the general 20 on
  // that side.
  const insets = useContainerSafeAreaInsets();
  return (
    <CoreView padding={20} gap={20} paddingBottom={getFooterBottomOffset(insets)}>
      <CoreText.Subheading>{translate('payments.verification.cover-sensitive-card-information-flyout.title')}</CoreText.Subheading>
      <CoreText.ContentLight>{translate('payments.verification.cover-sensitive-card-information-flyout')}</CoreText.ContentLight>
    </CoreView>
  );
}
