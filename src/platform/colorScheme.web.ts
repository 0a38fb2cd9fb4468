import { Appearance } from 'react-native';
import type * as phone from './colorScheme';

let chosen: phone.ColorScheme | undefined;
let ofDevice: phone.ColorScheme | undefined;
const listeners = new Set<() => void>();
const tell = () => [...listeners].forEach((listener) => listener());

/** Asked once: who asks Chromium between a change and its event takes the event away, and half of the page keeps the old colours. */
function getSchemeOfDevice(): phone.ColorScheme {
  if (ofDevice) return ofDevice;
  Appearance.addChangeListener(({ colorScheme }) => {
    ofDevice = colorScheme === 'dark' ? 'dark' : 'light';
    tell();
  });
  return (ofDevice = Appearance.getColorScheme() === 'dark' ? 'dark' : 'light');
}

export const getColorScheme: typeof phone.getColorScheme = () => chosen ?? getSchemeOfDevice();

export const followColorScheme: typeof phone.followColorScheme = (listener) => {
  getSchemeOfDevice();
  listeners.add(listener);
};

export const setColorScheme: typeof phone.setColorScheme = (scheme) => {
  // What the browser draws itself: scroll bars, date fields, the page behind.
  document.documentElement.style.colorScheme = scheme ?? '';
  rememberForNextStart(scheme);
  if (scheme === chosen) return;
  chosen = scheme;
  tell();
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
