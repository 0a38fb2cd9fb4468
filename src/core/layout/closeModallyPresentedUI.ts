import { closeAllAlerts } from '@/core/ui/components/alerts';
import { appArch } from '@/core/util/appArch';
import { closeLayers } from './layers';

/** Clears what lies over the current screen. The passcode lock stays, and so does what must be read first. */
export function closeModallyPresentedUI(): void {
  appArch.emit('closeAllFlyouts', {});
  closeAllAlerts({ leavesUnread: true });
  closeLayers({ maxZIndex: 0, leavesUnread: true });
}
