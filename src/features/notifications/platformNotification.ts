import type { TextValues, Translate } from '@/core/l10n/translate';
import type { NotificationNavigation } from '@/core/schemas/notifications';

/** A message to the customer, as the app shows it: the service's, or one that a feature tells by itself. */
export type PlatformNotification = {
  id: string;
  /** In milliseconds since 1970, by the service's clock. */
  timestamp: number;
  /** Not acknowledged yet. */
  unseen?: boolean;
  important?: boolean;
  /** Shown as it stands, in place of `localization`. */
  plainText?: string;
  localization?: { key: string; params?: TextValues };
  avatar?: { type: 'instrument'; ticker: string } | { type: 'asset'; name: string };
  /** The name of a picture. */
  badge?: string;
  /** Where a tap leads. */
  navigation: NotificationNavigation | null;
};

/** Features name a whole key; those of the service's messages have no dots. */
export const getNotificationBodyKey = (key: string): string => (key.includes('.') ? key : `PushNotification.${key}`);

export const getNotificationText = ({ plainText, localization }: PlatformNotification, translate: Translate): string =>
  (plainText ?? (localization && translate(getNotificationBodyKey(localization.key), localization.params)) ?? '').trim();
