import { Linking, Platform } from 'react-native';

const GEO = 'geo:0,0';

/** An iPhone rejects what the app isn't declared to ask for. */
const canOpen = (url: string): Promise<boolean> => Linking.canOpenURL(url).catch(() => false);

/** Whether something on the phone shows addresses on a map. */
export async function canOpenAddressInExternalApp(): Promise<boolean> {
  if (Platform.OS !== 'ios') return canOpen(GEO);
  const answers = await Promise.all(['comgooglemaps://', 'maps:0,0'].map(canOpen));
  return answers.some(Boolean);
}

/** Settles once the phone has taken the address. */
export async function openAddressInExternalApp(address: string): Promise<void> {
  const query = encodeURIComponent(address);
  if (Platform.OS !== 'ios') return void (await Linking.openURL(`${GEO}?q=${query}`));
  const ownApp = `comgooglemaps://?q=${query}`;
  await Linking.openURL((await canOpen(ownApp)) ? ownApp : `maps:0,0?q=${query}`);
}
