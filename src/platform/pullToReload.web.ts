import type * as phone from './pullToReload';

/** Without one, the wheel is still on the turn that led to the beginning. */
const PAUSE = 300;
const DISTANCE = 200;
const TOUCH_DISTANCE = 100;

const findScroller = (element: HTMLElement | null): HTMLElement | null =>
  !element || /auto|scroll/.test(getComputedStyle(element).overflowY) ? element : findScroller(element.parentElement);

export const listenToPull: typeof phone.listenToPull = (view, onPull) => {
  const scroller = findScroller(view as unknown as HTMLElement);
  let isPull = false;
  let pulled = 0;
  let lastAt = 0;
  const follow = ({ deltaY, timeStamp }: WheelEvent) => {
    if (timeStamp - lastAt > PAUSE) {
      isPull = scroller?.scrollTop === 0;
      pulled = 0;
    }
    lastAt = timeStamp;
    pulled -= deltaY;
    if (!isPull || pulled < DISTANCE) return;
    isPull = false;
    onPull();
  };
  let startY: number | undefined;
  const beginTouch = ({ touches: [first, second] }: TouchEvent) => {
    startY = second || scroller?.scrollTop !== 0 ? undefined : first?.clientY;
  };
  const followTouch = ({ touches: [first] }: TouchEvent) => {
    if (startY === undefined || !first) return;
    // Some browsers let the content itself follow the finger beyond its beginning.
    if (scroller!.scrollTop > 0) startY = undefined;
    else if (first.clientY - startY > TOUCH_DISTANCE) {
      startY = undefined;
      onPull();
    }
  };
  scroller?.addEventListener('wheel', follow, { passive: true });
  scroller?.addEventListener('touchstart', beginTouch, { passive: true });
  scroller?.addEventListener('touchmove', followTouch, { passive: true });
  return () => {
    scroller?.removeEventListener('wheel', follow);
    scroller?.removeEventListener('touchstart', beginTouch);
    scroller?.removeEventListener('touchmove', followTouch);
  };
};
