/*
 * Supplies the link row for a copy of a social pie: the owner's avatar, and a text that differs
 * when the owner is the customer. The row itself is drawn by PieLinkInfoPreviewBase.
 */
import { useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useHasPie } from '@/features/pies/pieStore';
import { useOwnSocialUsername } from '@/features/social/ownSocialProfile';
import { ProfileAvatar } from '@/features/social/ProfileAvatar';
import { useFetchSocialPieLinkedData, useOriginalPieOwnerInfo } from './linkedPies';
import { PieLinkInfoPreviewBase, type PieLinkInfoPreviewProps } from './PieLinkInfoPreviewBase';

/** Whose pie this one was copied from. */
export function SocialPieLinkInfoPreview(props: PieLinkInfoPreviewProps) {
  const { pieId } = props;
  const translate = useTranslate();
  // Called for the fetch it starts; the owner read on the next line depends on that data.
  useFetchSocialPieLinkedData(pieId);
  const { username = '', avatarUrl } = useOriginalPieOwnerInfo(pieId);
  const isOwn = useOwnSocialUsername() === username;
  // Memoised because it serves as a component type: a new function on each render would remount
  // the avatar.
  const Owner = useCallback(() => <ProfileAvatar size={50} avatarUrl={avatarUrl} />, [avatarUrl]);
  // The row also goes away when the pie itself is no longer in the store, even if its owner is
  // still known.
  const hasPie = useHasPie(pieId);
  return (
    <PieLinkInfoPreviewBase
      {...props}
      linkInfo={translate(isOwn ? 'social.pie.link-info.linked-to-own' : 'social.pie.link-info.linked-to', { username })}
      PieOwnerAvatar={Owner}
      hidden={!hasPie || !username}
    />
  );
}
