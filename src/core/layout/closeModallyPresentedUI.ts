import { closeAllAlerts } from '@/core/ui/components/alerts';
import { appArch } from '@/core/util/appArch';
import { closeLayers } from './layers';

/** Clears what lies over the current screen. The passcode lock stays. */
export function closeModallyPresentedUI(): void {
  appArch.emit('closeAllFlyouts', {});
  closeAllAlerts();
  closeLayers({ maxZIndex: 0 });
}
