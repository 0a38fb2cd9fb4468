import { useState } from 'react';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import type { TabBarRoute } from '@/core/ui/tabView/TavoTabBar';
import { TavoTabView } from '@/core/ui/tabView/TavoTabView';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { useProfile } from '../profile/useProfile';
import { ProfilesList } from './ProfilesList';
import type { ProfileFollowersParams } from './socialProfileFollowersScreen';

type Route = TabBarRoute & { key: 'followers' | 'following' | 'blocked'; profileId: string };

const Scene = ({ route }: { route: Route }) => <ProfilesList profileId={route.profileId} groupType={route.key} />;

/** The customer also finds there whom they have blocked. */
export function ProfileFollowersScreenContent({ profileId }: ProfileFollowersParams) {
  const [index, setIndex] = useState(0);
  const format = useNumberFormatter('compact');
  const own = useGetOwnSocialProfile({}).data?.data;
  const isOwn = own?.id === profileId;
  const stats = useProfile(profileId)?.stats ?? (isOwn ? own.stats : undefined);
  const count = (value: number | undefined) => (value === undefined ? undefined : format(value));
  const routes: Route[] = [
    { key: 'followers', tabLocalizationKey: 'social.profiles.stats.followers', tabCount: count(stats?.followers), profileId },
    { key: 'following', tabLocalizationKey: 'social.profiles.following', tabCount: count(stats?.following), profileId },
    ...(isOwn
      ? [{ key: 'blocked', tabLocalizationKey: 'social.profiles.blocked', tabCount: count(own.stats.blocked), profileId } as const]
      : []),
  ];
  return <TavoTabView routes={routes} index={index} onIndexChange={setIndex} SceneComponent={Scene} lazy testID="profile-followers" />;
}
