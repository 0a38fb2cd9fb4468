import { Linking } from 'react-native';

/** Calls with the link that started the app, if one did, and with each that comes while it runs. */
export function listenToAppLinks(_scheme: string, listener: (link: string) => void): void {
  void Linking.getInitialURL().then((link) => link && listener(link));
  Linking.addEventListener('url', ({ url }) => listener(url));
}

/** Where a bank, or whoever else the customer was sent to, sends them back. */
export const getReturnAddress = (scheme: string, path: string): string => `${scheme}://${path}`;
