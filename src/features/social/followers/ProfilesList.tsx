import { useEffect } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchProfilesLoader, getUnblockProfileLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useGroup } from '@/core/centralStore/useGroup';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useEventCallback } from '@/core/util/hooks';
import { useOwnSocialProfileId } from '../ownSocialProfile';
import { type ProfilesGroup, type WithProfiles, getProfilesGroupId, profilesSlice } from '../profile/profilesSlice';
import { ProfileUsername } from '../profile/ProfileUsername';
import { useHasSettled } from '../profile/useHasSettled';
import { useProfile } from '../profile/useProfile';
import { ProfileAvatar } from '../ProfileAvatar';
import { ProfileOpener } from '../ProfileOpener';
import { FollowProfileButton } from './FollowProfileButton';

type GroupType = Exclude<ProfilesGroup['type'], 'singleProfile'>;
type Props = { profileId: string; groupType: GroupType };

const { selectEntities, selectGroupState } = profilesSlice.selectors;
const states = {
  followers: { type: 'followers', fetchFailed: false },
  following: { type: 'following', fetchFailed: false },
  blocked: { type: 'blocked', fetchFailed: false },
} as const satisfies Record<GroupType, ProfilesGroup>;

/** Who follows somebody, whom they follow, or whom the customer has blocked. */
export function ProfilesList({ profileId, groupType }: Props) {
  const groupId = getProfilesGroupId(profileId, groupType);
  useGroup(profilesSlice, groupId, states[groupType]);
  const ids = useReduxState(
    ({ profiles }: WithProfiles) => selectEntities(profiles, groupId)?.map(({ id }) => id) ?? [],
    (one, other) => one.join() === other.join(),
  );
  const { fetchFailed = false, hasNext = false } = useReduxState(({ profiles }: WithProfiles) => selectGroupState(profiles, groupId)) ?? {};
  const isLoading = useReduxState(selectIsLoading(getFetchProfilesLoader(groupId)));
  const { hasSettled, isRefreshing, noteRefresh } = useHasSettled(isLoading);
  const fetch = useEventCallback((refresh: boolean) =>
    dispatch(profilesSlice.actions.group.fetch(groupId, { profileId, isRefreshing: refresh })),
  );
  useEffect(() => void fetch(false), [fetch, groupId]);
  useFetchAgain(fetchFailed && !isLoading && ids.length === 0, () => fetch(false));

  if (fetchFailed && ids.length === 0) return <Retry isLoading={isLoading} onRetry={() => fetch(false)} />;
  if (!hasSettled || (ids.length === 0 && isLoading && !isRefreshing)) return <Loader indicatorSize="large" />;
  const footer = fetchFailed ? (
    <Retry flex="unset" paddingVertical={20} isLoading={isLoading} onRetry={() => fetch(false)} />
  ) : (
    isLoading && !isRefreshing && <Loader flex="unset" paddingVertical={20} />
  );
  return (
    <CoreFlatList
      data={ids}
      renderItem={renderProfile}
      keyExtractor={getKey}
      contentContainerStyle={{ paddingHorizontal: 20, paddingVertical: 5 }}
      ListEmptyComponent={<NoProfiles groupType={groupType} />}
      ListFooterComponent={<>{footer}</>}
      onEndReached={() => {
        if (hasNext && !isLoading && !fetchFailed) fetch(false);
      }}
      onRefresh={() => {
        noteRefresh();
        fetch(true);
      }}
      refreshing={isRefreshing}
      testID={`profiles-${groupType}`}
    />
  );
}

const getKey = (id: string) => id;
const renderProfile = ({ item }: { item: string }) => <ProfileRow id={item} />;

function NoProfiles({ groupType }: { groupType: GroupType }) {
  const translate = useTranslate();
  return (
    <CoreText.ContentLight textAlign="center" marginTop={60}>
      {translate(`social.profiles.list.empty.${groupType}`)}
    </CoreText.ContentLight>
  );
}

const loggingProps = { sourceUI: 'profiles-list' };

function ProfileRow({ id }: { id: string }) {
  const translate = useTranslate();
  const profile = useProfile(id);
  const isOwn = useOwnSocialProfileId() === id;
  if (!profile) return null;
  const { username, avatarUrl, description, decorations } = profile;
  const words = isOwn ? translate('social.profiles.you') : description;
  return (
    <CoreRow minHeight={70} gap={12} testID={`profile-${id}`}>
      <ProfileOpener profileIdForNavigation={id} loggingProps={loggingProps} flex={1} flexDirection="row" alignItems="center">
        <ProfileAvatar size={40} avatarUrl={avatarUrl} marginRight={12} />
        <CoreView flex={1}>
          <ProfileUsername username={username} decorations={decorations} textSize="medium" />
          {words ? (
            <CoreText.Caption plain lineHeight="compact" numberOfLines={1} color="text2" marginTop={2}>
              {words}
            </CoreText.Caption>
          ) : null}
        </CoreView>
      </ProfileOpener>
      {!isOwn && <RowAction profile={profile} />}
    </CoreRow>
  );
}

function RowAction({ profile }: { profile: PublicProfile }) {
  const { id, isBlocked, followedAt = 0 } = profile;
  const translate = useTranslate();
  const isUnblocking = useReduxState(selectIsLoading(getUnblockProfileLoader(id)));
  if (isBlocked)
    return (
      <CoreButton.SecondaryTiny
        text={translate('social.actions.unblock')}
        loading={isUnblocking}
        onPress={() => void dispatch(profilesSlice.actions.entity.unblock(id))}
        testID="unblock-profile"
      />
    );
  return <FollowProfileButton profileId={id} sourceProfile={profile} isFollowing={followedAt > 0} sourceUI="profiles-list" />;
}
