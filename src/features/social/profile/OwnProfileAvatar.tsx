/*
 * Shows the customer's picture and picks what a press on it does. With a username it leads to
 * their profile; without one it opens the screen for making a profile, provided they may publish.
 * The profile comes from the query for the customer's own, and until that answers an empty object
 * takes its place.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { OwnProfile } from '@/core/schemas/socialProfiles';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { socialEditProfileScreen } from '../edit-profile/socialEditProfileScreen';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { ProfileAvatar } from '../ProfileAvatar';

type Props = { size: number; marginRight?: number; disabled?: boolean; showEmptyAvatarIfNoSocialProfile?: boolean };

const loggingProps = { sourceUI: 'own-profile-avatar' };

/**
 * The username is asked for first, so disabled matters just for the way to an existing profile.
 * While the profile is loading, username and canPublishContent are both undefined, and the picture
 * can't be pressed.
 */
function getPress({ id, username, canPublishContent }: Partial<OwnProfile>, disabled?: boolean) {
  if (username) return disabled ? undefined : { profileIdForNavigation: id, profileOpenerLoggingProps: loggingProps };
  if (!canPublishContent) return undefined;
  return { onPress: () => void socialEditProfileScreen.open({ isCreatingProfile: true, ...loggingProps }, { strategy: 'modal' }) };
}

/** The customer's own picture leads to their profile, or to making one. */
export const OwnProfileAvatar = memo(function OwnProfileAvatar({ disabled, showEmptyAvatarIfNoSocialProfile, ...picture }: Props) {
  const translate = useTranslate();
  const profile: Partial<OwnProfile> = useGetOwnSocialProfile({}).data?.data ?? {};
  // Without a profile id the picture stays hidden, unless the caller wants the empty avatar shown.
  return (
    <CoreAnimations.FadeInOut condition={!!profile.id || !!showEmptyAvatarIfNoSocialProfile}>
      <ProfileAvatar
        {...picture}
        avatarUrl={profile.avatarUrl}
        name={translate('social.posts.own-profile')}
        {...getPress(profile, disabled)}
      />
    </CoreAnimations.FadeInOut>
  );
});
