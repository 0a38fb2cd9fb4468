import { applicationId } from 'expo-application';
import { Linking, Platform } from 'react-native';

/** Where the customer gets the newest version. */
export async function openStorePage(appStoreAppId: string): Promise<void> {
  await Linking.openURL(
    Platform.OS === 'ios' ? `itms-apps://apps.apple.com/app/id${appStoreAppId}` : `market://details?id=${applicationId}`,
  );
}
