/*
 * Lists the messages of one store group, whichever feed it belongs to, and keeps them loaded. The
 * component holds the group first, then fetches into it, and reads back only the ids to be listed;
 * each row looks up its own message by id. Tab bar, warning and the placeholder for missing posts
 * are rows of the same list. Values that change with the list reach the rows through contexts,
 * because the render function is a constant outside the component. Paging, pulling, retrying and
 * coming back after a long time all go through one `fetch` with different options.
 */
import type { FlashListRef } from '@shopify/flash-list';
import {
  type ReactNode,
  type RefObject,
  createContext,
  memo,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useIsOnline } from '@/core/api/useIsOnline';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchMessagesLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { holdGroup } from '@/core/centralStore/useGroup';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener, useIsDetached } from '@/core/layout/layoutContexts';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import type { CommunityPostCategory } from '@/core/schemas/socialCommunities';
import type { FeedMessage, Message } from '@/core/schemas/socialMessages';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ChatImage } from '@/core/ui/images/communityImages';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useOnAppStatusChange } from '@/core/util/appState';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { useSessionStamp } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { getAccountTradingType } from '@/store/customer/customer';
import { NewestFirst, getCommunityPostsSortBy } from '../messageGroups';
import { type FeedStreamType, type MessagesGroup, type WithMessages, messagesSlice } from '../messages/messagesSlice';
import { socialCommunityScreen } from '../socialCommunityScreen';
import { useMessage, useMessagesGroup } from '../socialMessages';
import { socialPostScreen } from '../socialPostScreen';
import { socialProfileScreen } from '../socialProfileScreen';
import type { CollapsiblePageBindings } from '../TavoCollapsibleTabView';
import { navigateToPost } from './navigateToPost';
import { Post } from './Post';
import { postHandlers } from './postHandlers';
import { PostsSkeleton } from './PostsSkeleton';
import { SocialMessageWarningInfo } from './SocialMessageWarningInfo';
import { getHasNextMessages } from './useMessages';

const { group } = messagesSlice.actions;
const { selectEntities, selectGroupState } = messagesSlice.selectors;

/**
 * The stream type decides which ids come with it, and `holdFeed` relies on this to build the
 * group's first state.
 */
export type Feed =
  | { streamType: 'home-feed' }
  | { streamType: 'profile-posts-feed'; profileId: string }
  /** Without a category there is nothing to list yet. */
  | { streamType: `community-posts-${CommunityPostCategory}`; communityId: string; category?: CommunityPostCategory };

/**
 * Handed unchanged to the post rows through `PostsContext`.
 */
type Options = {
  sourceUI: string;
  isFromInstrumentScreen?: boolean;
  /** In place of opening it as everywhere. */
  onNavigateToPost?: (post: FeedMessage, options: { shouldFocusInput: boolean }) => void;
  /**
   * Replaces the opening of the community's screen when given.
   */
  onCommunityPress?: (communityId: string) => void;
};

type Props = Feed &
  Options &
  /** Of a page in a `TavoCollapsibleTabView`; or just what stands above the posts. */
  Partial<CollapsiblePageBindings> & {
    /**
     * The store's key for this list. A new one makes the list hold and fetch that group and jump
     * to its top.
     */
    groupId: string;
    renderEmptyState?: () => ReactNode;
    /** Says above the posts whose words they are. */
    withSocialDisclaimer?: boolean;
    /** The owner still loads something that the posts wait for. */
    externalLoading?: boolean;
    /**
     * Called on a pull, after the list has asked for its own posts, so that the owner can reload
     * what it shows around them.
     */
    onRefresh?: () => void;
  };

/**
 * A post's row carries just the id, so a change inside a message redraws that row and leaves the
 * array of rows alone.
 */
type Row = { key: string; type: 'tab-bar' | 'message-warning-info' | 'posts-state' } | { key: string; type: 'post'; messageId: string };

/**
 * Null only outside `Messages`; `PostRow` counts on the provider being there.
 */
const PostsContext = createContext<(Options & { streamType: Feed['streamType'] }) | null>(null);

/** Long enough for people to expect something new. */
const STALE_AFTER = 5 * Time.MINUTE;

/** Posts of a community, of a profile, or of all that the customer follows. A change of account takes them: they are asked for anew. */
export function MessagesList(props: Props) {
  // The key remounts everything below for another account, which drops refs and local state and
  // runs the hold and the first fetch again.
  const { accountId } = useSessionStamp();
  return <Messages key={accountId} {...props} />;
}

function Messages(props: Props) {
  const { groupId, streamType, sourceUI, isFromInstrumentScreen, onNavigateToPost, onCommunityPress } = props;
  const { renderHeader, renderTabBar, renderEmptyState, withSocialDisclaimer = true, externalLoading = false } = props;
  const ownList = useRef<FlashListRef<Row>>(null);
  // In a collapsible page the owner's ref is used, so that it can scroll this list too; elsewhere
  // the list keeps its own.
  const list: RefObject<FlashListRef<Row> | null> = props.scrollRef ?? ownList;
  const scrollToTop = (animated: boolean) => list.current?.scrollToOffset({ offset: 0, animated });
  // Another group in the same mounted list would otherwise begin at the old group's offset.
  useValueDidUpdate(groupId, () => scrollToTop(false));

  const hold = useEventCallback(() => holdFeed(groupId, props));
  // The defaults are a quiet load of the first page; callers name only what differs, since their
  // options are spread last.
  const fetch = useEventCallback((options: Partial<Parameters<typeof group.fetch>[1]>) =>
    dispatch(group.fetch(groupId, { fromBeginning: true, replaceAll: false, showAlertOnError: false, ...options })),
  );
  // Looks for the key as well as the value: home and profile feeds have no `category` key and
  // pass, while a community feed given an undefined category waits.
  const hasCategory = !('category' in props) || props.category !== undefined;
  // A layout effect runs before the ordinary effect below, so the group is held by the time the
  // fetch is dispatched. What `hold` returns is the cleanup, run on unmount or when the group
  // changes.
  useLayoutEffect(() => (hasCategory ? hold() : undefined), [hold, groupId, hasCategory]);
  useEffect(() => {
    if (hasCategory) fetch({});
  }, [fetch, groupId, hasCategory]);
  // The old posts are replaced, as a quiet merge could leave outdated ones between the new.
  useReturnAfterLongTime(() => {
    scrollToTop(true);
    fetch({ replaceAll: true });
  });

  // The selector builds a new array on each run, so the comparison by content is what prevents
  // needless renders: when a message's text changes, the ids stay equal in number and order, and
  // the former array is kept for `rows` below.
  const ids = useReduxState(
    ({ messages }: WithMessages) =>
      selectEntities(messages, groupId)
        ?.filter((message) => isListed(message, streamType))
        .map(({ id }) => id) ?? noIds,
    (one, other) => one.length === other.length && one.every((id, index) => id === other[index]),
  );
  useLogOfLoadedItems(streamType, ids.length);
  const isLoading = useReduxState(selectIsLoading(getFetchMessagesLoader(groupId)));
  // Tells a pull apart from other loads, so that the spinner at the top doesn't appear for the
  // first page or the next one.
  const [isRefreshing, setIsRefreshing] = useState(false);
  useValueDidUpdate(isLoading, () => !isLoading && setIsRefreshing(false));
  // A pull during a load is ignored. Unlike the quiet loads, this one may show an alert, since the
  // customer asked for it.
  const refresh = () => {
    if (isLoading) return;
    fetch({ replaceAll: true, showAlertOnError: true });
    setIsRefreshing(true);
    props.onRefresh?.();
  };

  const isOnline = useIsOnline();
  const hasNext = useReduxState(({ messages }: WithMessages) => getHasNextMessages(selectGroupState(messages, groupId)));
  const state = useMessagesGroup(groupId);
  const hasFailed = state?.fetchFailed ?? false;
  // What the customer has just written stands there without the rest.
  const lacksOthers = hasFailed && !isRead(state);
  // Two cases are repeated: nothing is listed, or only the customer's own new post is. In the
  // second there is one id but neither `remaining` nor `hasNext`, so `lacksOthers` is true
  // although the list isn't empty.
  useFetchAgain(hasFailed && !isLoading && (ids.length === 0 || lacksOthers), () => fetch({}));
  const hasTabBar = renderTabBar !== undefined;
  // The tab bar has to come first, because `tabBarIndices` points at row 0. Three posts with bar
  // and warning make five rows; with no posts, or while the owner still loads, one state row
  // replaces them and there are three.
  const rows = useMemo<Row[]>(
    () => [
      ...(hasTabBar ? [{ key: 'tab-bar', type: 'tab-bar' } as const] : []),
      ...(withSocialDisclaimer ? [{ key: 'message-warning-info', type: 'message-warning-info' } as const] : []),
      ...(ids.length > 0 && !externalLoading
        ? ids.map((messageId): Row => ({ key: messageId, type: 'post', messageId }))
        : [{ key: 'posts-state', type: 'posts-state' } as const]),
    ],
    [hasTabBar, withSocialDisclaimer, ids, externalLoading],
  );
  // Memoised because a new context value redraws every mounted post row. Callbacks passed by the
  // owner should therefore keep their identity.
  const options = useMemo(
    () => ({ streamType, sourceUI, isFromInstrumentScreen, onNavigateToPost, onCommunityPress }),
    [streamType, sourceUI, isFromInstrumentScreen, onNavigateToPost, onCommunityPress],
  );
  const drawTabBar = useEventCallback(() => renderTabBar?.());
  // Made anew on each render on purpose: the new context value is what brings the state row its
  // current loading flag and empty state.
  const drawState = () => (
    <PostsState
      groupId={groupId}
      isLoading={isLoading || externalLoading}
      onRetry={() => fetch({ showAlertOnError: true })}
      renderEmptyState={renderEmptyState}
    />
  );
  // The footer serves only a list that has posts, as the state row speaks for an empty one. Its
  // Retry starts from the beginning if the first page never came, and otherwise goes on with the
  // next page.
  return (
    <PostsContext.Provider value={options}>
      <StateContext.Provider value={drawState}>
        <TabBarContext.Provider value={drawTabBar}>
          <CoreFlatList
            ref={list}
            onScroll={props.scrollHandler}
            contentContainerStyle={props.contentContainerStyle}
            scrollIndicatorInsets={{ top: props.scrollContentInsetTop }}
            progressViewOffset={props.scrollContentInsetTop}
            data={rows}
            renderItem={renderRow}
            keyExtractor={getKey}
            getItemType={getType}
            stickyHeaderIndices={hasTabBar ? tabBarIndices : undefined}
            ListHeaderComponent={renderHeader && <>{renderHeader()}</>}
            ListFooterComponent={
              ids.length === 0 || isRefreshing ? undefined : isLoading ? (
                <Loader flex="unset" paddingVertical={20} />
              ) : lacksOthers || (hasFailed && hasNext) ? (
                <Retry flex="unset" paddingVertical={20} onRetry={() => fetch({ fromBeginning: lacksOthers })} />
              ) : undefined
            }
            onEndReached={() => {
              // After a failure, scrolling doesn't ask again, or the end of the list would repeat
              // the failing request; the footer's Retry does that.
              if (hasNext && isOnline && !isLoading && !hasFailed) fetch({ fromBeginning: false });
            }}
            onRefresh={refresh}
            refreshing={isRefreshing}
            testID={`messages-scroll-view-${streamType}`}
          />
        </TabBarContext.Provider>
      </StateContext.Provider>
    </PostsContext.Provider>
  );
}

/**
 * These stand outside the component so that the list receives the same references on each render.
 */
const noIds: string[] = [];
const tabBarIndices = [0];
const getKey = ({ key }: Row) => key;
/**
 * FlashList reuses a row's view only for rows of the same type, so a post isn't recycled into a
 * tab bar.
 */
const getType = ({ type }: Row) => type;
const renderRow = ({ item }: { item: Row }) => <RowContent row={item} />;

/** A first page has come. */
const isRead = (state: MessagesGroup | undefined): boolean => state?.remaining !== undefined || state?.hasNext !== undefined;

/**
 * A prefix, because communities have a stream type for each category.
 */
const getIsOfCommunity = (streamType: FeedStreamType) => streamType.startsWith('community-posts');

/** Nothing stands in the place of what somebody wrote whom the customer has blocked. */
function isListed(message: Message, streamType: FeedStreamType): boolean {
  // Comments can be in the store's group but are never rows here.
  if (message.type === 'comment' || message.author.isBlocked) return false;
  // A repost needs two authors who aren't blocked, the one who passed it on and the original one,
  // and is left out of community feeds altogether.
  return message.type === 'post' || (!getIsOfCommunity(streamType) && !message.originalMessage.author.isBlocked);
}

/**
 * Returns the function that lets go of the group, which the layout effect uses as its cleanup.
 */
function holdFeed(groupId: string, feed: Feed): () => void {
  const { streamType } = feed;
  // The home feed counts from an offset and gets no sorting of its own; a profile is sorted newest
  // first; a community is sorted by its category, or not at all while it has none.
  const [state, sortBy]: [MessagesGroup, ReturnType<typeof getCommunityPostsSortBy>] =
    streamType === 'home-feed'
      ? [{ streamType, offset: 0 }, undefined]
      : streamType === 'profile-posts-feed'
        ? [{ streamType, profileId: feed.profileId }, NewestFirst]
        : [{ streamType, communityId: feed.communityId }, feed.category && getCommunityPostsSortBy(feed.category)];
  return holdGroup(messagesSlice, groupId, { state, sortBy });
}

/**
 * Leaving at 10:00 and returning at 10:04 does nothing, returning at 10:06 runs the callback.
 * Statuses other than "background" and "active" change nothing, so passing through them doesn't
 * restart the count.
 */
function useReturnAfterLongTime(callback: () => void): void {
  const leftAt = useRef<number>(undefined);
  useOnAppStatusChange((status) => {
    if (status === 'background') leftAt.current = Date.now();
    if (status !== 'active') return;
    if (leftAt.current !== undefined && Date.now() - leftAt.current > STALE_AFTER) callback();
    // Cleared so that a later "active" without a stay in the background isn't measured from an old
    // departure.
    leftAt.current = undefined;
  });
}

/**
 * Reports growth of the home feed only: 0 to 20 and 20 to 40 are logged with their totals, a drop
 * back to 20 isn't.
 */
function useLogOfLoadedItems(streamType: FeedStreamType, totalItemsLoaded: number): void {
  const logged = useRef(0);
  useEffect(() => {
    if (streamType === 'home-feed' && totalItemsLoaded > logged.current)
      AmplitudeLogger.logEvent('social-home-feed-items-loaded', { accountTradingType: getAccountTradingType(), totalItemsLoaded });
    // Follows the count downwards too, so that pages loaded again after a refresh are logged
    // again.
    logged.current = totalItemsLoaded;
  }, [streamType, totalItemsLoaded]);
}

// What changes with the list is handed to the rows that show it, so that the others stay as they are.
const StateContext = createContext<() => ReactNode>(() => null);
const TabBarContext = createContext<() => ReactNode>(() => null);

/**
 * The memo holds as long as `rows` isn't rebuilt, since a rebuild makes new row objects.
 */
const RowContent = memo(function RowContent({ row }: { row: Row }) {
  switch (row.type) {
    case 'tab-bar':
      return <TabBar />;
    case 'message-warning-info':
      return (
        <CoreView paddingVertical={10}>
          <SocialMessageWarningInfo />
        </CoreView>
      );
    case 'posts-state':
      return <State />;
    case 'post':
      return <PostRow messageId={row.messageId} />;
  }
});

/**
 * The bar sticks to the top while posts scroll beneath it, so it needs a background of its own.
 */
function TabBar() {
  return <CoreView backgroundColor="mainBackground">{useContext(TabBarContext)()}</CoreView>;
}
const State = () => useContext(StateContext)();

function PostRow({ messageId }: { messageId: string }) {
  const { streamType, sourceUI, isFromInstrumentScreen, onNavigateToPost, onCommunityPress } = useContext(PostsContext)!;
  // Subscribes to this one message, which is how a row changes without the list.
  const message = useMessage(messageId);
  const openPost = useBoundScreenOpener(navigateToPost);
  const isDetached = useIsDetached();
  // In a detached list, opening another post resets what was opened before instead of stacking on
  // it.
  const behaviour = isDetached ? 'reset' : 'push';
  // For a repost the original's id is compared, as that is the id its page is known by. The hook
  // stands before `&&` so that it runs on each render, whatever the layout.
  const isOpen = socialPostScreen.useIsOpen({ postId: message?.type === 'repost' ? message.originalMessage.id : messageId }) && isDetached;
  const open = useEventCallback((post: FeedMessage, shouldFocusInput = false) => {
    if (onNavigateToPost) onNavigateToPost(post, { shouldFocusInput });
    else void openPost({ post, sourceUI, shouldFocusInput }, { behaviour });
  });
  // The same way in as a press, only with the input focused.
  const respond = useEventCallback((post: FeedMessage) => open(post, true));
  const openCommunity = useEventCallback((communityId: string) =>
    onCommunityPress ? onCommunityPress(communityId) : void socialCommunityScreen.open({ communityId, sourceUI }),
  );
  const openReposter = useEventCallback(
    (id: string) => void socialProfileScreen.open({ id, loggingProps: { sourceUI } }, isDetached ? { behaviour: 'navigate' } : {}),
  );
  // Has to follow all the hooks, whose number mustn't vary between renders. The message may be
  // gone from the store while its row is still there.
  if (!message || message.type === 'comment') return null;
  return (
    <>
      <CoreView height={5} backgroundColor="altBackground" />
      <CoreView backgroundColor={isOpen ? 'altBackground' : undefined}>
        <Post
          {...postHandlers}
          post={message}
          sourceUI={sourceUI}
          isPreview
          shouldRenderMoreButton
          shouldDisplayCommentPreview
          shouldRenderCommunityInfoIfPresent={!getIsOfCommunity(streamType)}
          isFromInstrumentScreen={isFromInstrumentScreen}
          onPress={open}
          onRespondPress={respond}
          onCommunityNamePress={openCommunity}
          onReposterNamePress={openReposter}
        />
      </CoreView>
    </>
  );
}

/**
 * `isLoading` here also covers what the owner is still loading, not just the group's own fetch.
 */
type StateProps = { groupId: string; isLoading: boolean; onRetry: () => void; renderEmptyState?: () => ReactNode };

/** Where there are no posts: they are on their way, couldn't be loaded, or nobody has written any. */
function PostsState({ groupId, isLoading, onRetry, renderEmptyState }: StateProps) {
  const translate = useTranslate();
  const state = useMessagesGroup(groupId);
  // Comes before the loading test, so that Retry can show the progress of another attempt while
  // the failure is still noted.
  if (state?.fetchFailed) return <Retry flex="unset" marginTop={50} isLoading={isLoading} onRetry={onRetry} />;
  // `isRead` covers the moment before the first fetch has begun: nothing is loading then, and
  // without it the empty state would flash up.
  if (isLoading || !isRead(state)) return <PostsSkeleton />;
  if (renderEmptyState) return renderEmptyState();
  return (
    <CoreView alignItems="center" paddingTop={40} gap={10}>
      <ChatImage forceDimensions={{ width: 180, height: 150 }} />
      <CoreText.ContentLight textAlign="center" marginHorizontal={20}>
        {translate('social.posts.empty')}
      </CoreText.ContentLight>
    </CoreView>
  );
}
