import { hide, preventAutoHideAsync } from 'expo-splash-screen';

/** Called while the first module loads: it would hide by itself. */
export const keepSplashScreen = (): void => void preventAutoHideAsync().catch(() => {});
export const hideSplashScreen = (): void => hide();
