import type { PushNotification } from '@/core/schemas/notifications';
import { notBuilt } from '@/core/util/notBuilt';

/** Leads to what the push is about, in the account that it belongs to. */
export const executePushNotificationNavigation = (_push: PushNotification): Promise<void> =>
  notBuilt('following a push', Promise.resolve());

export const getPushNotificationLoggingProps = ({ i, name }: PushNotification): Record<string, unknown> =>
  notBuilt('what is logged of a push', { id: i, name });
