/*
 * Counts the social notifications the customer hasn't seen, and decides whether the bell shows a
 * badge. `refreshSocialUnseenCount` asks anew, and the hooks read the same query with the same
 * payload, so they show what it brought.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createLoggedInOnlyInterceptor } from '@/core/api/interceptors';
import { useReduxState } from '@/core/centralStore/centralStore';
import { getUnseenNotificationsCount } from '@/store/customer/notificationsSlice';
import { useIsSocialVisibleStore } from '@/store/customer/useIsSocialVisibleStore';
import { SocialNotificationTypeSchema, SocialNotificationsTypesPayload } from './socialNotificationTypes';

export const useGetSocialNotificationsUnseenCountEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSocialNotificationsUnseenCount',
      method: 'POST',
      path: '/rest/social-notification-manager/v2/notifications/get-unseen-count',
      payload: { body: z.object({ supportedTypes: z.array(SocialNotificationTypeSchema) }) },
      response: z.object({ data: z.number() }),
    },
    interceptors: [createLoggedInOnlyInterceptor()],
  },
});

export async function refreshSocialUnseenCount(): Promise<void> {
  // A failed request or a count of 0 leaves the notification list as it is; from 1 on, the list is
  // marked as outdated.
  const result = await useGetSocialNotificationsUnseenCountEndpoint.execute(SocialNotificationsTypesPayload, { staleAfterMs: 0 });
  // A list that was read before lacks them.
  if (result.ok && result.data?.data) (await import('./socialNotifications')).useGetSocialNotificationsEndpoint.invalidate(() => true);
}

export const useSocialUnseenCount = (): number =>
  useGetSocialNotificationsUnseenCountEndpoint(SocialNotificationsTypesPayload).data?.data ?? 0;

/** Something waits to be read behind the bell. */
export function useShouldDisplayBadgeOnNotificationsTab(): boolean {
  const hasUnseen = useReduxState(getUnseenNotificationsCount) > 0;
  // Read before the visibility is checked, since React needs hooks to run in the same order on
  // each render.
  const socialCount = useSocialUnseenCount();
  const isSocialVisible = useIsSocialVisibleStore();
  // Social notifications count just for those who see the area: with no other unseen ones and 3
  // social ones, the badge stays off while it is hidden.
  return hasUnseen || (isSocialVisible && socialCount > 0);
}
