/*
 * Decides when a drag moves a sheet instead of its scrolling content, and whether letting go
 * closes it. The content reports its scrolling through panelScroll into one shared value. The pan
 * gesture reads that on each update, moves distance, and on release either calls dismiss or
 * springs back to 0. Calls into React go through scheduleOnRN, since the callbacks run as
 * worklets.
 */
import { useMemo } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import { type SharedValue, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useGestureInteraction } from '../interactions';
import type { PanelScroll, ScrollPlace } from './panelScroll';

export type SheetPosition = 'bottom' | 'top';

/** What the content's scrolling says about whom a drag moves: the content or the sheet. */
export type SheetScroll = { isDraggingScroll: boolean; isScrolledToTop: boolean; wasScrolledToTopAtScrollBeginDrag: boolean };

export const restingScroll: SheetScroll = { isDraggingScroll: false, isScrolledToTop: true, wasScrolledToTopAtScrollBeginDrag: true };

/** Whether the content rests at the edge from which a drag moves the sheet: a top sheet's content at its end. */
export function isScrolledToEdge(position: SheetPosition, { contentOffset, layoutMeasurement, contentSize }: ScrollPlace): boolean {
  'worklet';
  // Comparing with <= also covers a bounce past the top. For a top sheet, 300 visible + 500
  // scrolled reaches the end of 800.
  return position === 'bottom' ? contentOffset.y <= 0 : layoutMeasurement.height + contentOffset.y >= contentSize.height;
}

export function canSheetFollow({ isDraggingScroll, isScrolledToTop, wasScrolledToTopAtScrollBeginDrag }: SheetScroll): boolean {
  'worklet';
  // Both flags are needed: a drag that began in the middle of a list goes on scrolling once it
  // reaches the edge, rather than pulling the sheet along.
  return !isDraggingScroll || (isScrolledToTop && wasScrolledToTopAtScrollBeginDrag);
}

/** Distance and speed (points a second) count towards the sheet's edge; a flick back keeps it open. */
export function isDismissed({ distance, velocity, height }: { distance: number; velocity: number; height: number }): boolean {
  'worklet';
  // A sheet of 400 needs more than min(160, 220) = 160 points; one of 800 is capped at 220. Above
  // 500 points a second any positive distance is enough, and at -100 or less none is.
  return distance > 0 && (velocity > 500 || (velocity > -100 && distance > Math.min(height * 0.4, 220)));
}

/** Lets a sheet follow the finger towards its edge. */
export function useSheetDrag(
  position: SheetPosition,
  isEnabled: boolean,
  height: SharedValue<number>,
  dismiss: () => void,
): { distance: SharedValue<number>; panelScroll: PanelScroll & Required<Pick<PanelScroll, 'gesture'>> } {
  const distance = useSharedValue(0);
  const scroll = useSharedValue(restingScroll);
  /** Where the finger was when the sheet began to follow it. */
  const start = useSharedValue<number | null>(null);
  const { begin, end } = useGestureInteraction();
  const direction = position === 'bottom' ? 1 : -1;

  const gesture = usePanGesture({
    enabled: isEnabled,
    activeOffsetY: direction * 8,
    failOffsetX: [-24, 24],
    onActivate() {
      start.value = null;
      scheduleOnRN(begin);
    },
    onUpdate({ translationY }) {
      if (!canSheetFollow(scroll.value)) return;
      const way = translationY * direction;
      // Set once per drag, so that the sheet starts without a jump. If it may first follow at a
      // way of 50, a way of 80 moves it by 30. Caught at 40 while it springs back, it goes on from
      // 40.
      start.value ??= way - distance.value;
      distance.value = Math.max(0, way - start.value);
    },
    onDeactivate({ velocityY }) {
      const velocity = velocityY * direction;
      // After a dismissal, distance stays where the finger let go.
      if (isDismissed({ distance: distance.value, velocity, height: height.value })) scheduleOnRN(dismiss);
      else distance.value = withSpring(0, { duration: 250, dampingRatio: 1 });
    },
    onFinalize() {
      // Comes for a cancelled drag too, so the interaction begun in onActivate can't stay open.
      // Ending one that is over does nothing.
      scheduleOnRN(end);
    },
  });

  const panelScroll = useMemo(
    () => ({
      gesture,
      onBeginDrag(place: ScrollPlace) {
        'worklet';
        const isScrolledToTop = isScrolledToEdge(position, place);
        scroll.value = { isDraggingScroll: true, isScrolledToTop, wasScrolledToTopAtScrollBeginDrag: isScrolledToTop };
      },
      onScroll(place: ScrollPlace) {
        'worklet';
        const isScrolledToTop = isScrolledToEdge(position, place);
        // Writes only when the edge is reached or left, not on each scroll event.
        if (isScrolledToTop !== scroll.value.isScrolledToTop) scroll.value = { ...scroll.value, isScrolledToTop };
      },
      onEndDrag() {
        'worklet';
        scroll.value = { ...scroll.value, isDraggingScroll: false, wasScrolledToTopAtScrollBeginDrag: true };
      },
      canScroll() {
        'worklet';
        return true;
      },
      isHoldingContent() {
        'worklet';
        return position === 'bottom' && distance.value > 0;
      },
    }),
    [gesture, position, scroll, distance],
  );
  return { distance, panelScroll };
}
