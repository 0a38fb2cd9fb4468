import { notBuilt } from '@/core/util/notBuilt';

export type NotificationBanner = {
  avatar: { type: 'instrument'; ticker: string } | { type: 'asset'; name: string };
  id: string;
  navigation: null;
  timestamp: number;
  badge: string;
  important: boolean;
} & ({ plainText: string } | { localization: { key: string; params?: Record<string, unknown> } });

/** Slides in from the top, over whatever a logged-in customer looks at. */
export const showNotificationBanner = (_banner: NotificationBanner): void => notBuilt('banners in the app');
