import { useEffect } from 'react';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';
import { reportError } from '@/core/util/reportError';
import { closeAllFlyouts, openFlyout, registerOnFlyoutDidCloseListener } from './registerFlyout';
import { getNamedFlyout } from './registerNamedFlyout';

/** Opens and closes flyouts for the app's bus, and tells it of those that closed. Stands once under the root. */
export function FlyoutManager(): null {
  useArchListener(appArch, 'openFlyout', ({ name, params, layerDescriptor }) => {
    const { shouldAvoidKeyboard = false, onDidClose: tell } = params;
    const onDidClose = (wasShown: boolean) => void (typeof tell === 'function' && tell(wasShown));
    const registration = getNamedFlyout(name);
    if (!registration) {
      reportError(new Error(`No flyout is registered as "${name}"`), 'Opening a flyout by its name');
      return onDidClose(false);
    }
    const options = { layerDescriptor, onDidClose: () => onDidClose(true) };
    void openFlyout({ ...registration, id: name, shouldAvoidKeyboard }, params, options).then((isShown) => isShown || onDidClose(false));
  });
  useArchListener(appArch, 'closeAllFlyouts', closeAllFlyouts);
  useArchListener(appArch, 'closeFlyout', closeAllFlyouts);
  useEffect(() => registerOnFlyoutDidCloseListener(({ id }) => appArch.emit('flyoutClosed', id)), []);
  return null;
}
