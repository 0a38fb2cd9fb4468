import { type WebBrowserOpenOptions, type WebBrowserPresentationStyle, openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';

/** Leaves the app for a page. False when that takes another press, as it may in a browser. */
export async function openTab(url: string): Promise<boolean> {
  await Linking.openURL(url);
  return true;
}

export type PageOptions = {
  dismissButtonStyle?: 'done' | 'close' | 'cancel';
  presentationStyle?: `${WebBrowserPresentationStyle}`;
};

/** Shows a web page over the app. A browser can't: there it opens in a tab. */
export const openPageOverApp: ((url: string, options?: PageOptions) => Promise<unknown>) | undefined = (url, options) =>
  openBrowserAsync(url, options as WebBrowserOpenOptions);
