import { Linking } from 'react-native';
import type * as phone from './browserTab';

/**
 * Browsers hold back a tab that comes too long after a press. Only a tab without `noopener` tells. Its page never gets hold of the app's,
 * which it could send elsewhere.
 */
export const openTab: typeof phone.openTab = async (url) => {
  if (!/^https?:/i.test(url)) {
    await Linking.openURL(url);
    return true;
  }
  const tab = window.open(url, '_blank');
  if (tab) tab.opener = null;
  return tab !== null;
};

export const openPageOverApp: typeof phone.openPageOverApp = undefined;
