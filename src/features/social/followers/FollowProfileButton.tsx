import { memo } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFollowProfileLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { CoreButton } from '@/core/ui/CoreButton';
import { followProfile } from '../edit-profile/ensureProfileExists';
import { profilesSlice } from '../profile/profilesSlice';

type Props = {
  profileId: string;
  /** As the opener has it. */
  sourceProfile: PublicProfile;
  isFollowing: boolean;
  sourceUI: string;
  isFromInstrumentScreen?: boolean;
  disableLoading?: boolean;
};

/** Only what can still be pressed for more has a surface. */
export const FollowProfileButton = memo(function FollowProfileButton({
  profileId,
  isFollowing,
  isFromInstrumentScreen,
  disableLoading,
}: Props) {
  const translate = useTranslate();
  const isLoading = useReduxState(selectIsLoading(getFollowProfileLoader(profileId))) && !disableLoading;
  const props = {
    text: translate(isFollowing ? 'social.profiles.following' : 'social.profiles.follow'),
    loading: isLoading,
    'aria-pressed': isFollowing,
    onPress: () => (isFollowing ? void dispatch(profilesSlice.actions.entity.unfollow(profileId)) : followProfile(profileId)),
    testID: 'follow-profile-button',
  };
  if (isFollowing)
    return (
      <CoreButton.TextMedium
        {...props}
        height={32}
        paddingHorizontal={0}
        textColor="text2"
        icon="tick"
        iconSize={16}
        spaceBetweenTextAndIcon={5}
      />
    );
  return isFromInstrumentScreen ? (
    <CoreButton.TextMedium {...props} height={32} paddingHorizontal={0} />
  ) : (
    <CoreButton.SecondaryTiny {...props} />
  );
});
