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
  // What the browser draws itself: scroll bars, date fields, the page behind.
  document.documentElement.style.colorScheme = scheme ?? '';
  rememberForNextStart(scheme);
  if (scheme === chosen) return;
  chosen = scheme;
  for (const listener of [...listeners]) listener();
};

/** The page has it before any of the app's code runs: public/index.html. */
function rememberForNextStart(scheme: phone.ColorScheme | undefined): void {
  try {
    if (scheme) localStorage.setItem('colorScheme', scheme);
    else localStorage.removeItem('colorScheme');
  } catch {
    // Some browsers are told to keep nothing.
  }
}
