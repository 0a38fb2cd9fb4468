/*
 * Lists the posts of the news profile that belongs to a cashtag, inside a page of the collapsible
 * tabs. The tab bar and the loading, empty or failed state are rows of the list themselves, ahead
 * of or in place of the posts. Those two rows get their content through contexts, so the row
 * renderer can live outside the component and the rows change only with the messages. The first
 * load and its failures are handled by the state row, further pages by the footer.
 */
import { type ReactNode, createContext, memo, useContext, useMemo } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchMessagesLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { type FeedMessage, getBaseMessage } from '@/core/schemas/socialMessages';
import { RelativeDate } from '@/core/ui/components/RelativeDate';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useEventCallback } from '@/core/util/hooks';
import { NewestFirst, getProfilePostsGroupName } from '../messageGroups';
import { messagesSlice } from '../messages/messagesSlice';
import { MessageTextDeleted } from '../messages/MessageTextDeleted';
import { useHasNextMessages, useMessages } from '../posts/useMessages';
import { useMessagesGroup } from '../socialMessages';
import type { CollapsiblePageBindings } from '../TavoCollapsibleTabView';
import { NewsPictureSize, NewsPostPreviewHeight, NewsPostsListSkeleton } from './NewsPostsListSkeleton';
import { getNewsProfileId } from './postCashtags';
import { useNavigateToPost } from './useNavigateToPost';

/**
 * The two strings mark rows that aren't posts; 'state' stands in when there are no posts to show.
 */
type Row = 'tab-bar' | 'state' | FeedMessage;

/** What newspapers write about an instrument. */
export function NewsPostsList({ cashtag, ...bindings }: CollapsiblePageBindings & { cashtag: string }) {
  const profileId = getNewsProfileId(cashtag);
  const groupId = getProfilePostsGroupName(profileId);
  const messages = useMessages(groupId, { streamType: 'profile-posts-feed', profileId }, NewestFirst, { shouldUnref: true });
  const hasNext = useHasNextMessages(groupId);
  const isLoading = useReduxState(selectIsLoading(getFetchMessagesLoader(groupId)));
  // From the beginning, the loaded messages are replaced; otherwise the next page is asked for.
  // Both are used for what the customer does, retrying or scrolling, and so may show an alert.
  const fetch = (fromBeginning: boolean) =>
    dispatch(messagesSlice.actions.group.fetch(groupId, { fromBeginning, replaceAll: fromBeginning, showAlertOnError: true }));
  const hasFailed = useMessagesGroup(groupId)?.fetchFailed ?? false;
  // Meant for a list that failed with nothing to show. It repeats the first page without an alert,
  // since nobody pressed anything.
  useFetchAgain(hasFailed && !isLoading && !messages?.length, () =>
    dispatch(messagesSlice.actions.group.fetch(groupId, { fromBeginning: true, replaceAll: true, showAlertOnError: false })),
  );
  // Missing and empty messages both give ['tab-bar', 'state'], while two posts give three rows.
  // Loading flags are left out on purpose of the dependencies' sake: they reach the state row
  // through its context, and the array stays the same.
  const rows = useMemo<Row[]>(() => ['tab-bar', ...(messages?.length ? (messages as FeedMessage[]) : (['state'] as const))], [messages]);
  const drawTabBar = useEventCallback(bindings.renderTabBar);
  // The footer stays empty while there are no posts, or the state row and the footer would both
  // show a loader or a retry button.
  return (
    <TabBarContext.Provider value={drawTabBar}>
      <StateContext.Provider value={<NewsState groupId={groupId} isLoading={isLoading} onRetry={() => fetch(true)} />}>
        <CoreFlatList
          ref={bindings.scrollRef}
          onScroll={bindings.scrollHandler}
          contentContainerStyle={bindings.contentContainerStyle}
          scrollIndicatorInsets={{ top: bindings.scrollContentInsetTop }}
          data={rows}
          renderItem={renderRow}
          keyExtractor={getKey}
          stickyHeaderIndices={tabBarIndices}
          ListHeaderComponent={<>{bindings.renderHeader()}</>}
          ListFooterComponent={
            !messages?.length || !hasNext ? undefined : isLoading ? (
              <Loader flex="unset" paddingVertical={20} />
            ) : hasFailed ? (
              <Retry flex="unset" paddingVertical={20} onRetry={() => fetch(false)} />
            ) : undefined
          }
          onEndReached={() => {
            // A failed page isn't requested again by scrolling, which could repeat the failure at
            // each arrival at the end. The retry button in the footer does it instead.
            if (hasNext && !isLoading && !hasFailed) fetch(false);
          }}
          testID="news-posts-list"
        />
      </StateContext.Provider>
    </TabBarContext.Provider>
  );
}

/**
 * Outside the providers both rows draw nothing.
 */
const TabBarContext = createContext<() => ReactNode>(() => null);
const StateContext = createContext<ReactNode>(null);
/**
 * Kept outside the component so that the list gets the same array on each render.
 */
const tabBarIndices = [0];
/**
 * Each marker occurs at most once among the rows, so it can serve as its own key.
 */
const getKey = (row: Row) => (typeof row === 'string' ? row : row.id);
/**
 * The tab bar has index 0, so the first post has 1 and gets no line above it; the second, at 2,
 * does.
 */
const renderRow = ({ item, index }: { item: Row; index: number }) =>
  item === 'tab-bar' ? <TabBar /> : item === 'state' ? <State /> : <NewsPostPreview post={item} topSeparator={index > 1} />;

/**
 * The context holds a function and not a finished element, so the bar is drawn when this row
 * renders.
 */
function TabBar() {
  return <CoreView backgroundColor="mainBackground">{useContext(TabBarContext)()}</CoreView>;
}
const State = () => useContext(StateContext);

function NewsState({ groupId, isLoading, onRetry }: { groupId: string; isLoading: boolean; onRetry: () => void }) {
  const translate = useTranslate();
  const { height } = useContainerDimensions();
  const state = useMessagesGroup(groupId);
  // Failure is asked about before loading, so the button can stay in place and show a running
  // retry for as long as the group is still marked as failed.
  if (state?.fetchFailed) return <Retry flex="unset" marginTop={50} isLoading={isLoading} onRetry={onRetry} />;
  // A group that doesn't exist yet, or has no remaining value, counts as not answered. Without
  // this check the text about missing news could appear before the first request has started.
  if (isLoading || state?.remaining === undefined) {
    return (
      <CoreView height={height}>
        <NewsPostsListSkeleton />
      </CoreView>
    );
  }
  return (
    <CoreText.ContentLight textAlign="center" marginTop={60} marginHorizontal={20}>
      {translate('social.instrument-feed.no-news')}
    </CoreText.ContentLight>
  );
}

/**
 * The height is fixed and shared with the skeleton's file, which is why the text is limited to
 * three lines and the separator is positioned absolutely.
 */
const NewsPostPreview = memo(function NewsPostPreview({ post, topSeparator }: { post: FeedMessage; topSeparator: boolean }) {
  const open = useNavigateToPost({ post, sourceUI: 'instrument-feed-news' });
  const { title, text, deletedBy, linkPreviewData, images, timestamp, author } = getBaseMessage(post);
  // The post's own image comes before the link's picture here, the other way round from the
  // preview on the instrument's screen.
  const picture = images?.[0]?.preview.url ?? linkPreviewData?.image?.url;
  // The name of the linked site is used for a generic link that has one; in any other case the
  // author's username takes its place.
  const source = (linkPreviewData?.type === 'generic' && linkPreviewData.siteName) || author.username;
  // A deleted post keeps its source and date but loses both headline and picture. Without a title,
  // the text serves as the headline.
  return (
    <CoreView height={NewsPostPreviewHeight} padding={20} flexDirection="row" gap={15} onPress={open} testID="news-post">
      {topSeparator && <HorizontalSeparator position="absolute" top={0} left={20} right={20} />}
      <CoreView flex={1} justifyContent="space-between">
        {deletedBy ? (
          <MessageTextDeleted deletedBy={deletedBy} />
        ) : (
          <CoreText.ContentLight plain lineHeight={22} numberOfLines={3}>
            {title || text}
          </CoreText.ContentLight>
        )}
        <CoreRow>
          <CoreText.Caption plain lineHeight="compact" numberOfLines={1} flexShrink={1} color="text2">
            {`${source} ·`}
          </CoreText.Caption>
          <RelativeDate timestamp={timestamp} lineHeight={16} marginLeft={4} />
        </CoreRow>
      </CoreView>
      {picture && !deletedBy && (
        <CoreImage
          source={picture}
          width={NewsPictureSize}
          height={NewsPictureSize}
          borderRadius={15}
          resizeMode="cover"
          backgroundColor="altBackground"
        />
      )}
    </CoreView>
  );
});
