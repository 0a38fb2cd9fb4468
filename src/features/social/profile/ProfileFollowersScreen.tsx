/*
 * Shows the people connected with a profile in tabs: followers, followed and, on the customer's
 * own, blocked. The routes carry the profile's id, so the scene can stand outside the screen and
 * needs nothing but its route.
 */
import { useState } from 'react';
import { TavoTabView } from '@/core/ui/tabView/TavoTabView';
import { useOwnSocialProfileId } from '../ownSocialProfile';
import type { ProfileFollowersParams } from '../socialProfileFollowersScreen';
import { ProfilesList } from './ProfilesList';

/**
 * The key is also the group type that the list of profiles gets, so renaming one changes which
 * people are asked for.
 */
type Route = { key: 'followers' | 'following' | 'blocked'; tabLocalizationKey: string; profileId: string };

const Scene = ({ route }: { route: Route }) => <ProfilesList profileId={route.profileId} groupType={route.key} />;

/** The customer also finds there whom they have blocked. */
export function ProfileFollowersScreen({ profileId }: ProfileFollowersParams) {
  const [index, setIndex] = useState(0);
  const isOwn = useOwnSocialProfileId() === profileId;
  // Blocked comes last, so that the indexes 0 and 1 keep their meaning if the customer's own id
  // becomes known later.
  const routes: Route[] = [
    { key: 'followers', tabLocalizationKey: 'social.profiles.stats.followers', profileId },
    { key: 'following', tabLocalizationKey: 'social.profiles.following', profileId },
    ...(isOwn ? [{ key: 'blocked', tabLocalizationKey: 'social.profiles.blocked', profileId } as const] : []),
  ];
  return <TavoTabView routes={routes} index={index} onIndexChange={setIndex} SceneComponent={Scene} lazy testID="profile-followers" />;
}
