import { createArch } from '@/core/util/arch';
import type { PlatformNotification } from './platformNotification';

/** Heard by the layer, and so by nobody while the customer is logged out. */
export const bannersArch = createArch<{ showNotificationBanner: PlatformNotification }>();
