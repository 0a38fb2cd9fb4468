/*
 * Lists communities of one section page by page, optionally narrowed by a search. The section type
 * picks a request body, and the query hook returns the pages together with their loading and error
 * states. Before any data there is a skeleton or a full retry; after that the list stays on
 * screen, and its footer reports on the next page.
 */
import type { Community } from '@/core/schemas/socialCommunities';
import { FoundCount } from '@/core/ui/components/FoundCount';
import { SearchNoResults } from '@/core/ui/components/SearchNoResults';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { Loader } from '@/core/ui/Loader';
import { repeat } from '@/core/ui/repeat';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { dismissKeyboardOnDrag } from '@/platform/keyboard';
import { type CommunitiesSectionType, useGetCommunities } from '../communityMemberships';
import { CommunityTile } from './CommunityTile';

/** A whole list shows also those that the customer has joined. */
const bodies = {
  all: { type: 'all' },
  trending: { type: 'trending' },
  popular: { type: 'popular' },
  new: { type: 'new' },
  my: { type: 'all', filterByMembership: 'joined' },
} as const;

type Props = { type: CommunitiesSectionType; searchQuery?: string };

export function CommunitiesListPaginated({ type, searchQuery }: Props) {
  // An empty query adds no search field, so clearing the input asks for the plain section again.
  const communities = useGetCommunities({ body: { ...bodies[type], ...(searchQuery && { search: searchQuery }) } });
  const { data, firstPage, error, isLoadingFirstPage, isLoadingNextPage, isRefreshing, hasNextPage } = communities;
  const getContent = () => {
    // An error without data means there is nothing to keep on screen, so retrying refreshes from
    // the start.
    if (!data)
      return error ? <Retry onRetry={communities.refresh} isLoading={isLoadingFirstPage} /> : <CommunitiesListSkeleton itemsCount={12} />;
    // With data held, an error leaves the list alone and offers a retry of the next page below it.
    // The error is tested first, so during that retry the button can show its own loading state.
    const footer = error ? (
      <Retry flex="unset" paddingVertical={20} onRetry={communities.fetchNextPage} isLoading={isLoadingNextPage} />
    ) : isLoadingNextPage ? (
      <Loader flex="unset" paddingVertical={20} />
    ) : undefined;
    return (
      <CoreFlatList
        data={data}
        searchedBy={searchQuery}
        renderItem={renderCommunity}
        keyExtractor={getId}
        {...dismissKeyboardOnDrag}
        ListEmptyComponent={<SearchNoResults paddingTop={80} />}
        ListFooterComponent={footer}
        onEndReached={() => {
          // After an error, reaching the end requests nothing more, so scrolling doesn't repeat a
          // failing fetch; the footer's retry goes on instead.
          if (hasNextPage && !error) void communities.fetchNextPage();
        }}
        onRefresh={communities.refresh}
        refreshing={isRefreshing}
        contentContainerStyle={{ paddingHorizontal: 20 }}
        testID="communities-list"
      />
    );
  };
  // The count covers the first page only and is left undefined without a query; hasMore tells that
  // further results exist.
  return (
    <>
      <FoundCount count={searchQuery ? firstPage?.data.length : undefined} hasMore={firstPage?.pagination.hasNext} />
      {getContent()}
    </>
  );
}

/**
 * This and the renderer below are defined outside the component, so the list gets the same
 * functions on each render.
 */
const getId = ({ id }: Community) => id;
const renderCommunity = ({ item }: { item: Community }) => <CommunityTile communityId={item.id} sourceUI="communities-list" />;

export const CommunitiesListSkeleton = ({ itemsCount }: { itemsCount: number }) => (
  <Skeleton.Container paddingHorizontal={20} paddingTop={10} gap={20}>
    {repeat(itemsCount, <Skeleton.Bone height={40} />)}
  </Skeleton.Container>
);
