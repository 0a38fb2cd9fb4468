import { Linking } from 'react-native';
import type * as phone from './maps';

export const canOpenAddressInExternalApp: typeof phone.canOpenAddressInExternalApp = async () => true;

/** Browsers know no address of a place: a page shows it. */
export const openAddressInExternalApp: typeof phone.openAddressInExternalApp = async (address) =>
  void (await Linking.openURL(`https://www.google.com/maps/search/?api=1&query=${encodeURIComponent(address)}`));
