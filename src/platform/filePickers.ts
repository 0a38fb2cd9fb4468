import { getDocumentAsync } from 'expo-document-picker';
import { type ImagePickerResult, launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
import { awaitDialog } from './fileDialogs';

/** A copy of what somebody chose, which whoever asked for it deletes. */
export type PickedFile = { uri: string; name: string; mimeType?: string };

/** On phones the customer may cut it; browsers leave it as it is. */
export type PhotoOptions = { allowsEditing?: boolean; aspect?: [number, number]; quality?: number };

const readPhoto = async (answer: Promise<ImagePickerResult>): Promise<PickedFile | undefined> => {
  const photo = (await awaitDialog(answer))?.assets?.[0];
  return photo && { uri: photo.uri, name: photo.fileName ?? '', mimeType: photo.mimeType };
};

/** Nothing when they chose none. */
export const pickPhoto = (options?: PhotoOptions): Promise<PickedFile | undefined> =>
  readPhoto(launchImageLibraryAsync({ mediaTypes: ['images'], quality: 1, ...options }));

/** With the phone's own camera app, which needs the permission. Nothing when they took none. */
export const takePhoto = (options?: PhotoOptions): Promise<PickedFile | undefined> =>
  readPhoto(launchCameraAsync({ mediaTypes: ['images'], quality: 1, ...options }));

/** Nothing when they chose none. */
export async function pickFile(mimeTypes: readonly string[]): Promise<PickedFile | undefined> {
  const answer = await awaitDialog(getDocumentAsync({ type: [...mimeTypes], copyToCacheDirectory: true, base64: false }));
  const file = answer?.assets?.[0];
  return file && { uri: file.uri, name: file.name, mimeType: file.mimeType };
}
