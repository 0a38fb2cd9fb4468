import { useEffect } from 'react';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';
import { closeAllFlyouts, registerOnFlyoutDidCloseListener } from './registerFlyout';

/** Closes flyouts for the app's bus, and tells it of those that closed. Stands once under the root. */
export function FlyoutManager(): null {
  useArchListener(appArch, 'closeAllFlyouts', closeAllFlyouts);
  useArchListener(appArch, 'closeFlyout', closeAllFlyouts);
  useEffect(() => registerOnFlyoutDidCloseListener(({ id }) => appArch.emit('flyoutClosed', id)), []);
  return null;
}
