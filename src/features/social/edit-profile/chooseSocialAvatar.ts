import { SizeMB } from '@/core/storage/files';
import { compressImage } from '@/core/storage/images';
import { resumePasscodeAfterHeavyLoaderDismissed, suspendPasscode } from '@/core/util/passcodeSuspension';
import type { Result } from '@/core/util/result';
import { delay } from '@/core/util/time';
import { pickPhoto } from '@/platform/filePickers';
import { deleteFile } from '@/platform/files';
import { type Image, cutImage, saveImage } from '@/platform/images';

/** The side of the square. */
export const SocialProfileAvatarImageSize = 600;
const sizeBytes = { min: 0.1 * SizeMB, max: 0.1 * SizeMB };

async function pickAvatar(): Promise<string | undefined> {
  suspendPasscode();
  try {
    const side = SocialProfileAvatarImageSize;
    return (await pickPhoto({ allowsEditing: true, aspect: [side, side] }))?.uri;
  } finally {
    void delay(50).then(resumePasscodeAfterHeavyLoaderDismissed);
  }
}

/** A picture for the customer's profile, of which nothing stays on the device but its `base64`; nothing when they chose none. */
export async function handleSocialProfileAvatarChoice(): Promise<Result<Image | undefined, unknown>> {
  const files = new Set<string>();
  try {
    const uri = await pickAvatar();
    if (!uri) return { ok: true, data: undefined };
    files.add(uri);
    // Browsers let nobody cut it.
    const square = await cutImage(uri, ({ width, height }) => {
      const side = Math.min(width, height);
      return { width: side, height: side };
    });
    files.add(square.uri);
    const originalImage = await saveImage(square.uri, { resize: { width: SocialProfileAvatarImageSize }, format: 'jpeg', base64: true });
    files.add(originalImage.uri);
    if (!originalImage.base64) return { ok: true, data: undefined };
    const data = await compressImage({ originalImage, limits: { sizeBytes }, provideBase64: true });
    files.add(data.uri);
    return { ok: true, data };
  } catch (error) {
    return { ok: false, error };
  } finally {
    for (const file of files) await deleteFile(file).catch(() => {});
  }
}
