import { memo, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View, type ViewInstance } from 'react-native';
import Animated, { Easing, cancelAnimation, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useColors } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import { SightProvider } from '@/core/util/sight';
import { getFocusedElement, holdFocusWithin } from '@/platform/keyboardFocus';
import { KeyboardProvider } from '@/platform/keyboardHeight';
import { BlurableContent } from '@/platform/screenBlur';
import { TouchShield } from './drawing/TouchShield';
import {
  type Layer,
  LayerIdContext,
  type LayerProps,
  ROOT_LAYER_ID,
  SECURE_MASK_LAYER_ID,
  closeLayer,
  getLayerDuration,
  getLayersInOrder,
  getTopmostLayer,
  markLayerAsClosing,
  setLayerTouchPassthrough,
  useLayersStore,
} from './layers';
import { useKeepPhoneUpright } from './orientation';
import { type FocusSource, FocusSourceProvider } from './screenFocus';
import { announceTouch } from './touches';

export const useLayerId = (): string | null => useContext(LayerIdContext);

export function useIsTopmostLayer(): boolean {
  const layerId = useLayerId();
  return useLayersStore((state) => getTopmostLayer(state)?.id === layerId);
}

/** Draws every layer, one above the other. */
export function LayerHost() {
  useKeepPhoneUpright();
  useLayersStore((state) => state.layerIdsByZIndex);
  return (
    <KeyboardProvider>
      <View style={styles.host} onStartShouldSetResponderCapture={seeTouch}>
        <BlurableContent>
          {getLayersInOrder()
            .filter((layer) => !isMask(layer))
            .map(({ id }) => (
              <LayerView key={id} layerId={id} />
            ))}
        </BlurableContent>
        {getLayersInOrder()
          .filter(isMask)
          .map(({ id }) => (
            <LayerView key={id} layerId={id} />
          ))}
      </View>
    </KeyboardProvider>
  );
}

const isMask = ({ priority }: Layer): boolean => priority.id === SECURE_MASK_LAYER_ID;

function seeTouch({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): boolean {
  announceTouch({ x: pageX, y: pageY });
  return false;
}

const defaultEasing = Easing.inOut(Easing.quad);

const styles = StyleSheet.create({ host: { flex: 1 } });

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
  const easing = animationConfig?.animation?.config.easing ?? defaultEasing;
  const isCovered = useLayersStore((state) => getTopmostLayer(state)?.id !== id) && !touchPassthrough;

  const ref = useRef<ViewInstance>(null);
  const [opener] = useState(() => layer.opener ?? getFocusedElement());
  const takesFocus = id !== ROOT_LAYER_ID && layer.takesKeyboard;
  useEffect(
    () => (takesFocus && !isClosing && ref.current ? holdFocusWithin(ref.current, opener) : undefined),
    [takesFocus, isClosing, opener],
  );

  const open = useEventCallback(() => {
    maskOpacity.value = withTiming(1, { duration, easing });
  });
  useEffect(() => {
    if (animationConfig?.autoOpen !== false) open();
    return () => cancelAnimation(maskOpacity);
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it is added
  }, []);
  useEffect(() => {
    if (isClosing) maskOpacity.value = withTiming(0, { duration, easing });
  }, [isClosing, maskOpacity, duration, easing]);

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

  const content = useMemo(() => <Content {...props} {...layerProps} />, [Content, props, layerProps]);

  return (
    <View
      ref={ref}
      style={StyleSheet.absoluteFill}
      pointerEvents={isClosing ? 'none' : touchPassthrough ? 'box-none' : 'auto'}
      aria-hidden={isCovered}
      // In a browser, neither the keyboard nor "Select all" gets there either.
      {...{ inert: isCovered }}
      testID={`layer-${id}`}
    >
      {!transparent && (
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: getMaskColor?.(colors) ?? colors.overlay }, maskStyle]} />
      )}
      <LayerIdContext.Provider value={id}>
        <FocusSourceProvider value={focusSource}>
          <SightProvider isInSight={layer.isFocused}>{content}</SightProvider>
        </FocusSourceProvider>
      </LayerIdContext.Provider>
      {/* Also once what lay above closes: its button may have stood right above one that buys. */}
      {!touchPassthrough && !isClosing && !isCovered && <TouchShield style={StyleSheet.absoluteFill} />}
    </View>
  );
}
