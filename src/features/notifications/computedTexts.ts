import { SocialNotificationTypes } from '@/features/social/socialNotificationTypes';

/** By which the service may reach the customer. */
const channels = ['in-app', 'email', 'push'];
/** The service may have more. */
const categories = ['general', 'orders', 'payments', 'price-alerts', 'social', 'offers'];

export const computedTexts = {
  'notifications.categories.{}.title': categories,
  'notifications.categories.{}.description': categories,
  'notifications.channels.type.{}': channels,
  'social.notifications.{}': SocialNotificationTypes,
};
