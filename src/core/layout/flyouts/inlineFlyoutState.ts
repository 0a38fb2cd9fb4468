import type { ScrollPlace } from './panelScroll';

export type InlineFlyoutSide = 'collapsed' | 'expanded';
export type InlineFlyoutState = InlineFlyoutSide | 'expanding' | 'collapsing' | 'draggingFromCollapsed' | 'draggingFromExpanded';

/** Whom a drag moves, the panel or the list in it, follows from how both have moved so far. */
export type InlineFlyoutDrag = {
  flyoutState: InlineFlyoutState;
  scrollEnabled: boolean;
  isDraggingScroll: boolean;
  isScrolledToTop: boolean;
  wasScrolledToTopAtScrollBeginDrag: boolean;
  prevDragContentOffset: number;
  /** The list has moved on during this drag: it keeps the finger. */
  hasPannedUpSinceDragStart: boolean;
};

export const restingDrag: InlineFlyoutDrag = {
  flyoutState: 'collapsed',
  scrollEnabled: false,
  isDraggingScroll: false,
  isScrolledToTop: true,
  wasScrolledToTopAtScrollBeginDrag: true,
  prevDragContentOffset: 0,
  hasPannedUpSinceDragStart: false,
};

const FLING_VELOCITY = 300;

/** The new state when the panel may follow; the same one when the drag is the list's. */
export function startPan(drag: InlineFlyoutDrag): InlineFlyoutDrag {
  'worklet';
  const { flyoutState, isScrolledToTop, isDraggingScroll } = drag;
  if (flyoutState === 'collapsed' || flyoutState === 'collapsing') {
    return { ...drag, flyoutState: 'draggingFromCollapsed', scrollEnabled: false };
  }
  const isExpanded = flyoutState === 'expanded' || flyoutState === 'expanding';
  return isExpanded && (isScrolledToTop || !isDraggingScroll) ? { ...drag, flyoutState: 'draggingFromExpanded' } : drag;
}

export function movePan(drag: InlineFlyoutDrag): { drag: InlineFlyoutDrag; doesFollow: boolean } {
  'worklet';
  const { flyoutState, isDraggingScroll, isScrolledToTop, wasScrolledToTopAtScrollBeginDrag, hasPannedUpSinceDragStart } = drag;
  if (flyoutState === 'draggingFromExpanded' && hasPannedUpSinceDragStart) {
    return { drag: { ...drag, flyoutState: 'expanded' }, doesFollow: false };
  }
  const canFollow = !isDraggingScroll || (isScrolledToTop && wasScrolledToTopAtScrollBeginDrag);
  return { drag, doesFollow: flyoutState === 'draggingFromCollapsed' || (flyoutState === 'draggingFromExpanded' && canFollow) };
}

/** Where the panel goes once the finger has left it. `isChange` when that is the other side. */
export function endPan(
  { flyoutState, isDraggingScroll, wasScrolledToTopAtScrollBeginDrag }: InlineFlyoutDrag,
  { velocityY, translateY, midpointY }: { velocityY: number; translateY: number; midpointY: number },
): { target: InlineFlyoutSide; velocity: number; isChange: boolean } | undefined {
  'worklet';
  if (flyoutState !== 'draggingFromCollapsed' && flyoutState !== 'draggingFromExpanded') return undefined;
  const isFling = Math.abs(velocityY) > FLING_VELOCITY && (!isDraggingScroll || wasScrolledToTopAtScrollBeginDrag);
  const target = (isFling ? velocityY >= 0 : translateY > midpointY) ? 'collapsed' : 'expanded';
  const start = flyoutState === 'draggingFromCollapsed' ? 'collapsed' : 'expanded';
  return { target, velocity: isFling ? velocityY : 0, isChange: target !== start };
}

export function setOut(drag: InlineFlyoutDrag, target: InlineFlyoutSide): InlineFlyoutDrag {
  'worklet';
  const isExpanding = target === 'expanded';
  return { ...drag, isDraggingScroll: false, flyoutState: isExpanding ? 'expanding' : 'collapsing', scrollEnabled: isExpanding };
}

export function beginScroll(drag: InlineFlyoutDrag, { contentOffset }: Pick<ScrollPlace, 'contentOffset'>): InlineFlyoutDrag {
  'worklet';
  const isScrolledToTop = contentOffset.y <= 0;
  // The panel may have felt the finger a little before the list did.
  const flyoutState = drag.flyoutState === 'draggingFromExpanded' && !isScrolledToTop ? 'expanded' : drag.flyoutState;
  return { ...drag, flyoutState, isDraggingScroll: true, isScrolledToTop, wasScrolledToTopAtScrollBeginDrag: isScrolledToTop };
}

export function scroll(drag: InlineFlyoutDrag, { contentOffset: { y } }: Pick<ScrollPlace, 'contentOffset'>): InlineFlyoutDrag {
  'worklet';
  const { prevDragContentOffset: before, isDraggingScroll, hasPannedUpSinceDragStart } = drag;
  return {
    ...drag,
    isScrolledToTop: y <= 0,
    // A list that rolls on after a fling, or by a wheel, has no finger to keep.
    hasPannedUpSinceDragStart: hasPannedUpSinceDragStart || (isDraggingScroll && before >= 0 && before < y),
    prevDragContentOffset: y,
  };
}

export function endScroll(drag: InlineFlyoutDrag): InlineFlyoutDrag {
  'worklet';
  return { ...drag, isDraggingScroll: false, wasScrolledToTopAtScrollBeginDrag: true, hasPannedUpSinceDragStart: false };
}
