/**
 * Makes elements for the page and recognises a long press on them. `onHold` has two ways to the
 * same call: the browser's `contextmenu` event, or a timer that a touch on a canvas starts and
 * that moving, lifting or a second finger stops. Either way `open` gets the height within the
 * element, not within the window.
 */
export function create<Name extends 'div' | 'button' | 'select' | 'option' | 'form' | 'input'>(
  name: Name,
  parent: HTMLElement,
  properties: Record<string, unknown> = {},
): HTMLElementTagNameMap[Name] {
  const element = Object.assign(document.createElement(name), properties);
  parent.append(element);
  return element;
}

const HOLD = 700;

/** For a right click or a finger that rests. Phones that don't tell of the latter are helped. */
export function onHold(element: HTMLElement, open: (y: number) => void): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let start = { x: 0, y: 0 };
  const stop = () => clearTimeout(timer);
  const openAt = (clientY: number) => open(clientY - element.getBoundingClientRect().top);
  element.addEventListener('contextmenu', (event) => {
    event.preventDefault();
    // Or the timer would open it a second time on phones that tell of a resting finger themselves.
    stop();
    openAt(event.clientY);
  });
  const options = { capture: true, passive: true };
  element.addEventListener(
    'touchstart',
    ({ touches: [touch, second], target }) => {
      stop();
      if (!touch || second || !(target instanceof HTMLCanvasElement)) return;
      start = { x: touch.clientX, y: touch.clientY };
      timer = setTimeout(openAt, HOLD, touch.clientY);
    },
    options,
  );
  // A finger trembles: up to 8 pixels from where it began still count as resting.
  element.addEventListener(
    'touchmove',
    ({ touches: [touch] }) => touch && Math.hypot(touch.clientX - start.x, touch.clientY - start.y) > 8 && stop(),
    options,
  );
  for (const name of ['touchend', 'touchcancel']) element.addEventListener(name, stop, options);
}
