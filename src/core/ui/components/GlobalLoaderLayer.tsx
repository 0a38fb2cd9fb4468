import { useEffect } from 'react';
import { type ActivityIndicatorProps, StyleSheet } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBackPressHandler } from '@/core/layout/backPress';
import { type LayerProps, addLayer } from '@/core/layout/layers';
import { useDebouncedValue } from '@/core/util/hooks';
import { Loader } from '../Loader';
import type { ColorName } from '../palettes';
import { useColors } from '../theme';
import { type GlobalLoaderKind, useGlobalLoaderStore } from './globalLoader';

/** The kind on display. What changes back within one moment isn't seen. */
export function useDebouncedGlobalLoader(): GlobalLoaderKind | undefined {
  const kind = useGlobalLoaderStore((store) => (store['with-mask'] ? 'with-mask' : store['without-mask'] ? 'without-mask' : undefined));
  return useDebouncedValue(kind, 1, { trailing: true });
}

/** Stands once under the root, and shows or hides the loader's layer. */
export function GlobalLoader(): null {
  const kind = useDebouncedGlobalLoader();
  useEffect(() => {
    if (!kind) return;
    const hasMask = kind === 'with-mask';
    return addLayer({
      transparent: !hasMask,
      shouldLayerStealFocusIfTopmost: false,
      component: GlobalLoaderLayerComponent,
      props: { indicatorSize: 'large', indicatorColor: hasMask ? 'white' : 'text2' },
    });
  }, [kind]);
  return null;
}

type Props = { indicatorSize: ActivityIndicatorProps['size']; indicatorColor: ColorName };

export function GlobalLoaderLayerComponent({ maskOpacity, indicatorSize, indicatorColor }: Props & LayerProps) {
  const colors = useColors();
  const translate = useTranslate();
  // What can't be pressed can't be left either.
  useBackPressHandler(() => true);
  const style = useAnimatedStyle(() => ({ opacity: interpolate(maskOpacity.value, [0, 0.5, 1], [0, 0, 1]) }));
  return (
    <Animated.View role="progressbar" aria-modal aria-label={translate('Accessibility.loading')} style={[StyleSheet.absoluteFill, style]}>
      <Loader indicatorSize={indicatorSize} indicatorColor={colors[indicatorColor]} />
    </Animated.View>
  );
}
