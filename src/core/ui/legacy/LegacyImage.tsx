import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ImageBase } from '../ImageBase';
import type { PictureSource } from '../prefetch';
import { usePictureState } from '../usePictureState';

export type LegacyImageProps = {
  /** A picture of the theme, or an address; without one nothing is drawn but the fallback. */
  source: PictureSource | undefined;
  style?: StyleProp<ViewStyle>;
  resizeMode?: 'contain' | 'cover';
  networkCache?: boolean;
  /** Only pictures that had to be fetched fade in. */
  fadeIn?: 'fresh-download';
  renderFallback?: () => ReactNode;
  loadedImageUnderlayStyle?: StyleProp<ViewStyle>;
  testID?: string;
};

export function LegacyImage({
  source,
  style,
  resizeMode,
  networkCache = true,
  fadeIn,
  renderFallback,
  loadedImageUnderlayStyle,
  testID,
}: LegacyImageProps) {
  const { state, report } = usePictureState(source);
  if (state === 'failed' && !renderFallback) return null;
  return (
    <View style={[styles.box, style]} testID={testID}>
      {state === 'loaded' && loadedImageUnderlayStyle !== undefined && <View style={[StyleSheet.absoluteFill, loadedImageUnderlayStyle]} />}
      {state === 'failed' || source === undefined ? (
        renderFallback?.()
      ) : (
        <ImageBase
          {...{ source, resizeMode }}
          width="100%"
          height="100%"
          noCache={!networkCache}
          fadeInDuration={fadeIn && 150}
          onLoad={() => report('loaded')}
          onError={() => report('failed')}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' } });
