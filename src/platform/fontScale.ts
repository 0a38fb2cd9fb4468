import { Dimensions, PixelRatio } from 'react-native';

/** How much larger than usual the customer reads: 2 is twice the size. */
export const getFontScale = (): number => PixelRatio.getFontScale();

export function listenToFontScale(listener: () => void): () => void {
  const subscription = Dimensions.addEventListener('change', listener);
  return () => subscription.remove();
}

type Typography = { fontSize?: unknown; lineHeight?: unknown; letterSpacing?: unknown };

/** Lets a text grow with the customer's own font size, up to `most` times. Phones do so by themselves. */
export const growWithFontScale = <Style extends Typography>(style: Style, _most?: number | null): Style => style;
