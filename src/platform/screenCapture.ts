import * as ScreenCapture from 'expo-screen-capture';
import { Platform } from 'react-native';
import { listenToAppWindow } from './appState';

const KEY = 'app-switcher';

/** Several may ask for the same: it ends with the last of them. */
function share(start: () => () => void): () => () => void {
  let users = 0;
  let end = () => {};
  return () => {
    if (users++ === 0) end = start();
    let isOver = false;
    return () => {
      if (isOver) return;
      isOver = true;
      if (--users === 0) end();
    };
  };
}

/**
 * Keeps what is on display out of the picture that the system takes for its app switcher, often before the app has drawn anything
 * over it. Returns what ends that.
 */
export const hideFromAppSwitcher = share(() => {
  if (Platform.OS === 'ios') {
    ScreenCapture.enableAppSwitcherProtectionAsync(1).catch(() => {});
    return () => void ScreenCapture.disableAppSwitcherProtectionAsync().catch(() => {});
  }
  // Android only knows a ban on all pictures. It holds while the window lacks the focus, so that the customer can still take their own.
  const allow = () => void ScreenCapture.allowScreenCaptureAsync(KEY).catch(() => {});
  const removers = [
    listenToAppWindow('blur', () => void ScreenCapture.preventScreenCaptureAsync(KEY).catch(() => {})),
    listenToAppWindow('focus', allow),
  ];
  return () => {
    removers.forEach((remove) => remove());
    allow();
  };
});

/** Lets nobody take a picture or a film of what is on display. Returns what ends that. */
export const preventCapture = share(() => {
  const endHiding = hideFromAppSwitcher();
  ScreenCapture.preventScreenCaptureAsync('secrets').catch(() => {});
  return () => {
    endHiding();
    ScreenCapture.allowScreenCaptureAsync('secrets').catch(() => {});
  };
});
