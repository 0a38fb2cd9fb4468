import { applicationId } from 'expo-application';
import { Linking, Platform } from 'react-native';

/** Where the customer gets the newest version: on the store's website, if the phone has no app for it. */
export async function openStorePage(appStoreAppId: string): Promise<void> {
  const [inStore, onWebsite] =
    Platform.OS === 'ios'
      ? [`itms-apps://apps.apple.com/app/id${appStoreAppId}`, `https://apps.apple.com/app/id${appStoreAppId}`]
      : [`market://details?id=${applicationId}`, `https://play.google.com/store/apps/details?id=${applicationId}`];
  await Linking.openURL(inStore).catch(() => Linking.openURL(onWebsite));
}
