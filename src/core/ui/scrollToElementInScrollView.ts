import type { RefObject } from 'react';
import type { ScrollResponderType, ScrollViewInstance, ViewInstance } from 'react-native';
import { getMotionDuration, isMotionReduced } from './animations/motion';

export type ScrollViewRef = Readonly<RefObject<ScrollViewInstance | null>>;

export const getScrollResponderFromScrollViewRef = (scrollViewRef: ScrollViewRef | undefined): ScrollResponderType | undefined =>
  scrollViewRef?.current?.getScrollResponder();

const coveredHeights = new WeakMap<object, number>();

/** Says how much of a scroll view's lower edge lies under a panel: what should be seen isn't scrolled there. */
export const setCoveredHeight = (scrollView: object, height: number): void => void coveredHeights.set(scrollView, height);

const DURATION = 350;
/** Also the line beneath an amount is read while it is typed: what it buys. */
const DISTANCE_FROM_EDGE = 30;

type Span = { start: number; end: number };
type Measurable = Pick<ViewInstance, 'measureInWindow'>;
const measure = (view: Measurable) =>
  new Promise<Span>((resolve) => view.measureInWindow((_x, y, _width, height) => resolve({ start: y, end: y + height })));

/** How far down to scroll so that the element is wholly in view; negative for up. One that doesn't fit shows its beginning. */
export function getDistanceIntoView(element: Span, visible: Span): number {
  const toStart = element.start - DISTANCE_FROM_EDGE - visible.start;
  const toEnd = element.end + DISTANCE_FROM_EDGE - visible.end;
  if (element.start >= visible.start && element.end <= visible.end) return 0;
  return toStart < 0 ? toStart : Math.min(toStart, toEnd);
}

type Options = {
  /**
   * Both move only as far as needed, and not at all when the element is in view. "typing" leaves a long text to its own cursor.
   */
  scrollBehavior?: 'visibility' | 'typing';
  /** Once the element is there, also when nothing had to move. */
  onFinished?: () => void;
};

export async function scrollToElementInScrollView(
  scrollViewRef: ScrollViewRef | undefined,
  elementRef: Readonly<RefObject<Measurable | null>>,
  { scrollBehavior = 'visibility', onFinished }: Options = {},
): Promise<void> {
  const scrollView = scrollViewRef?.current;
  const content = scrollView?.getInnerViewRef();
  if (!scrollView || !content || !elementRef.current) return onFinished?.();

  const [frame, inner, element] = await Promise.all([scrollView, content, elementRef.current].map(measure));
  if (!frame || !inner || !element) return;
  const visible = { start: frame.start, end: frame.end - (coveredHeights.get(scrollView) ?? 0) };
  if (scrollBehavior === 'typing' && element.end - element.start > visible.end - visible.start) return onFinished?.();
  const distance = getDistanceIntoView(element, visible);
  if (distance === 0) return onFinished?.();

  scrollView.scrollTo({ y: Math.max(0, frame.start - inner.start + distance), animated: !isMotionReduced() });
  // Not every platform says when a scroll that it was told to make is over.
  if (onFinished) setTimeout(onFinished, getMotionDuration(DURATION));
}

/** For what doesn't know which list it stands in. */
export function scrollIntoSight(view: ViewInstance | null): Promise<void> {
  let parent = view?.parentElement;
  while (parent && !('getInnerViewRef' in parent)) parent = parent.parentElement;
  return scrollToElementInScrollView({ current: (parent as unknown as ScrollViewInstance | undefined) ?? null }, { current: view });
}
