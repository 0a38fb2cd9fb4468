import { useCallback } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Community } from '@/core/schemas/socialCommunities';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ListItem } from '@/core/ui/ListItem';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { CommunityAvatar } from '../communities/CommunityAvatar';
import { useGetJoinedAndSuggestedCommunities } from '../communityMemberships';
import { getCommunityPostsGroupName, getProfilePostsGroupName } from '../messageGroups';
import type { PostTarget } from '../messages/messagesSlice';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { OwnProfileAvatar } from '../profile/OwnProfileAvatar';
import { createPostScreen } from './createPostScreen';

const write = (domain: PostTarget) =>
  createPostScreen.open(
    {
      domain,
      groupId:
        domain.type === 'community' ? getCommunityPostsGroupName(domain.communityId, 'new') : getProfilePostsGroupName(domain.profileId),
      canChangePostTarget: true,
    },
    { behaviour: 'push' },
  );

const OwnAvatar = () => <OwnProfileAvatar size={40} disabled />;

export function SelectPostTargetScreenContent() {
  const translate = useTranslate();
  const profile = useGetOwnSocialProfile({}).data?.data;
  const { data, error, isLoading, refresh } = useGetJoinedAndSuggestedCommunities({});
  const joined = data?.data.joined.filter(({ readOnly }) => !readOnly);
  return (
    <CoreScrollView>
      <ListItem.RightArrow
        title={translate('social.posts.own-profile') ?? ''}
        description={translate('social.posts.own-profile.description')}
        LeftColumnContentComponent={OwnAvatar}
        onPress={profile && (() => write({ type: 'profile', profileId: profile.id }))}
        testID="post-on-profile"
      />
      {joined?.length !== 0 && <GroupHeader title={translate('social.communities.section.my')} />}
      {!joined && (error ? <Retry onRetry={refresh} isLoading={isLoading} /> : <Skeleton.Bone height={60} marginHorizontal={20} />)}
      {joined?.map((community) => (
        <CommunityRow key={community.id} community={community} />
      ))}
    </CoreScrollView>
  );
}

function CommunityRow({ community }: { community: Community }) {
  const { id, name } = community;
  const Picture = useCallback(() => <CommunityAvatar community={community} size={40} />, [community]);
  return (
    <ListItem.RightArrow
      title={name}
      LeftColumnContentComponent={Picture}
      onPress={() => write({ type: 'community', communityId: id })}
      testID={`post-in-${id}`}
    />
  );
}
