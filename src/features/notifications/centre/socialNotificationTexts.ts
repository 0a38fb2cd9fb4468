/*
 * Decides, by the kind of a community message, what its row shows: the badge, whose avatar stands
 * there, the title's key with its values, and what somebody wrote. It also logs the tap on a row.
 * The switches narrow `data` by `type`, so each case reads just the fields that its kind carries.
 * Key and values are chosen by separate functions, so the names of the values must fit the text
 * behind the key. A new kind needs an entry in the badge table and a case in both switches.
 */
import type { ColorName } from '@/core/ui/palettes';
import { type SocialNotification, SocialNotificationsAmplitudeLogger } from '@/features/social/socialNotifications';
import type { SocialNotificationType } from '@/features/social/socialNotificationTypes';
import { getAccountTradingType } from '@/store/customer/customer';

type Badge = { badgeColor: ColorName; iconName: string; iconSize: number };
const comment: Badge = { badgeColor: 'brand', iconName: 'notifications-comment', iconSize: 12 };

/**
 * Being a full `Record`, the table doesn't compile while a kind lacks its badge, so
 * `getAvatarBadgeConfig` needs no fallback.
 */
const badges: Record<SocialNotificationType, Badge> = {
  'pie-comment': comment,
  'pie-reply': comment,
  'pie-update': { badgeColor: 'positive', iconName: 'notifications-pie-update', iconSize: 16 },
  'community-post': comment,
  'community-comment': comment,
  'community-reply': comment,
  'profile-post': comment,
  'profile-comment': comment,
  'profile-reply': comment,
  'profile-repost': { badgeColor: 'brand', iconName: 'social-repost-size-small', iconSize: 12 },
  'followed-profile-pie-shared': { badgeColor: 'positive', iconName: 'notifications-pie-shared', iconSize: 12 },
  'followed-profile-community-joined': { badgeColor: 'brand', iconName: 'notifications-community-joined', iconSize: 12 },
  'new-profile-follower': { badgeColor: 'brand', iconName: 'notifications-new-follower', iconSize: 12 },
};
export const getAvatarBadgeConfig = (type: SocialNotificationType): Badge => badges[type];

/**
 * Gives the person whom the row shows. Each kind keeps that person under other field names, which
 * are brought to one shape here; the avatar may be missing, the id and the name may not.
 */
export function getNotificationAvatarInfo({ type, data }: SocialNotification): {
  avatarUrl?: string | null;
  profileId: string;
  username: string;
} {
  switch (type) {
    case 'pie-comment':
    case 'pie-reply':
      return { avatarUrl: data.authorAvatarUrl, profileId: data.authorId, username: data.authorUsername };
    case 'pie-update':
      return { avatarUrl: data.originalPieOwnerAvatarUrl, profileId: data.originalPieOwnerId, username: data.originalPieOwnerUsername };
    case 'community-post':
    case 'profile-post':
    // For a repost this is the author of the post that reposts, not that of the original message,
    // whose name goes into the title only.
    case 'profile-repost':
      return { avatarUrl: data.postAuthorAvatarUrl, profileId: data.postAuthorId, username: data.postAuthorUsername };
    case 'community-comment':
    case 'profile-comment':
      // The writer of the comment, even on somebody's profile: the profile's owner appears in the
      // title's values instead.
      return { avatarUrl: data.commentAuthorAvatarUrl, profileId: data.commentAuthorId, username: data.commentAuthorUsername };
    case 'community-reply':
    case 'profile-reply':
      return { avatarUrl: data.replyAuthorAvatarUrl, profileId: data.replyAuthorId, username: data.replyAuthorUsername };
    case 'followed-profile-pie-shared':
    case 'followed-profile-community-joined':
      return { avatarUrl: data.profileAvatarUrl, profileId: data.profileId, username: data.profileUsername };
    case 'new-profile-follower':
      return { avatarUrl: data.followerAvatarUrl, profileId: data.followerId, username: data.followerUsername };
  }
}

/**
 * Only these kinds have a wording of their own for the customer's own profile; the rest fall back
 * to their general key.
 */
const ownPostKeys: Partial<Record<SocialNotificationType, string>> = {
  'profile-comment': 'social.notifications.own-post-comment',
  'profile-reply': 'social.notifications.own-post-reply',
};
export function getNotificationTitleKey({ type, data }: SocialNotification, ownProfileId: string | undefined): string {
  // Kinds without a `profileId` never count as own. Others may match and still have no entry in
  // `ownPostKeys`, which leaves them with the general key.
  const isOwnPost = 'profileId' in data && data.profileId === ownProfileId;
  // For 'profile-comment' on the customer's own profile this gives
  // 'social.notifications.own-post-comment'; on another profile it gives
  // 'social.notifications.profile-comment'.
  return (isOwnPost && ownPostKeys[type]) || `social.notifications.${type}`;
}

/** What is put into that text. */
export function getNotificationTitleParams({ type, data }: SocialNotification): Record<string, string> {
  switch (type) {
    case 'pie-comment':
      return { pieName: data.pieName, commenterUsername: data.authorUsername };
    case 'pie-reply':
      return { pieName: data.pieName, replierUsername: data.authorUsername };
    case 'pie-update':
      return { pieName: data.pieName, originalPieOwnerUsername: data.originalPieOwnerUsername };
    case 'community-post':
      return { communityName: data.communityName, authorUsername: data.postAuthorUsername };
    case 'community-comment':
      return { communityName: data.communityName, commenterUsername: data.commentAuthorUsername };
    case 'community-reply':
      return { communityName: data.communityName, replierUsername: data.replyAuthorUsername };
    case 'profile-post':
      return { authorUsername: data.postAuthorUsername };
    case 'profile-comment':
      // The values are the same for the own-post wording and the general one, so `profileUsername`
      // is handed over in both cases.
      return { profileUsername: data.profileUsername, authorUsername: data.commentAuthorUsername };
    case 'profile-reply':
      return { profileUsername: data.profileUsername, authorUsername: data.replyAuthorUsername };
    case 'profile-repost':
      return { authorUsername: data.postAuthorUsername, originalAuthorUsername: data.originalMessageAuthorName };
    case 'followed-profile-pie-shared':
      return { username: data.profileUsername, pieName: data.pieName };
    case 'followed-profile-community-joined':
      return { username: data.profileUsername, communityName: data.communityName };
    case 'new-profile-follower':
      return { username: data.followerUsername };
  }
}

/** What somebody wrote; empty for a picture without words. */
export const getNotificationMessageText = ({ data }: SocialNotification): string | undefined =>
  'text' in data ? data.text : 'originalMessageComboText' in data ? data.originalMessageComboText : undefined;

/**
 * `postId` is logged only for kinds that have the field: spreading `false` adds nothing, so the
 * property is left out instead of being undefined.
 */
export function logNotificationTapAmplitudeEvent({ type, data }: SocialNotification): void {
  SocialNotificationsAmplitudeLogger.logEvent('social-notification-tap', {
    accountTradingType: getAccountTradingType(),
    notificationType: type,
    ...('postId' in data && { postId: data.postId }),
  });
}
