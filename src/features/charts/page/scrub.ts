/** How long a finger rests before it reads the chart instead of moving it. */
const REST = 250;
const SLOP = 6;

type Scrub = {
  /** A finger that moves sideways reads at once: the chart itself doesn't move. */
  readsAtOnce: () => boolean;
  /** Where a drag up or down is the chart's own. */
  isOnScale: (x: number) => boolean;
  onMove: (x: number) => void;
  onEnd: () => void;
};

/**
 * Reads the chart under a finger or a mouse, and leaves drags up and down to the page around it. What it returns reads anew: another point
 * may lie there once the chart has moved.
 */
export function startScrubbing(element: HTMLElement, { readsAtOnce, isOnScale, onMove, onEnd }: Scrub): () => void {
  let start: { x: number; y: number } | undefined;
  let mode: 'undecided' | 'reading' | 'scrolling' | 'dragging' = 'undecided';
  let timer: ReturnType<typeof setTimeout>;
  const getX = (clientX: number) => clientX - element.getBoundingClientRect().left;

  let readX = 0;
  const read = (clientX: number) => {
    clearTimeout(timer);
    mode = 'reading';
    readX = clientX;
    onMove(getX(clientX));
  };
  const end = () => {
    clearTimeout(timer);
    if (mode === 'reading') onEnd();
    mode = 'undecided';
    start = undefined;
  };

  const onTouchStart = (event: TouchEvent) => {
    end();
    const [touch, second] = event.touches;
    if (!touch || second || isOnScale(getX(touch.clientX))) return void (mode = 'dragging');
    const { clientX: x, clientY: y } = touch;
    start = { x, y };
    timer = setTimeout(() => read(x), REST);
    if (readsAtOnce()) event.stopPropagation();
  };
  const onTouchMove = (event: TouchEvent) => {
    const [touch] = event.touches;
    if (!touch || mode === 'dragging') return;
    if (mode === 'undecided' && start) {
      const [dx, dy] = [Math.abs(touch.clientX - start.x), Math.abs(touch.clientY - start.y)];
      if (Math.max(dx, dy) < SLOP) return event.stopPropagation();
      clearTimeout(timer);
      mode = dy > dx ? 'scrolling' : readsAtOnce() ? 'reading' : 'dragging';
    }
    if (mode === 'reading') {
      read(touch.clientX);
      event.preventDefault();
    }
    if (mode !== 'dragging') event.stopPropagation();
  };
  element.addEventListener('touchstart', onTouchStart, { capture: true, passive: true });
  element.addEventListener('touchmove', onTouchMove, { capture: true, passive: false });
  for (const name of ['touchend', 'touchcancel'] as const) element.addEventListener(name, end, { capture: true });

  // A wheel scrolls the page around the chart; with the key that zooms, it zooms.
  element.addEventListener(
    'wheel',
    (event) => !event.ctrlKey && Math.abs(event.deltaY) > Math.abs(event.deltaX) && event.stopPropagation(),
    {
      capture: true,
      passive: true,
    },
  );
  element.addEventListener('pointermove', ({ pointerType, buttons, clientX }) => {
    if (pointerType !== 'mouse') return;
    if (buttons === 0 && !isOnScale(getX(clientX))) read(clientX);
    else end();
  });
  element.addEventListener('pointerleave', ({ pointerType }) => pointerType === 'mouse' && end());
  return () => {
    if (mode === 'reading') read(readX);
  };
}
