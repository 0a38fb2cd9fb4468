import { Asset } from 'expo-asset';
import { readFileAsString } from '@/platform/files';

/** The text of a file that came with the app: `readShippedFile(require('~/assets/….db'))`. */
export async function readShippedFile(asset: number): Promise<string> {
  const { localUri } = await Asset.fromModule(asset).downloadAsync();
  if (!localUri) throw new Error('A shipped file is missing');
  return readFileAsString(localUri);
}
