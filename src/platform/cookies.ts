import { NativeModules, Networking } from 'react-native';

export type Cookie = { name: string; value: string; domain: string; httpOnly: boolean; secure: boolean };

type CookieStore = { setCookie?: (url: string, cookie: Cookie) => Promise<void> };

/** Into the store that requests and web views share; a shell without access to it leaves it as it is. */
export async function setPlatformCookie(url: string, cookie: Cookie): Promise<void> {
  await (NativeModules.ZelvioApp as CookieStore | undefined)?.setCookie?.(url, cookie);
}

export const clearCookies = (): Promise<void> => new Promise((resolve) => Networking.clearCookies(() => resolve()));
