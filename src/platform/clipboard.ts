import { getStringAsync, hasStringAsync, setStringAsync } from 'expo-clipboard';
import { Platform } from 'react-native';

/** Rejects when the text can't be copied. */
export async function copyText(text: string): Promise<void> {
  if (!(await setStringAsync(text))) throw new Error('The clipboard took no text');
}

/** Asking whether there is a text asks the customer nothing; reading it may. Rejects when they refuse. */
export const readCopiedText = async (): Promise<string> => (Platform.OS === 'web' || (await hasStringAsync()) ? getStringAsync() : '');

/** A browser lets a page read only after a press, and then asks the customer. */
export const canReadClipboardUnasked = (): boolean => Platform.OS !== 'web';

/** From this version on, Android says itself that something was copied. */
export const isCopyConfirmedBySystem = (): boolean => Platform.OS === 'android' && Number(Platform.Version) >= 33;
