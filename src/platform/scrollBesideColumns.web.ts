import type * as phone from './scrollBesideColumns';

const canScroll = (element: Element): boolean =>
  element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);

function findColumn(around: Element, clientY: number): Element | null {
  const { left, width } = around.getBoundingClientRect();
  let element = document.elementFromPoint(left + width / 2, clientY);
  while (element && !canScroll(element)) element = element.parentElement;
  return element;
}

let touched: { column: Element | null; y: number } | undefined;

/** The wheel and a finger scroll the column also from the empty space beside it, as on any page. */
export const scrollBesideColumns: typeof phone.scrollBesideColumns = {
  onWheel({ target, currentTarget, clientY, deltaY }: React.WheelEvent) {
    if (target === currentTarget) findColumn(currentTarget, clientY)?.scrollBy({ top: deltaY });
  },
  onTouchStart({ target, currentTarget, touches }: React.TouchEvent) {
    const y = touches[0]!.clientY;
    if (target === currentTarget) touched = { column: findColumn(currentTarget, y), y };
  },
  onTouchMove({ target, currentTarget, touches }: React.TouchEvent) {
    if (target !== currentTarget || !touched) return;
    const y = touches[0]!.clientY;
    touched.column?.scrollBy({ top: touched.y - y });
    touched.y = y;
  },
};
