import { getDocumentAsync } from 'expo-document-picker';
import { type ImagePickerResult, launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';

/** A copy of what somebody chose, which whoever asked for it deletes. */
export type PickedFile = { uri: string; name: string; mimeType?: string };

/** On phones the customer may cut it; browsers leave it as it is. */
export type PhotoOptions = { allowsEditing?: boolean; aspect?: [number, number]; quality?: number };

const toFile = ({ assets }: ImagePickerResult): PickedFile | undefined => {
  const photo = assets?.[0];
  return photo && { uri: photo.uri, name: photo.fileName ?? '', mimeType: photo.mimeType };
};

/** Nothing when they chose none. */
export const pickPhoto = async (options?: PhotoOptions): Promise<PickedFile | undefined> =>
  toFile(await launchImageLibraryAsync({ mediaTypes: ['images'], quality: 1, ...options }));

/** With the phone's own camera app, which needs the permission. Nothing when they took none. */
export const takePhoto = async (options?: PhotoOptions): Promise<PickedFile | undefined> =>
  toFile(await launchCameraAsync({ mediaTypes: ['images'], quality: 1, ...options }));

/** Nothing when they chose none. */
export async function pickFile(mimeTypes: readonly string[]): Promise<PickedFile | undefined> {
  const { assets } = await getDocumentAsync({ type: [...mimeTypes], copyToCacheDirectory: true, base64: false });
  const file = assets?.[0];
  return file && { uri: file.uri, name: file.name, mimeType: file.mimeType };
}
