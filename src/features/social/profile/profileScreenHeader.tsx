import { dispatch } from '@/core/centralStore/centralStore';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { useScreenContext } from '@/core/layout/screenProps';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { MoreButton } from '../messages/MoreButton';
import { useOwnSocialProfileId } from '../ownSocialProfile';
import type { SocialProfileContext } from '../socialProfileScreen';
import { profilesSlice } from './profilesSlice';
import { useProfile } from './useProfile';

export function ProfileScreenTitle({ id }: { id: string }) {
  const [{ title }] = useScreenContext<SocialProfileContext>();
  // Not that of whoever was shown when it scrolled.
  const username = useProfile(id)?.username;
  return (
    <CoreAnimations.FadeInOut condition={title !== ''}>
      <ScreenHeaderDefaultTitleText textAlign="center">{username}</ScreenHeaderDefaultTitleText>
    </CoreAnimations.FadeInOut>
  );
}

/** Leads to reporting and blocking. */
export function ProfileHeaderMoreButton({ profileId, marginRight }: { profileId: string; marginRight?: number }) {
  return <MoreButton marginRight={marginRight} onPress={() => void dispatch(profilesSlice.actions.entity.openMoreMenu(profileId))} />;
}

/** Nobody reports or blocks themselves. */
export function ProfileScreenMoreButton({ id }: { id: string }) {
  const isOwn = useOwnSocialProfileId() === id;
  return useProfile(id) && !isOwn ? <ProfileHeaderMoreButton profileId={id} /> : null;
}
