import type { BackendNotification } from '@/core/schemas/notifications';
import { readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import type { PlatformNotification } from '@/store/customer/platformNotification';

/** The service's messages as the app shows them: one for each, in their order. What a message is about comes among its values, as `ticker`. */
export const parseNotifications = (messages: readonly BackendNotification[]): PlatformNotification[] => messages.map(parseNotification);

function parseNotification(message: BackendNotification): PlatformNotification {
  const { id, timestamp, important, isReceived, type, key, keyContext, text, subject, navigation } = message;
  const ticker = keyContext?.ticker;
  return {
    id,
    timestamp: Number(readMoment(timestamp) ?? ServerTime.now()),
    unseen: isReceived ? undefined : true,
    important: important ?? undefined,
    plainText: text || undefined,
    subject: subject || undefined,
    localization: key ? { key, params: keyContext ?? undefined } : undefined,
    avatar: typeof ticker === 'string' ? { type: 'instrument', ticker } : undefined,
    badge: type ? `notification_badge_type_${type}` : undefined,
    navigation: navigation ?? null,
  };
}
