import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { type LayoutChangeEvent, Platform, Pressable, StyleSheet, View, type ViewInstance, type ViewStyle } from 'react-native';
import { GestureDetector, type PanGesture } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { getShadowStyles } from '@/core/ui/getShadowStyles';
import { PortalHost, useIsPortalFilled } from '@/core/ui/Portal';
import { useTheme } from '@/core/ui/theme';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { abandonPresses, asPress, getNextMoment } from '@/core/util/unansweredPresses';
import { listenToKeyboard } from '@/platform/keyboard';
import { keyboardHeight } from '@/platform/keyboardHeight';
import { followScrolls } from '@/platform/scrolls';
import { useBackPressHandler } from '../backPress';
import { ContainerProvider } from '../container';
import { LAYER_ANIMATION_DURATION, getLayersInOrder, useLayersStore } from '../layers';
import { useIsFocused } from '../screenFocus';
import { StatusNavBar } from '../StatusNavBar';
import { useCurrentTabId } from '../tabs';
import { listenToTouches } from '../touches';
import { useWindowDimensions, useWindowSafeAreaInsets } from '../windowMetrics';
import { ModalWidth, type Size } from '../windowThresholds';
import { type Rectangle, isPointInRectangle, positionRectNextToAnchor } from './anchoredPlacement';
import type { FlyoutProps } from './Flyout';
import { FlyoutHeader, getFlyoutHeaderContent } from './FlyoutHeader';
import { FLYOUT_FOOTER, FLYOUT_HEADER } from './flyoutPortals';
import type { FlyoutPresentation } from './flyoutPresentation';
import { FlyoutScrollView } from './FlyoutScrollView';
import { PanelScrollContext } from './panelScroll';
import { type SheetPosition, useSheetDrag } from './sheetDrag';
import { SheetHandle, SheetHandleHeight } from './SheetHandle';
import { FlyoutNameContext } from './useFlyoutName';

const OPEN_DURATION = 600;
const openEasing = Easing.bezier(0.1, 1, 0.1, 1);
const closeEasing = Easing.out(Easing.quad);

const MAX_SHEET_WIDTH = 600;
const MAX_DIALOG_HEIGHT = 745;
const MARGIN = 20;

type Props = FlyoutProps & { layerId: string; presentation: FlyoutPresentation };

/** Draws a flyout, however it is presented, as one and the same box around its content. */
export function FlyoutPanel({ registration, contentProps, shouldAvoidKeyboard, anchor, anchorOptions, layerId, presentation }: Props) {
  const [moment] = useState(getNextMoment);
  const [drawnTitle, setDrawnTitle] = useState<string>();
  /** By the customer, who thereby also gives up what they have pressed in it and still wait for. */
  const close = () => {
    asPress(() => abandonPresses(moment));
    contentProps.close();
  };
  const { content: Content, header, scrollable = true } = registration;
  const { type } = presentation;
  const isSheet = type === 'flyout';
  const position = (isSheet && presentation.position) || 'bottom';

  const theme = useTheme();
  const translate = useTranslate();
  const window = useWindowDimensions();
  const insets = useWindowSafeAreaInsets();

  const [size, setSize] = useState<Size>();
  const anchorRectangle = useAnchorRectangle(type === 'anchored' ? anchor : undefined, window, close);
  const placement =
    type === 'anchored' && size && anchorRectangle
      ? positionRectNextToAnchor(size, anchorRectangle, { ...window, insets }, anchorOptions)
      : undefined;

  const free = { width: window.width - 2 * MARGIN, height: window.height - insets.top - insets.bottom - 2 * MARGIN };
  const width = isSheet
    ? Math.min(window.width, MAX_SHEET_WIDTH)
    : Math.min(free.width, type === 'modal' ? ModalWidth : (presentation.maxWidth ?? 320));
  const maxHeight = isSheet
    ? window.height - Math.max(position === 'bottom' ? insets.top : insets.bottom, 30) - 10
    : type === 'modal'
      ? Math.min(free.height, MAX_DIALOG_HEIGHT)
      : Math.min(presentation.maxHeight ?? Infinity, placement?.maxHeight ?? free.height);
  const height =
    type === 'anchored' ? (presentation.height === '100%' ? maxHeight : presentation.height) : presentation.staticHeight && maxHeight;

  const isClosing = useLayersStore((state) => state.layersById[layerId]?.isClosing ?? true);
  const isReady = type === 'anchored' ? placement !== undefined : size !== undefined;
  const progress = useSharedValue(0);
  useEffect(() => {
    if (isClosing) progress.value = withTiming(0, { duration: getMotionDuration(LAYER_ANIMATION_DURATION), easing: closeEasing });
    else if (isReady) progress.value = withTiming(1, { duration: getMotionDuration(OPEN_DURATION), easing: openEasing });
  }, [isClosing, isReady, progress]);

  const isFocused = useIsFocused();
  useBackPressHandler(() => {
    close();
    return true;
  }, isFocused);

  const panelRectangle = placement && size && { ...size, ...placement };
  useEffect(() => {
    if (type !== 'anchored' || isClosing) return;
    return listenToTouches((point) => {
      const isElsewhere = [panelRectangle, anchorRectangle].every((rectangle) => rectangle && !isPointInRectangle(point, rectangle));
      if (isElsewhere && !isCovered(layerId)) close();
    });
  });

  const panelHeight = useSharedValue(window.height);
  const { distance, panelScroll } = useSheetDrag(position, isSheet, panelHeight, close);
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    panelHeight.value = layout.height;
    setSize((before) => (before?.width === layout.width && before.height === layout.height ? before : layout));
  };

  const bottom = placement && size && placement.y + size.height;
  const panelStyle = useAnimatedStyle(() => {
    const hidden = 1 - progress.value;
    if (isSheet) {
      const way = hidden * panelHeight.value + distance.value;
      return { opacity: 1, transform: [{ translateY: position === 'bottom' ? way : -way }, { scale: 1 }] };
    }
    const covered = bottom === undefined || !shouldAvoidKeyboard ? 0 : bottom + 10 - (window.height - keyboardHeight.value);
    return { opacity: progress.value, transform: [{ translateY: -Math.max(0, covered) }, { scale: 1 - hidden * 0.06 }] };
  });
  const backdropStyle = useAnimatedStyle(() => ({
    opacity: progress.value * (1 - Math.min(1, distance.value / (panelHeight.value || 1))),
  }));
  const keyboardStyle = useAnimatedStyle(() => ({
    height: shouldAvoidKeyboard && type !== 'anchored' ? Math.max(0, keyboardHeight.value - (isSheet ? insets.bottom : 0)) : 0,
  }));

  const headerContent = getFlyoutHeaderContent(header, contentProps, type, translate);
  const hasHeader = useIsPortalFilled(FLYOUT_HEADER) || headerContent !== undefined;
  const hasFooter = useIsPortalFilled(FLYOUT_FOOTER);
  const hasHandleAbove = isSheet && position === 'bottom';

  const bottomInset = isSheet && position === 'bottom' ? insets.bottom : 0;
  const bodyInset = hasFooter ? 0 : bottomInset;
  const container = useMemo(() => {
    const inside = (bottomEdge: number) => ({ width, height: maxHeight, insets: { top: 0, right: 0, bottom: bottomEdge, left: 0 } });
    // What scrolls here ends above the phone's own bar by itself.
    return { body: inside(scrollable ? 0 : bodyInset), footer: inside(bottomInset) };
  }, [width, maxHeight, scrollable, bodyInset, bottomInset]);

  const content = useMemo(() => <Content {...contentProps} />, [Content, contentProps]);
  const spaceAbove = hasHandleAbove && !hasHeader ? SheetHandleHeight : 0;
  const filling = height ? styles.filling : undefined;

  const handle = (
    <SheetHandle
      aria-label={translate('Accessibility.close')}
      // A browser also calls the end of a drag a click.
      onPress={() => distance.value === 0 && close()}
      testID="flyout-handle"
    />
  );
  const panel = (
    <Animated.View
      role="dialog"
      aria-modal={type !== 'anchored'}
      aria-label={headerContent?.title?.text ?? registration.getLabel?.(translate, contentProps) ?? getTitle(contentProps) ?? drawnTitle}
      onAccessibilityEscape={close}
      onLayout={measure}
      testID={`flyout-${registration.id}`}
      style={[
        { width, maxHeight, height: height || undefined, backgroundColor: theme.colors.mainBackground },
        getShadowStyles({ theme, opacity: 0.18, radius: 40, offset: { width: 0, height: 12 } }),
        styles.panel,
        getShape(type, position),
        position === 'top' && isSheet && { paddingTop: insets.top },
        type === 'anchored' && { position: 'absolute', left: placement?.x ?? 0, top: placement?.y ?? 0 },
        panelStyle,
      ]}
    >
      <DragZone gesture={hasHandleAbove ? panelScroll.gesture : undefined}>
        <View style={!hasHandleAbove ? styles.top : hasHeader ? undefined : styles.over}>
          {hasHandleAbove && handle}
          {header && headerContent && <FlyoutHeader header={header} content={headerContent} contentProps={contentProps} close={close} />}
          <PortalHost name={FLYOUT_HEADER} />
        </View>
      </DragZone>
      <ContainerProvider value={container.body}>
        {scrollable ? (
          <FlyoutScrollView style={filling} contentContainerStyle={[filling, { paddingTop: spaceAbove, paddingBottom: bodyInset }]}>
            {content}
          </FlyoutScrollView>
        ) : (
          <View style={[styles.shrinking, filling, { paddingTop: spaceAbove }]}>{content}</View>
        )}
      </ContainerProvider>
      <ContainerProvider value={container.footer}>
        <PortalHost name={FLYOUT_FOOTER} />
      </ContainerProvider>
      {isSheet && position === 'top' && <DragZone gesture={panelScroll.gesture}>{handle}</DragZone>}
      {isSheet && <Animated.View style={keyboardStyle} />}
    </Animated.View>
  );

  return (
    <>
      <StatusNavBar isFocused={isFocused && hasHandleAbove} debugID="flyout" androidNavBarUnderlayColor={theme.colors.mainBackground} />
      {type !== 'anchored' && (
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: theme.colors.overlay }, backdropStyle]}>
          <Pressable
            accessible={false}
            aria-hidden
            tabIndex={-1}
            style={StyleSheet.absoluteFill}
            testID="flyout-backdrop"
            onPress={() => close()}
          />
        </Animated.View>
      )}
      <View
        pointerEvents="box-none"
        style={[
          StyleSheet.absoluteFill,
          styles.place,
          isSheet
            ? { justifyContent: position === 'bottom' ? 'flex-end' : 'flex-start' }
            : { paddingTop: insets.top + MARGIN, paddingBottom: insets.bottom + MARGIN },
        ]}
      >
        <PanelScrollContext.Provider value={panelScroll}>
          <FlyoutNameContext.Provider value={setDrawnTitle}>
            {Platform.OS === 'web' ? panel : <GestureDetector gesture={panelScroll.gesture}>{panel}</GestureDetector>}
          </FlyoutNameContext.Provider>
        </PanelScrollContext.Provider>
        {type === 'modal' && <Animated.View style={keyboardStyle} />}
      </View>
    </>
  );
}

/** Many a content draws its title itself. */
const getTitle = (props: object): string | undefined => ('title' in props && typeof props.title === 'string' ? props.title : undefined);

/** Where the browser's own scrolling and selecting would fight with the drag, only the edge of the sheet can be drawn. */
const DragZone = ({ gesture, children }: { gesture?: PanGesture; children: ReactNode }) =>
  Platform.OS === 'web' && gesture ? <GestureDetector gesture={gesture}>{children}</GestureDetector> : children;

function getShape(type: FlyoutPresentation['type'], position: SheetPosition): ViewStyle {
  if (type !== 'flyout') return { borderRadius: type === 'modal' ? 20 : 16 };
  return position === 'bottom'
    ? { borderTopLeftRadius: 24, borderTopRightRadius: 24 }
    : { borderBottomLeftRadius: 24, borderBottomRightRadius: 24 };
}

/** Where in the window what opened the flyout is, until it is out of sight or another tab opens. */
function useAnchorRectangle(anchor: ViewInstance | undefined, window: Size, onGone: () => void): Rectangle | undefined {
  const [rectangle, setRectangle] = useState<Rectangle>();
  const leave = useEventCallback(onGone);
  const [wasSheet] = useState(!anchor);
  const place = useEventCallback((x: number, y: number, width: number, height: number) => {
    // A button that a window of another width has replaced has no size any more: the popover stays where it was, if it was anywhere.
    const isGone = !width && !height;
    if (isGone && !rectangle && wasSheet) onGone();
    else if (!isGone || !rectangle) setRectangle({ x, y, width, height });
  });
  useEffect(() => {
    if (!anchor) return undefined;
    const measure = () => anchor.measureInWindow(place);
    measure();
    // The page takes the room of the keyboard that went for it.
    const removers = [
      followScrolls(anchor, (isInSight) => (isInSight ? measure() : leave())),
      listenToKeyboard('keyboardDidHide', measure),
    ];
    return () => removers.forEach((remove) => remove());
  }, [anchor, window, leave, place]);
  useValueDidUpdate(useCurrentTabId(), () => anchor && leave());
  return rectangle;
}

/** By something that takes touches itself: an alert, another flyout. */
function isCovered(layerId: string): boolean {
  const layers = getLayersInOrder();
  return layers.slice(layers.findIndex(({ id }) => id === layerId) + 1).some((layer) => !layer.isClosing && !layer.touchPassthrough);
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center' },
  panel: { flexShrink: 1, overflow: 'hidden' },
  top: { paddingTop: 10 },
  over: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1 },
  shrinking: { flexShrink: 1 },
  filling: { flexGrow: 1 },
});
