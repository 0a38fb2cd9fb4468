/*
 * Lists the communities of one profile within a collapsible tab, page by page. While there are
 * rows, the list itself shows loading and failure in its footer; without rows, that falls to the
 * empty state, which calls the same query for the same profile instead of being handed the result.
 * Pulling down renews both the list and, through the parent's callback, the profile above it.
 */
import { useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Missing } from '@/core/ui/components/Missing';
import { CommunitiesImage } from '@/core/ui/images/communityImages';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { EmptyArray } from '@/core/util/empty';
import { CollapsibleList } from '../collapsible-tabs/CollapsibleList';
import { CommunityTile } from '../communities/CommunityTile';
import { useGetProfileCommunities } from '../communityMemberships';
import { useOwnSocialProfileId } from '../ownSocialProfile';
import type { CollapsiblePageBindings } from '../TavoCollapsibleTabView';
import { LibraryListEmptyComponent } from './LibraryListEmptyComponent';

type Owner = { profileId: string; profileUsername: string };

/** Where somebody reads and writes. */
export function ProfileCommunitiesList({
  profileId,
  profileUsername,
  onRefresh,
  ...bindings
}: CollapsiblePageBindings & Owner & { onRefresh: () => void }) {
  const { data, error, isLoadingNextPage, isRefreshing, hasNextPage, refresh, fetchNextPage } = useGetProfileCommunities({
    path: { profileId },
  });
  // Keeps the same array until the data changes, and one shared empty array before there is any,
  // so that the list isn't handed new ids in each render.
  const ids = useMemo(() => data?.map(({ id }) => id) ?? EmptyArray, [data]);
  // The footer is left out without rows, where the empty state already shows a loader or a retry;
  // otherwise both would appear twice.
  return (
    <CollapsibleList
      {...bindings}
      ids={ids}
      Item={CommunityRow}
      renderEmptyState={() => <ProfileCommunitiesListEmptyState profileId={profileId} profileUsername={profileUsername} />}
      footer={
        ids.length === 0 ? null : error ? (
          <Retry flex="unset" paddingVertical={20} onRetry={fetchNextPage} isLoading={isLoadingNextPage} />
        ) : (
          isLoadingNextPage && <Loader flex="unset" paddingVertical={20} />
        )
      }
      isRefreshing={isRefreshing}
      onRefresh={() => {
        onRefresh();
        void refresh();
      }}
      onEndReached={() => {
        // After an error, scrolling asks for nothing more, or the end of the list would repeat the
        // failing request. The retry in the footer calls fetchNextPage directly and so gets past
        // this check.
        if (hasNextPage && !error) void fetchNextPage();
      }}
      testID="profile-communities"
    />
  );
}

/**
 * Stands outside the list, since a component made during a render would be a new type each time,
 * and React would mount all rows afresh.
 */
const CommunityRow = ({ id }: { id: string }) => (
  <CommunityTile communityId={id} sourceUI="public-profile" marginTop={10} marginHorizontal={20} />
);

const LargeLoader = () => <Loader flex="unset" indicatorSize="large" marginTop={60} />;

export function ProfileCommunitiesListEmptyState({ profileId, profileUsername: username }: Owner) {
  const translate = useTranslate();
  const communities = useGetProfileCommunities({ path: { profileId } });
  const isOwn = useOwnSocialProfileId() === profileId;
  // Missing data can mean loading or failure, so nobody is told that there are no communities
  // until an answer has arrived.
  if (!communities.data) return <Missing of={[communities]} Placeholder={LargeLoader} flex="unset" marginTop={50} />;
  return (
    <LibraryListEmptyComponent
      ImageComponent={CommunitiesImage}
      text={translate(isOwn ? 'social.profiles.communities.empty.own' : 'social.profiles.communities.empty', { username })}
    />
  );
}
