import { createContext, memo, useContext, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { cancelAnimation, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useColors } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import {
  type Layer,
  type LayerProps,
  closeLayer,
  getLayerDuration,
  getLayersInOrder,
  getTopmostLayer,
  markLayerAsClosing,
  setLayerTouchPassthrough,
  useLayersStore,
} from './layers';
import { type FocusSource, FocusSourceProvider } from './screenFocus';

export const LayerIdContext = createContext<string | null>(null);
export const useLayerId = (): string | null => useContext(LayerIdContext);

export function useIsTopmostLayer(): boolean {
  const layerId = useLayerId();
  return useLayersStore((state) => getTopmostLayer(state)?.id === layerId);
}

/** Draws every layer, one above the other. */
export function LayerHost() {
  useLayersStore((state) => state.layerIdsByZIndex);
  return getLayersInOrder().map(({ id }) => <LayerView key={id} layerId={id} />);
}

const LayerView = memo(function LayerView({ layerId }: { layerId: string }) {
  // Gone from the store a moment before it is gone from the host.
  const layer = useLayersStore((state) => state.layersById[layerId]);
  return layer ? <OpenLayer layer={layer} /> : null;
});

function OpenLayer({ layer }: { layer: Layer }) {
  const { id, component: Content, props, isClosing, transparent, touchPassthrough, getMaskColor, animationConfig } = layer;
  const colors = useColors();
  const maskOpacity = useSharedValue(0);
  const duration = getLayerDuration(layer);

  const open = useEventCallback(() => {
    maskOpacity.value = withTiming(1, { duration });
  });
  useEffect(() => {
    if (animationConfig?.autoOpen !== false) open();
    return () => cancelAnimation(maskOpacity);
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it is added
  }, []);
  useEffect(() => {
    if (isClosing) maskOpacity.value = withTiming(0, { duration });
  }, [isClosing, maskOpacity, duration]);

  const maskStyle = useAnimatedStyle(() => ({ opacity: maskOpacity.value }));
  const focusSource = useMemo<FocusSource>(
    () => ({
      get: () => useLayersStore.getState().layersById[id]?.isFocused ?? false,
      subscribe: (listener) =>
        useLayersStore.subscribe((state, previous) => {
          if (state.layersById[id]?.isFocused !== previous.layersById[id]?.isFocused) listener();
        }),
    }),
    [id],
  );
  const layerProps = useMemo<LayerProps>(
    () => ({
      layerId: id,
      close: (animated) => closeLayer(id, animated !== false),
      markAsClosing: () => markLayerAsClosing(id),
      setLayerTouchPassthrough: (isPassing) => setLayerTouchPassthrough(id, isPassing),
      maskOpacity,
      open,
    }),
    [id, maskOpacity, open],
  );

  return (
    <View style={StyleSheet.absoluteFill} pointerEvents={touchPassthrough || isClosing ? 'box-none' : 'auto'} testID={`layer-${id}`}>
      {!transparent && (
        <Animated.View
          pointerEvents={isClosing ? 'none' : 'auto'}
          style={[StyleSheet.absoluteFill, { backgroundColor: getMaskColor?.(colors) ?? colors.overlay }, maskStyle]}
        />
      )}
      <LayerIdContext.Provider value={id}>
        <FocusSourceProvider value={focusSource}>
          <Content {...props} {...layerProps} />
        </FocusSourceProvider>
      </LayerIdContext.Provider>
    </View>
  );
}
