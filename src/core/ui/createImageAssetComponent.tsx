import type { ReactNode } from 'react';
import { CoreImage, type CoreImageProps } from './CoreImage';
import type { MarginKey } from './CoreView';
import { type PictureSource, Prefetch } from './prefetch';
import { useThemeContentType } from './theme';

/** `images` go by the colour of what is drawn on the theme: `dark` is the picture of the light theme. */
export type ImageAsset = {
  width: number;
  height: number;
  images: { light: PictureSource; dark: PictureSource };
};

export type ImageAssetProps = Pick<CoreImageProps, MarginKey | 'style' | 'aria-label' | 'Fallback' | 'fallbackTimeout'> & {
  /** The theme whose picture is drawn, whatever the current one is. */
  forceVariant?: 'light' | 'dark';
  forceDimensions?: Partial<Pick<CoreImageProps, 'width' | 'height' | 'resizeMode'>>;
};

export type ImageAssetComponent = ((props: ImageAssetProps) => ReactNode) & { asset: ImageAsset };

const components = new WeakMap<ImageAsset, ImageAssetComponent>();

/**
 * A picture as a component; the same one for the same record, so that it can be made while drawing.
 * One "on-demand" isn't loaded before somebody needs it.
 */
export function createImageAssetComponent(asset: ImageAsset, loading?: 'on-demand'): ImageAssetComponent {
  const existing = components.get(asset);
  if (existing) return existing;

  function ImageAsset({ forceVariant, forceDimensions, ...props }: ImageAssetProps) {
    const contentType = useThemeContentType();
    const variant = forceVariant ? (forceVariant === 'light' ? 'dark' : 'light') : contentType;
    return (
      <CoreImage
        {...props}
        source={asset.images[variant]}
        width={forceDimensions?.width ?? asset.width}
        height={forceDimensions?.height ?? asset.height}
        resizeMode={forceDimensions?.resizeMode}
      />
    );
  }
  const component = Object.assign(ImageAsset, { asset });
  components.set(asset, component);
  if (loading !== 'on-demand') Object.values(asset.images).forEach(Prefetch.enqueue);
  return component;
}

/** One that is shipped with the app; without a second source it serves both themes. */
export const picture = (
  [width, height]: readonly [width: number, height: number],
  light: PictureSource,
  dark = light,
  loading?: 'on-demand',
): ImageAssetComponent => createImageAssetComponent({ width, height, images: { light, dark } }, loading);
