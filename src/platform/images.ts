import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { Image as ImageView } from 'react-native';

export type Size = { width: number; height: number };
/** `base64`: the encoded image, when it was asked for. */
export type Image = Size & { uri: string; base64?: string };
export type ImageFormat = `${SaveFormat}`;

/** Writes a new file. With one side in `resize`, the other scales in proportion. */
export async function saveImage(
  uri: string,
  { resize, quality, format, base64 }: { resize?: Partial<Size>; quality?: number; format: ImageFormat; base64?: boolean },
): Promise<Image> {
  const context = ImageManipulator.manipulate(uri);
  try {
    if (resize) context.resize(resize);
    const image = await context.renderAsync();
    try {
      return await image.saveAsync({ format: format as SaveFormat, compress: quality, base64 });
    } finally {
      image.release();
    }
  } finally {
    context.release();
  }
}

/** Writes a new file with the middle of an upright image; `getPart` says how much of it. */
export async function cutImage(uri: string, getPart: (whole: Size) => Size): Promise<Image> {
  const context = ImageManipulator.manipulate(uri);
  try {
    const whole = await context.renderAsync();
    const { width, height } = getPart(whole);
    context.crop({ originX: (whole.width - width) / 2, originY: (whole.height - height) / 2, width, height });
    const image = await context.renderAsync();
    try {
      return await image.saveAsync({ format: SaveFormat.JPEG, compress: 0.9 });
    } finally {
      image.release();
      whole.release();
    }
  } finally {
    context.release();
  }
}

export const getImageDimensions = (uri: string): Promise<Size> =>
  new Promise((resolve, reject) => {
    ImageView.getSize(uri, (width, height) => resolve({ width, height }), reject);
  });
