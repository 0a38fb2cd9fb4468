import { toBase64 } from '@/platform/base64';
import type * as phone from '@/platform/images';

async function load(uri: string): Promise<HTMLImageElement> {
  const image = document.createElement('img');
  image.src = uri;
  await image.decode();
  return image;
}

const getSize = ({ naturalWidth: width, naturalHeight: height }: HTMLImageElement): phone.Size => ({ width, height });

/** The middle of the image, written straight in its format: the manipulator writes a PNG first, which takes seconds for each photo. */
async function write(
  image: HTMLImageElement,
  part: phone.Size,
  { resize, quality, format, base64 }: Parameters<typeof phone.saveImage>[1],
): Promise<phone.Image> {
  const whole = getSize(image);
  const scale = resize?.width ? resize.width / part.width : resize?.height ? resize.height / part.height : 1;
  const canvas = document.createElement('canvas');
  const width = (canvas.width = Math.round(part.width * scale));
  const height = (canvas.height = Math.round(part.height * scale));
  const context = canvas.getContext('2d')!;
  context.imageSmoothingQuality = 'high';
  const [x, y] = [(whole.width - part.width) / 2, (whole.height - part.height) / 2];
  context.drawImage(image, x, y, part.width, part.height, 0, 0, width, height);
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, `image/${format}`, quality));
  // Safari counts what it still holds.
  canvas.width = canvas.height = 0;
  if (!blob) throw new Error('The browser can’t write this image');
  return {
    uri: URL.createObjectURL(blob),
    width,
    height,
    base64: base64 ? toBase64(new Uint8Array(await blob.arrayBuffer())) : undefined,
  };
}

export const saveImage: typeof phone.saveImage = async (uri, options) => {
  const image = await load(uri);
  return write(image, getSize(image), options);
};

export const cutImage: typeof phone.cutImage = async (uri, getPart) => {
  const image = await load(uri);
  return write(image, getPart(getSize(image)), { format: 'jpeg', quality: 0.9 });
};

export const getImageDimensions: typeof phone.getImageDimensions = async (uri) => getSize(await load(uri));
