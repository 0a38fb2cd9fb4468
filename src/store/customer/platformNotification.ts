import { formatServiceValues } from '@/core/l10n/formatServiceValues';
import { type Translate, toPlainText } from '@/core/l10n/translate';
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
  /** Amounts, days and the like come with their type, and are written in the customer's language. */
  localization?: { key: string; params?: Readonly<Record<string, unknown>> };
  /** The service's own words, for a message whose text this version lacks. */
  subject?: string;
  avatar?: { type: 'instrument'; ticker: string } | { type: 'asset'; name: string };
  /** The name of a picture. */
  badge?: string;
  /** Where a tap leads. */
  navigation: NotificationNavigation | null;
};

export const getNotificationBodyKey = (key: string): string => `PushNotification.${key}`;

/** Empty for one that has no words in this version. Features name a whole key. */
export const getNotificationText = ({ plainText, localization, subject }: PlatformNotification, translate: Translate): string => {
  if (plainText !== undefined) return plainText.trim();
  const { key = '', params } = localization ?? {};
  // A bank adds its own reason.
  const [failure] = /^truelayer-payment\.failed/.exec(key) ?? [];
  const keys = [getNotificationBodyKey(key), key, ...(failure ? [getNotificationBodyKey(failure)] : [])];
  const text = localization && translate(keys, formatServiceValues(params));
  return (text ?? toPlainText(subject ?? '')).trim();
};
