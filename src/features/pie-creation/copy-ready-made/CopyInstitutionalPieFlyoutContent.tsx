/*
 * Fills the shared copying flyout with a ready-made pie's brand avatar, title and disclaimer.
 * Agreeing closes the flyout and then hands control back to whoever opened it, through
 * onButtonPress.
 */
import { useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { runAfterInteractions } from '@/core/layout/interactions';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { InstitutionalPieBrandAvatar } from '@/features/pies/InstitutionalPieBrandAvatar';
import { getReadyMadePieTitle } from '../ready-made/readyMadePieTitle';
import type { CopyInstitutionalPieFlyoutProps } from './copyInstitutionalPieFlyout';
import { CopyPieFlyoutContent } from './CopyPieFlyoutContent';

export function CopyInstitutionalPieFlyoutContent({
  brandName,
  groupName,
  onButtonPress,
  close,
}: FlyoutContentProps<CopyInstitutionalPieFlyoutProps>) {
  const translate = useTranslate();
  // React tells components apart by identity, so a function made anew on each render would remount
  // the preview. It changes only with the brand, the group or the translation.
  const Preview = useCallback(
    () => (
      <CoreRow gap={15}>
        <InstitutionalPieBrandAvatar name={brandName} size={50} round />
        <CoreText.ContentTitle flex={1} lineHeight="compact" numberOfLines={2}>
          {getReadyMadePieTitle(translate, { groupName, brandName })}
        </CoreText.ContentTitle>
      </CoreRow>
    ),
    [brandName, groupName, translate],
  );
  return (
    <CopyPieFlyoutContent
      PiePreviewComponent={Preview}
      description={translate('ready-made-pie.review-holdings.disclaimer.institutional')}
      onNextPress={() => {
        // Closing comes first and the callback is put off until after interactions, as it may open
        // the next screen.
        close();
        runAfterInteractions(onButtonPress);
      }}
    />
  );
}
