/*
 * Fetches a post, shows it above its comments and covers the states before it arrives and after it
 * is gone. `PostWithComments` loads into a message group made for this one post and reads the
 * record back from the store through `usePost`, so a stored post appears while the fetch is still
 * running. The order of comments and the choice between one comment and the whole thread live in
 * its state, which the header changes and the list follows. Two effects watch the record: one logs
 * the opening, the other leaves the screen.
 */
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { dispatch, getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchMessageLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useGroup } from '@/core/centralStore/useGroup';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsFocused } from '@/core/layout/screenFocus';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { type Post as PostRecord, getBaseMessage } from '@/core/schemas/socialMessages';
import { sendToComposer } from '@/core/ui/composer/composers';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useEventCallback } from '@/core/util/hooks';
import { CommentsList, getThreadComposerId } from '../comments/CommentsList';
import { CommentsListHeader, type CommentsOrder } from '../comments/CommentsListHeader';
import { getSingleMessageGroupName } from '../messageGroups';
import { MessageMarginHorizontal } from '../messages/messageLayout';
import { messagesSlice } from '../messages/messagesSlice';
import { type WithProfiles, profilesSlice } from '../profile/profilesSlice';
import { useHasSettled } from '../profile/useHasSettled';
import { socialCommunityScreen } from '../socialCommunityScreen';
import { useMessage, useMessagesGroup } from '../socialMessages';
import type { PostScreenParams } from '../socialPostScreen';
import { socialProfileScreen } from '../socialProfileScreen';
import { SocialTermsGuard } from '../terms/SocialTermsGuard';
import { Gone } from './Gone';
import { logPostOpened } from './logPostOpened';
import { getPostCommentsDomain } from './navigateToPost';
import { Post } from './Post';
import { postHandlers } from './postHandlers';

/** Of a repost, to which a notification leads, the original. */
const usePost = (id: string): PostRecord | undefined => {
  const message = useMessage(id);
  const base = message && getBaseMessage(message);
  // Any other type of message counts as absent, so the callers deal with one kind of undefined.
  return base?.type === 'post' ? base : undefined;
};

/** A post, with what others say of it. Another one in its place begins afresh. */
export const PostScreenContent = (params: PostScreenParams) => <PostWithComments key={params.commentsDomain.postId} {...params} />;

function PostWithComments({ commentsDomain, shouldFocusInput, sourceUI, targetCommentId, targetReplyId }: PostScreenParams) {
  const { postId } = commentsDomain;
  const groupId = getSingleMessageGroupName(postId);
  useGroup(messagesSlice, groupId, {});
  const fetch = useEventCallback(() => dispatch(messagesSlice.actions.group.fetchOne(groupId, postId)));
  useEffect(() => fetch(), [fetch, groupId]);

  const post = usePost(postId);
  // The loader is looked up by post id, not by group, so it is the fetch of this message that
  // counts.
  const isLoading = useReduxState(selectIsLoading(getFetchMessageLoader(postId)));
  const { hasSettled } = useHasSettled(isLoading);
  const hasFailed = useMessagesGroup(groupId)?.fetchFailed;
  // The condition holds only when a fetch has failed, none is running and there is nothing to
  // show. A failed refresh beneath a visible post doesn't meet it.
  useFetchAgain(!!hasFailed && !isLoading && !post, fetch);
  useLeaveWhenGone(post);
  useLogOfOpening(post, sourceUI);

  const [order, setOrder] = useState<CommentsOrder>('top');
  // With a target comment, the list starts narrowed to it. Once the header asks for all comments,
  // the targets are no longer passed on, and nothing here narrows the list again.
  const [isWholeThread, setIsWholeThread] = useState(!targetCommentId);
  // A link from outside doesn't say where the post stands.
  const domain = post ? getPostCommentsDomain(post) : commentsDomain;
  // Follows the same domain as the list below. When the loaded post replaces the domain from the
  // link, this id is worked out anew, and so is `header`, which sends to it.
  const composerId = getThreadComposerId(domain);
  // Both parts of the header take the id and read the post themselves. A new vote or count
  // therefore redraws them without a new header element for the list.
  const header = useMemo(
    () => (
      <>
        <PostContent postId={postId} sourceUI={sourceUI} onRespondPress={() => sendToComposer(composerId, { type: 'comment' })} />
        <ThreadHeader
          postId={postId}
          order={order}
          onOrderSelected={setOrder}
          viewingSingleComment={!isWholeThread}
          onViewAllCommentsPress={() => setIsWholeThread(true)}
        />
      </>
    ),
    [postId, sourceUI, composerId, order, isWholeThread],
  );
  // A post in hand wins over everything, even a failed fetch. Without one, `hasSettled` keeps the
  // loader up while `isLoading` is still false because the fetch hasn't begun; otherwise the first
  // render could already say that the post is gone. After that, a failure offers a retry, and only
  // a fetch that didn't fail leads to `Gone`.
  if (!post) return isLoading || !hasSettled ? <Loader /> : hasFailed ? <Retry onRetry={fetch} /> : <Gone />;
  return (
    <CoreView flex={1} testID="post-screen">
      <CommentsList
        domain={domain}
        order={order}
        {...(!isWholeThread && { targetCommentId, targetReplyId })}
        header={header}
        shouldRenderInput
        shouldFocusInput={shouldFocusInput}
        onRefresh={fetch}
      />
      <SocialTermsGuard sourceUI={sourceUI} />
    </CoreView>
  );
}

/** A post that was deleted takes its screen along. */
function useLeaveWhenGone(post: PostRecord | undefined): void {
  const isFocused = useIsFocused();
  const navigation = useOptionalScreenProps()?.navigation;
  // Tells a post that vanished from one that was not there to begin with. In the second case the
  // screen stays, to show its loader, retry or notice.
  const wasThere = useRef(false);
  const isThere = post !== undefined;
  useEffect(() => {
    // If the post vanishes while another screen is in front, nothing happens yet. `isFocused` is a
    // dependency, so the effect runs again on return and goes back then.
    if (!isThere && wasThere.current && isFocused) navigation?.goBack();
    wasThere.current ||= isThere;
  }, [isThere, isFocused, navigation]);
}

function useLogOfOpening(post: PostRecord | undefined, sourceUI: string): void {
  const log = useEventCallback(() => {
    // The first run often comes before the post has loaded; the id changes when it arrives, and
    // the effect runs again.
    if (!post) return;
    const { author, domain } = post;
    const getProfile = ({ profiles }: WithProfiles) =>
      domain.type === 'profile' ? profilesSlice.selectors.selectEntity(profiles, domain.profileId) : undefined;
    // If the page owner's profile isn't in the store, the author stands in. The same happens for
    // community posts, where `logPostOpened` doesn't use the profile.
    logPostOpened(post, { sourceUI, profile: getReduxState(getProfile) ?? author });
  });
  const id = post?.id;
  // Depends on the id and not on the post, so a vote or an edit doesn't count as another opening.
  useEffect(() => log(), [log, id]);
}

type ContentProps = { postId: string; sourceUI: string; onRespondPress: () => void };

function PostContent({ postId, sourceUI, onRespondPress }: ContentProps) {
  const post = usePost(postId);
  if (!post) return null;
  // `postHandlers` is spread first, so the `onRespondPress` from above, which addresses this
  // thread's composer, wins over a handler of that name.
  return (
    <UnlessBlocked isBlocked={post.author.isBlocked === true}>
      <Post
        {...postHandlers}
        post={post}
        sourceUI={sourceUI}
        onRespondPress={onRespondPress}
        shouldRenderMoreButton
        shouldRenderCommunityInfoIfPresent
        onCommunityNamePress={(communityId) => void socialCommunityScreen.open({ communityId, sourceUI })}
        onReposterNamePress={(id) => void socialProfileScreen.open({ id, loggingProps: { sourceUI } })}
      />
    </UnlessBlocked>
  );
}

/** The reader may look nevertheless. */
function UnlessBlocked({ isBlocked, children }: { isBlocked: boolean; children: ReactNode }) {
  const translate = useTranslate();
  // Kept in this component alone: opening the screen again hides the post again.
  const [isRevealed, setIsRevealed] = useState(false);
  if (!isBlocked || isRevealed) return children;
  return (
    <CoreRow gap={10} marginHorizontal={MessageMarginHorizontal} paddingVertical={20}>
      <CoreText.DescriptionLight lineHeight="compact" color="text2" flex={1}>
        {translate('social.blocked-message-notice.post')}
      </CoreText.DescriptionLight>
      <CoreView hitSlop={12} onPress={() => setIsRevealed(true)} testID="view-blocked-message">
        <CoreText.DescriptionRegular lineHeight="compact" underline textDecorationColor="underlineNeutral">
          {translate('UIControls.view')}
        </CoreText.DescriptionRegular>
      </CoreView>
    </CoreRow>
  );
}

type HeaderProps = Omit<Parameters<typeof CommentsListHeader>[0], 'hasComments'> & { postId: string };

function ThreadHeader({ postId, ...props }: HeaderProps) {
  // Either sign is enough: a preview comment counts even if `responses` is 0 or absent. Without a
  // post, both defaults give no comments.
  const { previewComment, responses = 0 } = usePost(postId) ?? {};
  return (
    <>
      <CoreView height={5} backgroundColor="altBackground" />
      <CommentsListHeader {...props} hasComments={previewComment !== undefined || responses > 0} />
    </>
  );
}
