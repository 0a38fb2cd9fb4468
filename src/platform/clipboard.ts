import { setStringAsync } from 'expo-clipboard';
import { Platform } from 'react-native';

/** Rejects when the text can't be copied. */
export async function copyText(text: string): Promise<void> {
  if (!(await setStringAsync(text))) throw new Error('The clipboard took no text');
}

/** From this version on, Android says itself that something was copied. */
export const isCopyConfirmedBySystem = (): boolean => Platform.OS === 'android' && Number(Platform.Version) >= 33;
