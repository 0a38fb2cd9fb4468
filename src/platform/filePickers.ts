import { getDocumentAsync } from 'expo-document-picker';
import { launchImageLibraryAsync } from 'expo-image-picker';

/** A copy of what somebody chose, which whoever asked for it deletes. */
export type PickedFile = { uri: string; name: string; mimeType?: string };

/** Nothing when they chose none. */
export async function pickPhoto(): Promise<PickedFile | undefined> {
  const { assets } = await launchImageLibraryAsync({ mediaTypes: ['images'], quality: 1 });
  const photo = assets?.[0];
  return photo && { uri: photo.uri, name: photo.fileName ?? '', mimeType: photo.mimeType };
}

/** Nothing when they chose none. */
export async function pickFile(mimeTypes: readonly string[]): Promise<PickedFile | undefined> {
  const { assets } = await getDocumentAsync({ type: [...mimeTypes], copyToCacheDirectory: true, base64: false });
  const file = assets?.[0];
  return file && { uri: file.uri, name: file.name, mimeType: file.mimeType };
}
