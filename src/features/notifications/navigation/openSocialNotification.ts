/*
 * Opens what a community message is about, starting from a named target
 * (`handleSocialNotificationNavigation`) or from a row of the list (`openSocialNotification`).
 * Both lead to the same helpers for pies, their comments and posts, and hand on a thread that
 * names the comment and reply to show. Where a post's place isn't known, `openPostAt` asks the
 * service for it first. When ids are missing, a target falls back to the list of community
 * messages, while a row about a pie or a community falls back to a profile.
 */
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import type { CommentsDomain } from '@/core/schemas/socialMessages';
import { showAlert } from '@/core/ui/components/alerts';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { followPress } from '@/core/util/unansweredPresses';
import { getIsAccountTradingTypeEligibleForPies } from '@/features/instruments/pieEligibility';
import { fetchPie } from '@/features/pies/fetchPies';
import { navigateToPie } from '@/features/pies/navigateToPie';
import { getPie } from '@/features/pies/pieStore';
import { useGetSocialMessageById } from '@/features/social/messageEndpoints';
import { getCommentsGroupId } from '@/features/social/messageGroups';
import { sharedPieScreen } from '@/features/social/sharedPieScreen';
import { socialCommunityScreen } from '@/features/social/socialCommunityScreen';
import { getIsCommentsGroupFocused } from '@/features/social/socialMessages';
import type { SocialNotification } from '@/features/social/socialNotifications';
import { socialPieCommentsScreen } from '@/features/social/socialPieCommentsScreen';
import { socialPostScreen } from '@/features/social/socialPostScreen';
import { socialProfileScreen } from '@/features/social/socialProfileScreen';
import { dismissKeyboard } from '@/platform/keyboard';
import { handleError } from '@/store/customer/handleError';
import { notificationsScreen } from '../notificationsScreen';
import type { SocialTarget } from './socialTargets';

/** The community tells the customer, whichever of their accounts the pie is in. */
async function openOwnPie(pieId: PieId, sourceUI: string): Promise<unknown> {
  // Ordered from cheap to costly: an account that isn't eligible for pies settles it at once, a
  // pie already in the store needs no request, and only otherwise is it fetched.
  const isHere = await followPress(
    async () => getIsAccountTradingTypeEligibleForPies() && (getPie(pieId) !== undefined || !isPieMissing(await fetchPie(pieId, true))),
  );
  // The callback itself gives true or false, so undefined comes from `followPress`. Then nothing
  // is opened and nothing is said; it must not be taken for false, which shows the alert.
  if (isHere === undefined) return;
  if (!isHere) return showAlert(translate('notifications.navigation.pie-elsewhere'));
  return navigateToPie({ pieId, sourceUI, shouldOpenLinkInfo: true });
}

/**
 * Only this error says that the pie isn't in the account. Any other failure proves nothing of the
 * kind, so `openOwnPie` goes on to the pie.
 */
const isPieMissing = (result: Awaited<ReturnType<typeof fetchPie>>): boolean => !result.ok && result.error.type === 'PieNotFound';

/**
 * Pies are left out because their comments have a screen of their own, which `openPieComments`
 * opens.
 */
type PostDomain = Exclude<CommentsDomain, { type: 'pie' }>;
type Thread = { targetCommentId?: string; targetReplyId?: string };

/** Not again while the customer looks at it. */
async function openPost(commentsDomain: PostDomain, sourceUI: string, thread: Thread = {}): Promise<void> {
  startGlobalLoader('with-mask');
  try {
    // This return passes through `finally` too, so the loader is stopped although nothing opens.
    if (getIsCommentsGroupFocused(getCommentsGroupId(commentsDomain, thread.targetCommentId))) return;
    dismissKeyboard();
    const params = { postDomainType: commentsDomain.type, commentsDomain, shouldFocusInput: false, sourceUI, ...thread };
    await socialPostScreen.open(params, { strategy: 'modal' });
  } catch (error) {
    handleError(error);
  } finally {
    stopGlobalLoader('with-mask');
  }
}

export const handleSocialCommunityPostNotificationNavigation = (communityId: string, postId: string, thread?: Thread): Promise<void> =>
  openPost({ type: 'community', communityId, postId }, 'social-push-notification-community-post', thread);

export const handleSocialProfilePostNotificationNavigation = (profileId: string, postId: string, thread?: Thread): Promise<void> =>
  openPost({ type: 'profile', profileId, postId }, 'social-push-notification-profile-post', thread);

/** Where no comment is named, the pie itself leads to them. */
async function openPieComments(pieId: string, source: string, thread: Thread): Promise<unknown> {
  if (!thread.targetCommentId) return sharedPieScreen.open({ pieId, shouldGoToComments: true, source });
  const commentsDomain = { type: 'pie', pieId } as const;
  if (getIsCommentsGroupFocused(getCommentsGroupId(commentsDomain, thread.targetCommentId))) return;
  return socialPieCommentsScreen.open({ commentsDomain, shouldFocusInput: false, ...thread });
}

/** What a push or a message names of the community. */
export async function handleSocialNotificationNavigation({ screen, payload }: SocialTarget): Promise<unknown> {
  const source = 'social-push-notification';
  switch (screen) {
    case 'pie_comments':
      // The id is optional in this target; without it the `break` leads to the list at the end.
      if (payload.pieId) return openPieComments(payload.pieId, source, getThread(payload));
      break;
    case 'followed_profile_pie_shared':
      return sharedPieScreen.open({ pieId: payload.pieId, shouldGoToComments: false, source });
    case 'pie_updates':
      return openOwnPie(payload.pieId, source);
    case 'community_post':
    case 'community_comment':
      // Both kinds share this way: for a post that names no comment `targetCommentId` is
      // undefined, and the post opens without one.
      return handleSocialCommunityPostNotificationNavigation(payload.communityId, payload.postId, { targetCommentId: payload.commentId });
    case 'profile_post':
    case 'profile_comment':
      return handleSocialProfilePostNotificationNavigation(payload.profileId, payload.postId, { targetCommentId: payload.commentId });
    case 'profile_repost':
      // If both places are named, the community wins, as it does in `openPostAt`.
      if (payload.communityId) return handleSocialCommunityPostNotificationNavigation(payload.communityId, payload.postId);
      if (payload.profileId) return handleSocialProfilePostNotificationNavigation(payload.profileId, payload.postId);
      break;
    case 'community_reply':
    case 'profile_reply': {
      const { parentCommentId, replyId } = payload;
      // This target names neither the post nor its place. The parent comment's id is passed as if
      // it were the post's, with an empty place, so that `openPostAt` asks for that comment and
      // finds the post through its domain.
      return openPostAt({}, parentCommentId, source, { targetCommentId: parentCommentId, targetReplyId: replyId });
    }
  }
  // It doesn't say where, but the list does.
  return notificationsScreen.open({ selectedTab: 'social' });
}

/** Who isn't told where a post stands learns it from the post, or from a comment beneath it. */
async function openPostAt(
  { communityId, profileId }: { communityId?: string; profileId?: string },
  postId: string,
  sourceUI: string,
  thread?: Thread,
): Promise<void> {
  // A known place needs no request. Only when both ids are missing is the message fetched.
  if (communityId) return openPost({ type: 'community', communityId, postId }, sourceUI, thread);
  if (profileId) return openPost({ type: 'profile', profileId, postId }, sourceUI, thread);
  const post = await followPress(() => useGetSocialMessageById.execute({ path: { id: postId } }));
  if (!post) return;
  if (!post.ok) return post.error.handle();
  const { domain } = post.data.data;
  // The domain found is used for a second call. Asked with comment 'c1' and answered with
  // community '7' and post '9', it opens post '9' there, and the thread still points to 'c1'. A
  // domain without a `postId` means that the message asked for is the post itself, so its id is
  // kept.
  if (domain.type !== 'pie') await openPostAt(domain, 'postId' in domain ? domain.postId : postId, sourceUI, thread);
}

/** What a row of the community's messages is about; whom, where it doesn't name the rest. */
export async function openSocialNotification({ type, data }: SocialNotification): Promise<unknown> {
  const sourceUI = 'social-notification';
  const openProfile = (id: string) => socialProfileScreen.open({ id, loggingProps: { sourceUI } });
  switch (type) {
    case 'pie-comment':
    case 'pie-reply':
      // Without the pie the row still leads somewhere: to the profile of whoever wrote the comment
      // or reply.
      if (!data.pieId) return openProfile(data.authorId);
      return openPieComments(data.pieId, sourceUI, getThread(data));
    case 'followed-profile-pie-shared':
      if (!data.pieId) return openProfile(data.profileId);
      return sharedPieScreen.open({ pieId: data.pieId, shouldGoToComments: false, source: sourceUI });
    case 'pie-update':
      return data.pieId ? openOwnPie(data.pieId, sourceUI) : openProfile(data.originalPieOwnerId);
    case 'community-post':
      return openPostAt(data, data.postId, sourceUI);
    case 'community-comment':
    case 'community-reply':
    case 'profile-comment':
    case 'profile-reply':
      return openPostAt(data, data.postId, sourceUI, getThread(data));
    case 'profile-post':
    case 'profile-repost':
      // The spread comes last, so a `profileId` in the data replaces the author's, which serves
      // only where the data has none. A `communityId` in the data goes before both.
      return openPostAt({ profileId: data.postAuthorId, ...data }, data.postId, sourceUI);
    case 'followed-profile-community-joined':
      if (!data.communityId) return openProfile(data.profileId);
      return socialCommunityScreen.open({ communityId: data.communityId, sourceUI });
    case 'new-profile-follower':
      return openProfile(data.followerId);
  }
}

/**
 * Gives the ids the names that the screens take. A missing one stays undefined, which
 * `openPieComments` reads as no comment named.
 */
const getThread = ({ commentId, replyId }: { commentId?: string; replyId?: string }): Thread => ({
  targetCommentId: commentId,
  targetReplyId: replyId,
});
