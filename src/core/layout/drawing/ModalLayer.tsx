/*
 * Draws one modal as an absolutely positioned dialog and ties it to its layer's opening, closing,
 * focus and back handling. The presentation options are resolved against the window into a style,
 * from which getModalBox works out a frame; screens inside report their height through
 * ModalInfoContext, and that flows back into the frame. Shared values animate height, middle and
 * presence, while maskOpacity, handed in from outside, drives the way in and out. The layer's open
 * is called only once the height is known or the longest wait is over.
 */
import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { logException } from '@/core/analytics/crashReporter';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useColors } from '@/core/ui/theme';
import { useValueDidUpdate } from '@/core/util/hooks';
import { listenToKeyboard } from '@/platform/keyboard';
import { useBackPressHandler } from '../backPress';
import { ContainerProvider } from '../container';
import { type LayerProps, LAYER_ANIMATION_DURATION, getLayersInOrder, setLayerStealsFocus, useLayersStore } from '../layers';
import { ModalInfoContext } from '../layoutContexts';
import { type ModalContentStyle, type ModalPresentation, type ModalPresentationOptions, DefaultScreenLayoutId } from '../layoutModel';
import { type ModalContentProps, getResolvedModalPresentationOptions } from '../modals';
import { type Place, canGoBack, closePlace, getTopLayout } from '../places';
import { registry } from '../registry';
import { useIsFocusedRef } from '../screenFocus';
import { useTitleChanges } from '../titles';
import { useWindowDimensions, useWindowSafeAreaInsets } from '../windowMetrics';
import { ModalWidth } from '../windowThresholds';
import { DrawnPlace } from './drawn';
import { getModalBox } from './getModalBox';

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
 * In milliseconds. Without this bound a page that reports no height, such as one still loading,
 * would keep the modal from opening.
 */
const LONGEST_WAIT = 200;

/** Once it stands still. */
function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const removers = [listenToKeyboard('keyboardDidShow', setHeight), listenToKeyboard('keyboardDidHide', () => setHeight(0))];
    return () => removers.forEach((remove) => remove());
  }, []);
  return height;
}

/**
 * Undefined when either stack is empty, so callers have to bring defaults.
 */
const getTopScreen = (place: Place) => place.layouts().routes.at(-1)?.screens().routes.at(-1);

/** Of the screen on top. */
function useLabel(place: Place): string | undefined {
  const translate = useTranslate();
  useTitleChanges();
  const { screenId = '', params = {} } = getTopScreen(place) ?? {};
  const { getTitle, getLabel } = registry.getScreen(screenId)?.header ?? {};
  // A blank one only keeps its place.
  return getTitle?.(translate, params)?.trim() || getLabel?.(translate, params);
}

/** A card is as high as the short page that opens in it, and as high as before once that has left. */
function usePresentation(place: Place, options: ModalPresentationOptions | undefined): ModalPresentation {
  const window = useWindowDimensions();
  const presentation = getResolvedModalPresentationOptions(options, window);
  const { screenId = '' } = getTopScreen(place) ?? {};
  // Beside a list it has a column, which is as high as the others.
  const isInColumn = place.layouts().routes.at(-1)?.screens().detachedIds.length !== 0;
  // Without a layout the length above is undefined, which differs from 0 as well, so such a place
  // keeps the options it was opened with.
  const own = isInColumn ? undefined : registry.getScreen(screenId)?.layouts?.[DefaultScreenLayoutId]?.modalPresentationOptions;
  const ownPresentation = own && getResolvedModalPresentationOptions(own, window);
  const isShort = ownPresentation?.type === 'modal' && !ownPresentation.staticHeight;
  // Only the height mode is replaced: maxWidth and maxHeight remain those of the modal that is
  // already open, so the card doesn't change its width under the customer's eyes.
  return useMemo(
    () => (isShort && presentation.type === 'modal' ? { ...presentation, staticHeight: false } : presentation),
    [isShort, presentation],
  );
}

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
  const presentation = usePresentation(place, presentationOptions);
  const style = useMemo(() => getLayoutModalContentStyle(presentation), [presentation]);
  const isAutosized = style.height === 'auto';
  const [contentHeight, setContentHeight] = useState<number>();
  const keyboardHeight = useKeyboardHeight();
  const box = useMemo(() => {
    // Another modal's screens make room by themselves; a card as high as its content moves.
    const covered = style.height === 'auto' ? keyboardHeight : 0;
    // With a keyboard of 300 in a window 800 high, an autosized card is laid out within 500, any
    // other within the full 800.
    return getModalBox(style, { width: window.width, height: window.height - covered }, windowInsets, contentHeight);
  }, [style, window, keyboardHeight, windowInsets, contentHeight]);
  const { width, height, left, top, maxHeight, isValid } = box;
  // It covers the screens beneath once a narrower window has made it fill that.
  const isFullScreen = presentation.type === 'full-screen-modal';
  useLayoutEffect(() => setLayerStealsFocus(layerId, isFullScreen), [layerId, isFullScreen]);
  useEffect(() => {
    if (!isValid)
      logException('InvalidContainerDimensions', { team: 'frontend-core', data: { style, window, windowInsets, contentHeight } });
    // oxlint-disable-next-line react/exhaustive-deps -- once for each time that it doesn't fit
  }, [isValid]);

  // A layer that the store no longer knows counts as closing.
  const isClosing = useLayersStore((state) => state.layersById[layerId]?.isClosing ?? true);
  useEffect(() => {
    if (isClosing) onWillClose?.();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it starts to close
  }, [isClosing]);
  const isFocused = useIsFocusedRef();
  useBackPressHandler(() => {
    // Asked before the stack inside, which goes first while it can.
    if (!isFocused.current || canGoBack(getTopLayout(place))) return false;
    // Reached when the top layout has nothing left to go back to, so the press closes the whole
    // place.
    closePlace(place);
    return true;
  });

  // Height and middle are animated instead of the top edge, so that a card grows around its
  // centre: with the middle at 300, a height of 400 starts at 100 and one of 600 at 0.
  const middle = top + height / 2;
  const animatedHeight = useSharedValue(height);
  const animatedMiddle = useSharedValue(middle);
  const hasOpened = useRef(false);
  const wasAutosized = useRef(isAutosized);
  useEffect(() => {
    // Nothing moves before the modal has opened, and a card of fixed height jumps along with its
    // window. The ref still holds the previous mode here, so a change from content height to fixed
    // height is animated too; it must be read before the next line overwrites it.
    const moves = hasOpened.current && (isAutosized || wasAutosized.current);
    wasAutosized.current = isAutosized;
    const moveTo = (value: number) => (moves ? withTiming(value, { duration: LAYER_ANIMATION_DURATION }) : value);
    animatedHeight.value = moveTo(height);
    animatedMiddle.value = moveTo(middle);
  }, [height, middle, isAutosized, animatedHeight, animatedMiddle]);

  // It opens in the height of its content, which is known a moment after it is drawn.
  const [isReady, setIsReady] = useState(!isAutosized);
  // Setting state while rendering makes React render again before it commits, so the first
  // measured height and the readiness arrive together.
  if (!isReady && contentHeight !== undefined) setIsReady(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsReady(true), LONGEST_WAIT);
    return () => clearTimeout(timer);
  }, []);
  useEffect(() => {
    if (!isReady) return;
    // Effects run in the order they are written, so the one that sets the height has already run
    // in this commit and still saw false: the first measured height is taken over without
    // animation. Moved above it, this would make the card open while it is still growing.
    hasOpened.current = true;
    onWillOpen?.();
    open();
    // oxlint-disable-next-line react/exhaustive-deps -- once, when it is there
  }, [isReady]);
  // Of two cards, the lower one would stick out behind the other.
  const isBeneathCard = useLayersStore((state) => {
    const layers = getLayersInOrder(state);
    const index = layers.findIndex(({ id }) => id === layerId);
    // Only layers above this one with the same component count, and not those that are closing, so
    // the lower card begins to return as soon as the upper one starts to leave.
    return !isFullScreen && layers.slice(index + 1).some((layer) => layer.component === layers[index]?.component && !layer.isClosing);
  });
  const presence = useSharedValue(1);
  useValueDidUpdate(isBeneathCard, () => {
    presence.value = withTiming(isBeneathCard ? 0 : 1, { duration: LAYER_ANIMATION_DURATION });
  });
  const { animationType } = style;
  // Halfway in, at a maskOpacity of 0.5, a 'scale' card has an opacity of 0.5 and a scale of 0.97,
  // while a 'slide' one in a window 800 high is still 400 too low.
  const boxStyle = useAnimatedStyle(() => ({
    height: animatedHeight.value,
    // Grows to both sides.
    top: animatedMiddle.value - animatedHeight.value / 2,
    opacity: presence.value * (animationType === 'scale' ? maskOpacity.value : 1),
    transform:
      animationType === 'slide'
        ? [{ translateY: (1 - maskOpacity.value) * window.height }]
        : [{ scale: interpolate(maskOpacity.value, [0, 1], [0.94, 1]) }],
  }));

  // Memoized, since a new object would render all consumers of the context again. Screens read the
  // missing autosize as a sign to fill the modal instead of reporting their height.
  const modalInfo = useMemo(
    () => ({ type: presentation.type, autosize: isAutosized ? { maxHeight, onContentHeight: setContentHeight } : undefined }),
    [presentation.type, isAutosized, maxHeight],
  );
  return (
    <Animated.View
      role="dialog"
      aria-modal
      aria-label={useLabel(place)}
      style={[
        {
          position: 'absolute',
          width,
          left,
          borderRadius: style.borderRadius,
          overflow: 'hidden',
          backgroundColor: colors.mainBackground,
        },
        boxStyle,
      ]}
    >
      <ModalInfoContext.Provider value={modalInfo}>
        <ContainerProvider value={box}>
          <DrawnPlace place={place} />
        </ContainerProvider>
      </ModalInfoContext.Provider>
    </Animated.View>
  );
}
