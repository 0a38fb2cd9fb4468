import { useEffect } from 'react';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';
import { reportError } from '@/core/util/reportError';
import { closeAllFlyouts, openFlyout, registerOnFlyoutDidCloseListener } from './registerFlyout';
import { getNamedFlyout } from './registerNamedFlyout';

/** Opens and closes flyouts for the app's bus, and tells it of those that closed. Stands once under the root. */
export function FlyoutManager(): null {
  useArchListener(appArch, 'openFlyout', ({ name, params, layerDescriptor }) => {
    const registration = getNamedFlyout(name);
    if (!registration) return reportError(new Error(`No flyout is registered as "${name}"`), 'Opening a flyout by its name');
    const { shouldAvoidKeyboard = false, onDidClose } = params;
    void openFlyout({ ...registration, id: name, shouldAvoidKeyboard }, params, {
      layerDescriptor,
      onDidClose: typeof onDidClose === 'function' ? () => onDidClose() : undefined,
    });
  });
  useArchListener(appArch, 'closeAllFlyouts', closeAllFlyouts);
  useArchListener(appArch, 'closeFlyout', closeAllFlyouts);
  useEffect(() => registerOnFlyoutDidCloseListener(({ id }) => appArch.emit('flyoutClosed', id)), []);
  return null;
}
