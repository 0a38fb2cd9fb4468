/*
 * One list yields the schema, the type and what is asked of the service. A name added here is
 * requested at once, so it also needs a shape in SocialNotificationSchema to be readable.
 */
import { z } from 'zod';

export const SocialNotificationTypes = [
  'pie-comment',
  'pie-reply',
  'pie-update',
  'community-post',
  'community-comment',
  'community-reply',
  'profile-post',
  'profile-comment',
  'profile-reply',
  'profile-repost',
  'followed-profile-pie-shared',
  'followed-profile-community-joined',
  'new-profile-follower',
] as const;
export const SocialNotificationTypeSchema = z.enum(SocialNotificationTypes);
export type SocialNotificationType = z.infer<typeof SocialNotificationTypeSchema>;

/** The service gives only what this version can show. */
export const SocialNotificationsTypesPayload = { body: { supportedTypes: [...SocialNotificationTypes] } };
