import { Linking } from 'react-native';

export const prepareAuthSession = (): (() => void) => () => {};

/** In a tab of its own, which hands the link on to this one. */
export async function openAuthSession(url: string, _returnAddress: string): Promise<string | undefined> {
  await Linking.openURL(url);
  return undefined;
}
