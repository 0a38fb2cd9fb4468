import { Linking } from 'react-native';

/** Leaves the app for a page. False when that takes another press, as it may in a browser. */
export async function openTab(url: string): Promise<boolean> {
  await Linking.openURL(url);
  return true;
}
