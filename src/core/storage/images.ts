/*
 * Prepares pictures for upload: tells by name what counts as an image, scales it to pixel limits
 * and encodes it again until it is small enough. The combined path fits first and compresses the
 * fitted file afterwards, so the size is measured on the picture that is really sent. Encoding
 * writes new files, and whoever replaces an intermediate file deletes it, but the caller's
 * original is left in place.
 */
import { getMimeType } from '@/core/util/mimeType';
import { deleteFile } from '@/platform/files';
import { type Image, type ImageFormat, type Size, getImageDimensions, saveImage } from '@/platform/images';
import { getFileSize } from './files';

export type ImageLimits = {
  /** In pixels. */
  dimensions: Size;
  /** In bytes: a goal, not a guarantee. */
  sizeBytes?: { min?: number; max?: number };
};

/**
 * `Limits` is narrowed by the functions that need just one kind of limit, so they can be called
 * without the other.
 */
type Options<Limits> = { originalImage: Image; limits: Limits; provideBase64?: boolean };

/** By its name. WebP doesn't count: it can't be uploaded. */
export function isImage(uri?: string | null): boolean {
  const type = uri ? getMimeType(uri) : undefined;
  return type !== undefined && type !== 'image/webp' && type.startsWith('image/');
}

/**
 * For 600 by 400, a width of 300 gives 400 * 300 / 600 = 200. A width of 0 has no ratio, so the
 * height is returned unchanged instead of dividing by zero.
 */
export const getHeightKeepingAspectRatio = (width: number, size: Size): number =>
  size.width === 0 ? size.height : (size.height * width) / size.width;

export const getWidthKeepingAspectRatio = (height: number, size: Size): number =>
  size.height === 0 ? size.width : (size.width * height) / size.height;

export async function fitImageLimits({ originalImage, limits, provideBase64 }: Options<Pick<ImageLimits, 'dimensions'>>): Promise<Image> {
  const { width, height } = originalImage;
  const { dimensions } = limits;
  // Strictly smaller on both sides: returned even without its base64, which `compressImage` adds
  // when asked. An image that touches a limit gets past the next line only if no base64 is wanted.
  if (width < dimensions.width && height < dimensions.height) return originalImage;
  if (!provideBase64 && width <= dimensions.width && height <= dimensions.height) return originalImage;
  // Compares how many times each side exceeds its own limit. With limits of 1000 by 1000, 4000 by
  // 3000 gives 4 > 3, so the width is set; on a tie it is the height.
  const isWide = width / dimensions.width > height / dimensions.height;
  const resize = isWide ? { width: dimensions.width } : { height: dimensions.height };
  return saveImage(originalImage.uri, { resize, format: 'jpeg', base64: provideBase64 });
}

/** Encodes the image again, worse each time, until its size is below the upper bound. */
export async function compressImage({
  originalImage,
  limits: { sizeBytes = {} },
  provideBase64,
  format = 'jpeg',
}: Options<Pick<ImageLimits, 'sizeBytes'>> & { format?: ImageFormat }): Promise<Image> {
  const originalImageSize = await getFileSize(originalImage.uri);
  // With 400,000 bytes, a minimum of 100,000 and a maximum of 300,000, this is max(100,000,
  // min(480,000, 300,000)) = 300,000. The minimum wins over a lower maximum.
  const target = Math.max(sizeBytes.min ?? 0, Math.min(originalImageSize * 1.2, sizeBytes.max ?? 0));
  let image = originalImage;
  let imageSize = originalImageSize;
  let quality = 1;
  const save = async () => {
    const saved = await saveImage(image.uri, { quality, format, base64: provideBase64 });
    // Only after saving, since the previous file is the source of the new one.
    await discard(image, originalImage);
    image = saved;
  };
  // Whole tenths give exactly 0.9, 0.8 and so on, where repeated subtraction would gather rounding
  // errors. After nine rounds the image is returned even if it is still too large.
  for (let tenths = 9; tenths >= 1 && imageSize > target; tenths--) {
    quality = tenths / 10;
    await save();
    if (provideBase64 && !image.base64) break;
    imageSize = await getFileSize(image.uri);
  }
  if (__DEV__) console.debug('[compressImage]', { originalImageSize, imageSize, compression: quality });
  // Reached when no round was needed and the image came without base64, or when a round returned
  // none. Full quality is used, so the result may be larger than the target.
  if (provideBase64 && !image.base64) {
    quality = 1;
    await save();
  }
  return { base64: image.base64, height: image.height, width: image.width, uri: image.uri };
}

export async function maybeResizeAndCompressImage({ originalImage, limits, provideBase64 }: Options<ImageLimits>): Promise<Image> {
  const fitted = await fitImageLimits({ originalImage, limits, provideBase64 });
  // Base64 is requested here whatever the caller chose; `provideBase64` affects just the fitting.
  const compressed = await compressImage({ originalImage: fitted, limits, provideBase64: true, format: 'jpeg' });
  // To `compressImage` the fitted file was the original, so it was spared there. It goes now,
  // unless it is itself the result or the caller's file.
  if (compressed.uri !== fitted.uri) await discard(fitted, originalImage);
  return compressed;
}

/** What isn't an image passes. */
export async function validateMinDimensionsForUri(minimum: number, uri: string): Promise<boolean> {
  if (!isImage(uri)) return true;
  const { width, height } = await getImageDimensions(uri);
  return width >= minimum && height >= minimum;
}

/** Pictures of people's documents don't stay behind in the cache. */
async function discard(image: Image, originalImage: Image): Promise<void> {
  // A file that can't be deleted doesn't cost the caller the picture that was already saved.
  if (image.uri !== originalImage.uri) await deleteFile(image.uri).catch(() => {});
}
