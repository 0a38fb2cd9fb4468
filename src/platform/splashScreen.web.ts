import type * as phone from './splashScreen';

/** It stands in the page itself: public/index.html. */
export const keepSplashScreen: typeof phone.keepSplashScreen = () => {};
export const hideSplashScreen: typeof phone.hideSplashScreen = () => document.getElementById('splash')?.remove();
