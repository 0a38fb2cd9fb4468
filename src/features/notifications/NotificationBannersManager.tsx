import { useLayerWhile } from '@/core/layout/useLayerWhile';
import { useCustomerIsLoggedIn } from '@/store/customer/customer';
import { NotificationBannersLayerContent } from './banners/NotificationBannersLayerContent';

const layer = { component: NotificationBannersLayerContent, zIndex: 9, transparent: true, touchPassthrough: true } as const;

/** Stands once under the root, for the whole run of the app. */
export function NotificationBannersManager(): null {
  useLayerWhile(useCustomerIsLoggedIn(), layer);
  return null;
}
