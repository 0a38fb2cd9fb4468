/*
 * Asks whether the customer is subscribed to one kind of notification about one object, and
 * switches that on or off. `changeSubscription` picks one of two mutations; after it has executed,
 * `remember` writes the new state into the answer of the query, so what reads the query follows
 * the change.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { translate } from '@/core/l10n/translate';
import { showToast } from '@/core/ui/components/showToast';

/** What a customer can be told of. "pie-update" goes by the id of their own pie: its original has changed. */
export const SocialNotificationSubscriptionTypeSchema = z.enum([
  'pie-comment',
  'pie-reply',
  'pie-update',
  'community-post',
  'community-comment',
  'community-reply',
  'profile-post',
  'profile-comment',
  'profile-reply',
  'profile-follower',
]);
export type SocialNotificationSubscriptionType = z.infer<typeof SocialNotificationSubscriptionTypeSchema>;

const type = SocialNotificationSubscriptionTypeSchema;
/**
 * The GET and DELETE routes append the object's id, as in `subs/pie-update/42`; the POST route
 * uses the path as it is and takes the id in its body.
 */
const path = '/rest/social-notification-manager/v2/subs/:type';

export const useIsSubscribedForSocialNotifications = createUseEndpoint({
  endpoint: {
    route: {
      name: 'isSubscribedForSocialNotifications',
      method: 'GET',
      path: `${path}/:objectId`,
      payload: { path: { type, objectId: z.string() } },
      response: z.object({ data: z.object({ isSubscribed: z.boolean() }) }),
    },
  },
});

/**
 * `of` must hold the same type and id that the query was asked with, since it serves as the
 * query's path.
 */
function remember(of: { type: SocialNotificationSubscriptionType; objectId: string }, isSubscribed: boolean): void {
  // The former answer is ignored: the new one consists of this flag alone.
  useIsSubscribedForSocialNotifications.updateData({ path: of }, () => ({ data: { isSubscribed } }));
  // Other types change without a message here.
  if (of.type === 'community-post')
    showToast(translate(isSubscribed ? 'social.community.notifications-enabled' : 'social.community.notifications-disabled') ?? '');
}

export const useSubscribeForSocialNotifications = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'subscribeForSocialNotifications',
      method: 'POST',
      path,
      payload: { path: { type }, body: z.object({ objectId: z.string() }) },
    },
    options: { isIdempotent: true },
  },
  // Type and id arrive in different parts of the payload and are joined into one path for the
  // query.
  onDidExecute: (_answer, payload) => remember({ type: payload.path.type, objectId: payload.body.objectId }, true),
});

export const useUnsubscribeForSocialNotifications = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'unsubscribeForSocialNotifications',
      method: 'DELETE',
      path: `${path}/:objectId`,
      payload: { path: { type, objectId: z.string() } },
    },
    options: { isIdempotent: true },
  },
  onDidExecute: (_answer, payload) => remember(payload.path, false),
});

/**
 * One object serves as path and body, because subscribing needs the type in the first and the id
 * in the second. It goes through `execute` instead of calling the hooks, so it can be used outside
 * components.
 */
export const changeSubscription = (path: { type: SocialNotificationSubscriptionType; objectId: string }, isSubscribed: boolean) =>
  isSubscribed ? useSubscribeForSocialNotifications.execute({ path, body: path }) : useUnsubscribeForSocialNotifications.execute({ path });
