import { Appearance } from 'react-native';
import type * as phone from './colorScheme';

let chosen: phone.ColorScheme | undefined;
const listeners = new Set<() => void>();

export const getColorScheme: typeof phone.getColorScheme = () => chosen ?? (Appearance.getColorScheme() === 'dark' ? 'dark' : 'light');

export const followColorScheme: typeof phone.followColorScheme = (listener) => {
  listeners.add(listener);
  Appearance.addChangeListener(listener);
};

export const setColorScheme: typeof phone.setColorScheme = (scheme) => {
  if (scheme === chosen) return;
  chosen = scheme;
  // What the browser draws itself: scroll bars, date fields, the page behind.
  document.documentElement.style.colorScheme = scheme ?? '';
  for (const listener of [...listeners]) listener();
};
