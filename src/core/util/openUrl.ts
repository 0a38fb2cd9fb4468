import { type WebBrowserOpenOptions, type WebBrowserPresentationStyle, openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';
import { settings } from '@/core/util/buildSettings';
import { reportError } from './reportError';
import { addSchemeToUrlIfNeeded } from './urls';

const schemes = new Set(['http', 'https', 'mailto', 'tel', ...Object.values(settings.deepLinkSchemes)]);

const getScheme = (url: string): string => url.slice(0, url.indexOf(':')).toLowerCase();

/** Web, mail and phone addresses and the app's own; any other could run a script or reach into another app. */
export const isOpenableUrl = (url: string): boolean => schemes.has(getScheme(addSchemeToUrlIfNeeded(url.trim())));

/** Answers true when it has dealt with the address itself. */
type UrlHandler = (url: string) => boolean;
const handlers = new Set<UrlHandler>();

export function registerUrlHandler(handler: UrlHandler): () => void {
  handlers.add(handler);
  return () => void handlers.delete(handler);
}

async function open(address: string, openOutsideOfHandlers: (url: string) => Promise<unknown>): Promise<boolean> {
  const url = addSchemeToUrlIfNeeded(address.trim());
  try {
    if (!isOpenableUrl(url)) throw new Error(`No address to open: ${getScheme(url)}`);
    if (![...handlers].some((handle) => handle(url))) await openOutsideOfHandlers(url);
    return true;
  } catch (error) {
    reportError(error, 'Opening an address');
    return false;
  }
}

/** False when it couldn't be opened, as a mail address on a phone without mail. */
export const openUrlInBrowser = (url: string): Promise<boolean> => open(url, (address) => Linking.openURL(address));

/** In a browser over the app, which only shows web pages. */
export const openUrlInApp = (
  url: string,
  options?: { dismissButtonStyle?: 'done' | 'close' | 'cancel'; presentationStyle?: `${WebBrowserPresentationStyle}` },
): Promise<boolean> =>
  open(url, (address) =>
    getScheme(address).startsWith('http') ? openBrowserAsync(address, options as WebBrowserOpenOptions) : Linking.openURL(address),
  );
