import { Appearance } from 'react-native';

export type ColorScheme = 'light' | 'dark';

export const getColorScheme = (): ColorScheme => (Appearance.getColorScheme() === 'dark' ? 'dark' : 'light');

export const followColorScheme = (listener: () => void): void => void Appearance.addChangeListener(listener);

/** For this app alone, the system's own dialogs in it included. Without a scheme the device decides. */
export const setColorScheme = (scheme: ColorScheme | undefined): void => Appearance.setColorScheme(scheme ?? 'auto');
