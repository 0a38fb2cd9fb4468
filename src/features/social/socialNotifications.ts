/*
 * Describes the shape of each kind of social notification and loads them page by page. An answer
 * is parsed entry by entry, each entry is marked as seen or unseen against the time the service
 * sends along, and the last entry's timestamp leads to the next page. The kinds are told apart by
 * `type`, which also decides what `data` holds.
 */
import { z } from 'zod';
import { Amplitude } from '@/core/analytics/amplitude';
import { createUsePaginatedEndpoint } from '@/core/api/createUsePaginatedEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';
import { type SocialNotificationType, SocialNotificationTypeSchema } from './socialNotificationTypes';

const text = z.string();
/**
 * May be null or absent; a notification without a picture is still valid.
 */
const picture = z.string().nullish();
/**
 * Accepts a string or a number and always yields a string: 42 becomes '42'. Code further on can so
 * compare ids without minding how they were sent.
 */
const id = z.union([z.string(), z.number().transform(String)]);
/** Of what a press opens. Without it the message is still worth reading. */
const target = id.optional().catch(undefined);

/**
 * This and the next groups of fields are shared by several kinds and spread into their
 * declarations. A change here changes each kind that uses the group.
 */
const pieComment = { pieId: target, pieName: text, authorUsername: text, authorAvatarUrl: picture, authorId: text, text };
const commentAuthor = { commentAuthorUsername: text, commentAuthorAvatarUrl: picture, commentAuthorId: text, text };
const replyAuthor = { replyAuthorUsername: text, replyAuthorAvatarUrl: picture, replyAuthorId: text, text };
const postAuthor = { postAuthorUsername: text, postAuthorAvatarUrl: picture, postAuthorId: text };
const inCommunity = { communityId: target, communityName: text, postId: id };
/** The profile on which it stands, be it the customer's own. */
const onProfile = { profileId: target, profileUsername: text, postId: id };
/**
 * Here profileId is plain text, not a target: a notification about a followed profile can't be
 * read without it.
 */
const followed = { profileId: text, profileUsername: text, profileAvatarUrl: picture };

/**
 * The `const` type parameter keeps the name as a literal, by which the union tells its members
 * apart. A name that isn't in SocialNotificationTypes doesn't compile.
 */
const declare = <const Type extends SocialNotificationType, Data extends z.ZodRawShape>(type: Type, data: Data) =>
  z.object({ id: z.string(), type: z.literal(type), timestamp: z.number(), data: z.object(data) });

/** Something that has happened around the customer in the community. */
export const SocialNotificationSchema = z.discriminatedUnion('type', [
  declare('pie-comment', { ...pieComment, commentId: target }),
  declare('pie-reply', { ...pieComment, commentId: target, replyId: target }),
  // The customer's own pie, whose original has changed.
  declare('pie-update', {
    pieId: z.coerce.number().int().positive().optional().catch(undefined),
    pieName: text,
    originalPieOwnerUsername: text,
    originalPieOwnerAvatarUrl: picture,
    originalPieOwnerId: text,
  }),
  declare('community-post', { ...inCommunity, ...postAuthor, text }),
  declare('community-comment', { ...inCommunity, ...commentAuthor, commentId: target }),
  declare('community-reply', { ...inCommunity, ...replyAuthor, commentId: target, replyId: target }),
  declare('profile-post', { ...postAuthor, postId: id, text }),
  declare('profile-comment', { ...onProfile, ...commentAuthor, commentId: target }),
  declare('profile-reply', { ...onProfile, ...replyAuthor, commentId: target, replyId: target }),
  declare('profile-repost', {
    ...postAuthor,
    postId: id,
    communityId: target,
    originalMessageAuthorName: text,
    originalMessageComboText: text,
  }),
  declare('followed-profile-pie-shared', { ...followed, pieId: target, pieName: text }),
  declare('followed-profile-community-joined', { ...followed, communityId: target, communityName: text }),
  declare('new-profile-follower', { followerId: text, followerUsername: text, followerAvatarUrl: picture }),
]);
/**
 * The shape after parsing, in which ids are already strings and an unreadable target is undefined.
 */
export type SocialNotification = z.output<typeof SocialNotificationSchema>;
/**
 * The service doesn't send isUnseen; it is worked out for each entry when a page arrives.
 */
export type ListedSocialNotification = SocialNotification & { isUnseen: boolean };

/**
 * One logger for this feature's notifications, to be shared by whatever reports them.
 */
export const SocialNotificationsAmplitudeLogger = Amplitude.createLogger();

/**
 * Entries per page, for the first page and the following ones alike.
 */
const limit = 20;

/** Newest first. */
export const useGetSocialNotificationsEndpoint = createUsePaginatedEndpoint({
  endpoint: {
    route: {
      name: 'getSocialNotifications',
      method: 'POST',
      path: '/rest/social-notification-manager/v2/notifications/get-paginated',
      payload: {
        meta: { body: z.object({ supportedTypes: z.array(SocialNotificationTypeSchema) }) },
        pagination: { query: { limit: z.number(), olderThan: z.number().optional() } },
      },
      response: z.object({
        /** One that can't be read costs itself alone. */
        data: tolerantArray(SocialNotificationSchema),
        lastSeenTimestamp: z.number().optional(),
        pagination: z.object({ hasNext: z.boolean() }),
      }),
    },
  },
  pagination: {
    firstPagePayload: { query: { limit } },
    // Entries come newest first, so the last is the oldest: if its timestamp is 1700, the next
    // page holds what is older than 1700. Null tells the pagination that there is no further page.
    getNextPagePayload: ({ data, pagination }) => (pagination.hasNext ? { query: { limit, olderThan: data.at(-1)?.timestamp } } : null),
  },
  entities: {
    // Strictly later counts as unseen: with a last seen time of 500, an entry of 501 is unseen and
    // one of 500 is not. When the service sends no such time, nothing is marked.
    extractEntitiesFromResponse: ({ data, lastSeenTimestamp }): ListedSocialNotification[] =>
      data.map((notification) => ({ ...notification, isUnseen: !!lastSeenTimestamp && notification.timestamp > lastSeenTimestamp })),
    extractEntityId: (notification) => notification.id,
  },
});
