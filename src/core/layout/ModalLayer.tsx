/*
 * Draws a place as a dialog box above the rest, sized from its presentation and the window. The
 * presentation becomes a style, the style becomes numbers, and these go to the place through
 * `ContainerProvider`. An autosized modal works in a loop: it starts at its greatest height, the
 * screen inside reports its content's height through `ModalInfoContext`, and the box then moves to
 * that height. Opening and closing follow the layer's shared `maskOpacity`, while the layers store
 * tells when closing has begun.
 */
import { useEffect, useMemo, useState } from 'react';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useColors } from '@/core/ui/theme';
import { PlaceView } from './PlaceView';
import { useBackPressHandler } from './backPress';
import { ContainerProvider } from './container';
import { type LayerProps, LAYER_ANIMATION_DURATION, useLayersStore } from './layers';
import { ModalInfoContext } from './layoutContexts';
import type { ModalContentStyle, ModalPresentation } from './layoutModel';
import { type ModalContentProps, getResolvedModalPresentationOptions } from './modals';
import { canGoBack, closePlace, getTopLayout } from './places';
import { useIsFocused } from './screenFocus';
import { useWindowDimensions, useWindowSafeAreaInsets } from './windowMetrics';
import { ModalWidth } from './windowThresholds';

const noInsets = { top: 0, right: 0, bottom: 0, left: 0 };

/**
 * Turns a presentation into lengths that `resolve` can read. A `custom` one brings its own style
 * unchanged; a `modal` is `auto` in height, and so measured, unless it asks for a static height.
 */
export function getLayoutModalContentStyle(presentation: ModalPresentation): ModalContentStyle {
  switch (presentation.type) {
    case 'custom':
      return presentation.style;
    case 'full-screen-modal':
      return { animationType: 'slide', height: '100%', width: '100%', maxWidth: '100%', maxHeight: '100%', margin: 0, borderRadius: 0 };
    case 'modal':
      return {
        animationType: 'scale',
        height: presentation.staticHeight ? '100%' : 'auto',
        width: '100%',
        maxWidth: presentation.maxWidth ?? ModalWidth,
        maxHeight: presentation.maxHeight ?? 745,
        margin: 20,
        borderRadius: 20,
      };
  }
}

/**
 * A number stays as it is and a percentage is taken of `whole`: '50%' of 800 is 400. `parseInt`
 * drops decimals, so '12.5%' counts as 12%. Any other string means the whole length.
 */
const resolve = (length: number | string, whole: number): number =>
  typeof length === 'number' ? length : length.endsWith('%') ? (parseInt(length, 10) / 100) * whole : whole;

export function ModalLayer({
  getPlace,
  presentationOptions,
  onWillOpen,
  onWillClose,
  layerId,
  maskOpacity,
  open,
}: ModalContentProps & LayerProps) {
  const colors = useColors();
  const window = useWindowDimensions();
  const windowInsets = useWindowSafeAreaInsets();
  const place = getPlace();
  const presentation = getResolvedModalPresentationOptions(presentationOptions, window);
  const style = getLayoutModalContentStyle(presentation);
  const isFullScreen = presentation.type === 'full-screen-modal';
  // A full-screen modal covers the window's edges, so its content must keep clear of them by
  // insets. Any other box has the insets taken off its free space below, and passing them on as
  // well would count them twice.
  const insets = isFullScreen ? windowInsets : noInsets;

  const free = isFullScreen
    ? window
    : { width: window.width - windowInsets.left - windowInsets.right, height: window.height - windowInsets.top - windowInsets.bottom };
  // The margin counts on both sides. In a window 700 high with insets of 60 in all, 640 is free; a
  // margin of 20 leaves 600, which wins over a `maxHeight` of 745.
  const maxHeight = Math.min(resolve(style.maxHeight, window.height), free.height - 2 * style.margin);
  const width = Math.min(resolve(style.width, window.width), resolve(style.maxWidth, window.width), free.width - 2 * style.margin);
  const isAutosized = style.height === 'auto';
  // Stays undefined until an autosized screen has been measured, and for good when the height is
  // fixed.
  const [contentHeight, setContentHeight] = useState<number>();
  const height = Math.min(maxHeight, isAutosized ? (contentHeight ?? maxHeight) : resolve(style.height, window.height));

  useEffect(() => {
    onWillOpen?.();
    open();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it is there
  }, []);
  // A layer that is no longer in the store counts as closing, so `onWillClose` is also called if
  // the entry goes without having been marked first.
  const isClosing = useLayersStore((state) => state.layersById[layerId]?.isClosing ?? true);
  useEffect(() => {
    if (isClosing) onWillClose?.();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it starts to close
  }, [isClosing]);
  useBackPressHandler(() => {
    // Asked before the stack inside, which goes first while it can.
    if (canGoBack(getTopLayout(place))) return false;
    closePlace(place);
    return true;
  }, useIsFocused());

  const animatedHeight = useSharedValue(height);
  useEffect(() => {
    // Before a measurement, and so for every fixed height, a new height applies at once, as when
    // the window is resized. Once content has been measured, the box glides to its new height.
    animatedHeight.value = contentHeight === undefined ? height : withTiming(height, { duration: LAYER_ANIMATION_DURATION });
  }, [height, contentHeight, animatedHeight]);
  const { animationType } = style;
  // At mask 0 a sliding box is one window height down, and at 1 it is in place. A scaling one
  // grows from 0.94 to 1 as it fades in: mask 0.5 gives scale 0.97.
  const boxStyle = useAnimatedStyle(() => ({
    height: animatedHeight.value,
    opacity: animationType === 'scale' ? maskOpacity.value : 1,
    transform:
      animationType === 'slide'
        ? [{ translateY: (1 - maskOpacity.value) * window.height }]
        : [{ scale: interpolate(maskOpacity.value, [0, 1], [0.94, 1]) }],
  }));

  // Kept between renders so that readers of the context do not render again for nothing.
  // `autosize` is undefined for a fixed height, which tells `ScreenView` to fill the box and
  // measure nothing.
  const modalInfo = useMemo(
    () => ({ type: presentation.type, autosize: isAutosized ? { maxHeight, onContentHeight: setContentHeight } : undefined }),
    [presentation.type, isAutosized, maxHeight],
  );
  return (
    <Animated.View
      role="dialog"
      aria-modal
      style={[
        {
          position: 'absolute',
          width,
          left: (window.width - width) / 2,
          top: isFullScreen ? 0 : (window.height - height) / 2,
          borderRadius: style.borderRadius,
          overflow: 'hidden',
          backgroundColor: colors.mainBackground,
        },
        boxStyle,
      ]}
    >
      <ModalInfoContext.Provider value={modalInfo}>
        <ContainerProvider value={{ width, height, insets }}>
          <PlaceView place={place} />
        </ContainerProvider>
      </ModalInfoContext.Provider>
    </Animated.View>
  );
}
