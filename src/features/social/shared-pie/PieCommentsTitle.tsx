/*
 * Stacks the name of the pie as a caption under the comments title, for use in a screen header.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { CoreText } from '@/core/ui/CoreText';
import type { PieCommentsParams } from '../socialPieCommentsScreen';
import { useSocialPie } from '../socialPies';

/** Whoever comes by a notification brings only the pie's id. */
export function PieCommentsTitle({ commentsDomain }: PieCommentsParams) {
  const translate = useTranslate();
  // Undefined until the pie is in the store. The title stands alone till then, and the caption
  // follows by itself when the pie arrives.
  const name = useSocialPie(commentsDomain.pieId)?.name;
  return (
    <>
      <ScreenHeaderDefaultTitleText textAlign="center">{translate('social.label.comments')}</ScreenHeaderDefaultTitleText>
      {name && (
        <CoreText.Caption plain numberOfLines={1} maxFontSizeMultiplier={1.3} lineHeight="compact" textAlign="center">
          {name}
        </CoreText.Caption>
      )}
    </>
  );
}
