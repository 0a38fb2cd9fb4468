import type * as phone from './screenCapture';

/** Browsers can't. */
export const hideFromAppSwitcher: typeof phone.hideFromAppSwitcher = () => () => {};
export const preventCapture: typeof phone.preventCapture = () => () => {};
