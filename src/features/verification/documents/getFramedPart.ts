import type { Size } from '@/platform/images';

/** How much of a photo's middle the frame showed, where the camera's picture filled `view` behind it. */
export function getFramedPart(photo: Size, view: Size, frame: Size): Size {
  const scale = Math.min(photo.width / view.width, photo.height / view.height);
  return { width: Math.round(Math.min(frame.width, view.width) * scale), height: Math.round(Math.min(frame.height, view.height) * scale) };
}
