/*
 * Chooses the row that names the original of a copied pie, by whether the copy follows a
 * ready-made pie or a social one. The ready-made variant looks up the original and supplies its
 * title and brand avatar; PieLinkInfoPreviewBase does the drawing and the opening of the flyout.
 */
import { useCallback, useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { InstitutionalPieBrandAvatar } from '@/features/pies/InstitutionalPieBrandAvatar';
import { getIsInstitutionalPie } from '@/features/pies/pieStore';
import { getReadyMadePieTitle } from '../ready-made/readyMadePieTitle';
import { useInstitutionalPieOf } from './linkedPies';
import { PieLinkInfoPreviewBase, type PieLinkInfoPreviewProps } from './PieLinkInfoPreviewBase';
import { SocialPieLinkInfoPreview } from './SocialPieLinkInfoPreview';

/** From which pie it was copied; a press tells more. */
export function PieLinkInfoPreview(props: PieLinkInfoPreviewProps) {
  const { pieId } = props;
  // A link that ends while it is on display doesn't turn into one of the other kind.
  const isReadyMade = useMemo(() => getIsInstitutionalPie(pieId), [pieId]);
  return isReadyMade ? <InstitutionalPieLinkInfoPreview {...props} /> : <SocialPieLinkInfoPreview {...props} />;
}

export function InstitutionalPieLinkInfoPreview(props: PieLinkInfoPreviewProps) {
  const translate = useTranslate();
  const { data: original } = useInstitutionalPieOf(props.pieId);
  // An empty name covers both an original that hasn't loaded and one without a brand, and it keeps
  // the row hidden below.
  const brandName = original?.brandName ?? '';
  // This function is used as a component type, so a new one on each render would make React
  // unmount and remount the avatar. It changes only with the brand name.
  const Brand = useCallback(() => <InstitutionalPieBrandAvatar name={brandName} size={50} round />, [brandName]);
  return (
    <PieLinkInfoPreviewBase
      {...props}
      linkInfo={translate('institutional-pie.linked-to', { groupName: original ? getReadyMadePieTitle(translate, original) : '' })}
      PieOwnerAvatar={Brand}
      hidden={!brandName}
    />
  );
}
