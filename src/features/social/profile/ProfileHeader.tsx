/*
 * Draws the top of a profile from the store: picture, name, description, figures and the buttons
 * that suit the customer's relation to it. Presses don't change anything here; they dispatch
 * actions or open screens, and the new state comes back through the store, as do the loaders that
 * the buttons show. So the same header goes from Follow to Following without any state of its own.
 */
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFollowProfileLoader, getUnblockProfileLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { followProfile } from '../edit-profile/ensureProfileExists';
import { socialEditProfileScreen } from '../edit-profile/socialEditProfileScreen';
import { socialProfileFollowersScreen } from '../followers/socialProfileFollowersScreen';
import { MessageText } from '../messages/MessageText';
import { useOwnSocialProfileId } from '../ownSocialProfile';
import { ProfileAvatar } from '../ProfileAvatar';
import { profilesSlice } from './profilesSlice';
import { ProfileStats } from './ProfileStats';
import { ProfileUsername } from './ProfileUsername';
import { useProfile, useSingleProfileProp } from './useProfile';

const { entity } = profilesSlice.actions;

/** Who it is, in their own words, and what the customer can do about it. */
export function ProfileHeader({ profileId }: { profileId: string }) {
  const profile = useProfile(profileId);
  // Called before the early return below, because React needs the same hooks in the same order in
  // each render. Until the profile is there, the username falls back to an empty one.
  const followers = socialProfileFollowersScreen.useOpen({ profileId, username: profile?.username ?? '' });
  // The profile may not be in the store yet; whoever renders the header needn't check for that.
  if (!profile) return null;
  const { username, avatarUrl, description, decorations, stats, isCompanyAccount } = profile;
  return (
    <CoreView paddingHorizontal={20} paddingTop={10} paddingBottom={15} testID="profile-header">
      <CoreRow gap={15}>
        <ProfileAvatar size={80} avatarUrl={avatarUrl} />
        <CoreView flex={1}>
          <ProfileUsername username={username} decorations={decorations} textSize="heading" />
          {description ? <MessageText text={description} color="text2" lineHeight={20} marginTop={4} /> : null}
        </CoreView>
      </CoreRow>
      <ProfileStats stats={stats} isCompanyAccount={isCompanyAccount} onFollowersPress={followers} marginTop={20} />
      <CoreView flexDirection="row" gap={10} marginTop={15}>
        <Actions profile={profile} />
      </CoreView>
    </CoreView>
  );
}

/**
 * The order of the cases decides which buttons appear: the customer's own profile first, then a
 * blocked one, then one not followed, and what remains is followed. A profile that is blocked
 * therefore offers to unblock, whatever followedAt says.
 */
function Actions({ profile: { id, followedAt, isBlocked } }: { profile: PublicProfile }) {
  const translate = useTranslate();
  const isOwn = useOwnSocialProfileId() === id;
  // Loaders go by profile id, so a request about somebody else doesn't show here. Following and
  // unfollowing share one, and whichever of the two buttons stands there shows it.
  const isChangingFollowing = useReduxState(selectIsLoading(getFollowProfileLoader(id)));
  const isUnblocking = useReduxState(selectIsLoading(getUnblockProfileLoader(id)));
  const edit = socialEditProfileScreen.useOpen({ isCreatingProfile: false, sourceUI: 'public-profile' }, { strategy: 'modal' });
  if (isOwn) return <CoreButton.SecondarySmall flex={1} text={translate('social.profile.edit')} onPress={edit} testID="edit-profile" />;
  if (isBlocked)
    return (
      <CoreButton.SecondarySmall
        flex={1}
        text={translate('social.actions.unblock')}
        loading={isUnblocking}
        onPress={() => void dispatch(entity.unblock(id))}
        testID="unblock-profile"
      />
    );
  // Both a missing followedAt and 0 count as not followed, while a positive one leads on to the
  // last case. Following goes through followProfile, unlike unfollowing, which dispatches its
  // action directly.
  if (!followedAt)
    return (
      <CoreButton.PrimarySmall
        flex={1}
        text={translate('social.profiles.follow')}
        loading={isChangingFollowing}
        onPress={() => followProfile(id)}
        testID="follow-profile"
      />
    );
  // The button for notifications belongs to this case alone, so it goes away as soon as the
  // profile is no longer followed.
  return (
    <>
      <CoreButton.SecondarySmall
        flex={1}
        text={translate('social.profiles.following')}
        icon="tick"
        iconSize={16}
        loading={isChangingFollowing}
        aria-pressed
        onPress={() => void dispatch(entity.unfollow(id))}
        testID="unfollow-profile"
      />
      <NotificationsButton profileId={id} />
    </>
  );
}

/** Whether the customer hears of new posts; nothing while that isn't known. */
function NotificationsButton({ profileId }: { profileId: string }) {
  const translate = useTranslate();
  const isOn = useSingleProfileProp(profileId, 'isSubscribedForNotifications');
  // Unknown differs from false here: false shows a button that turns notifications on, undefined
  // shows none, as the press couldn't tell which way to go.
  if (isOn === undefined) return null;
  // The two states use different component types, so React mounts a new button at each switch, and
  // nothing kept inside the old one survives.
  const Button = isOn ? CoreButton.PrimarySmall : CoreButton.SecondarySmall;
  // With an icon but no text, the label is what a screen reader has to go by. It names what the
  // press will do, not the present state: while notifications are on, it speaks of disabling them.
  return (
    <Button
      icon="notifications-type-default-fill-no"
      iconSize={20}
      width={40}
      paddingHorizontal={0}
      aria-label={translate(isOn ? 'social.profiles.disable-notifications' : 'social.profiles.enable-notifications')}
      onPress={() => void dispatch((isOn ? entity.disableNotifications : entity.enableNotifications)(profileId))}
      testID="profile-notifications"
    />
  );
}
