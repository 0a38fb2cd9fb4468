import { NativeModules, Networking, Platform } from 'react-native';

export type Cookie = { name: string; value: string; domain: string; httpOnly: boolean; secure: boolean };

type CookieStore = { setCookie?: (url: string, cookie: Cookie) => Promise<void> };

/** Into the store that requests and web views share; a shell without access to it leaves it as it is. */
export async function setPlatformCookie(url: string, cookie: Cookie): Promise<void> {
  await (NativeModules.ZelvioApp as CookieStore | undefined)?.setCookie?.(url, cookie);
}

/** An iPhone forgets cookies without a lifetime when the app ends. Android keeps them, as a browser does while it is open. */
export const doSessionsEndWithApp = (): boolean => Platform.OS === 'ios';

export const clearCookies = (): Promise<void> => new Promise((resolve) => Networking.clearCookies(() => resolve()));
