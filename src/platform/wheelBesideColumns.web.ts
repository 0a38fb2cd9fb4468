import type * as phone from './wheelBesideColumns';

const canScroll = (element: Element): boolean =>
  element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);

/** The wheel scrolls the column also from the empty space beside it, as on any page. */
export const wheelBesideColumns: typeof phone.wheelBesideColumns = {
  onWheel({ target, currentTarget, clientY, deltaY }: React.WheelEvent) {
    if (target !== currentTarget) return;
    const { left, width } = currentTarget.getBoundingClientRect();
    let element = document.elementFromPoint(left + width / 2, clientY);
    while (element && !canScroll(element)) element = element.parentElement;
    element?.scrollBy({ top: deltaY });
  },
};
