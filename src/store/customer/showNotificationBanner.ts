import { bannersArch } from './bannersArch';
import type { PlatformNotification } from './platformNotification';

/** Slides in from the top, over whatever a logged-in customer looks at. Of two with one id the later takes the other's place. */
export const showNotificationBanner = (notification: PlatformNotification): void =>
  bannersArch.emit('showNotificationBanner', notification);
