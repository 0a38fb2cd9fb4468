import type { ViewInstance } from 'react-native';

const FOCUSABLE = 'a[href], button, input, select, textarea, iframe, [contenteditable=true], [tabindex]';

/** Lowest first, as they stand in the page: what opens beneath the passcode lock must not draw the keyboard there. */
let holders: HTMLElement[] = [];

const canHaveFocus = (element: Element): element is HTMLElement =>
  element instanceof HTMLElement &&
  element.tabIndex >= 0 &&
  !element.matches(':disabled') &&
  element.checkVisibility?.({ visibilityProperty: true }) !== false;

/** The browser leaves the page after its last element, and would go on beneath the layer. Text fields let no key press through to the page. */
function keepTabWithin(event: KeyboardEvent): void {
  const layer = holders.at(-1);
  if (event.key !== 'Tab' || !layer) return;
  // A field loses it with Enter, and what had it may have gone: the browser still knows where that was.
  const activeElement = document.activeElement === document.body ? lastFocused : document.activeElement;
  if (activeElement instanceof Node && !activeElement.isConnected) return;
  const elements = [...layer.querySelectorAll(FOCUSABLE)].filter(canHaveFocus);
  const edge = event.shiftKey ? elements[0] : elements.at(-1);
  if (elements.length > 0 && activeElement !== edge && elements.some((element) => element === activeElement)) return;
  event.preventDefault();
  (event.shiftKey ? elements.at(-1) : elements[0])?.focus();
}

export function getFocusedField(): Pick<ViewInstance, 'measureInWindow'> | null {
  const { activeElement } = document;
  if (!activeElement?.matches('input, textarea')) return null;
  return {
    measureInWindow(tell) {
      const { x, y, width, height } = activeElement.getBoundingClientRect();
      tell(x, y, width, height);
    },
  };
}

/** A button that is switched off while its layer loads loses the focus, and yet it opened that layer. */
let lastFocused: unknown;
/** A button is switched off while it works, which takes the focus from it. */
let busyButton: MutationObserver | undefined;
// The local service reads this file too.
globalThis.document?.addEventListener('focusin', ({ target }) => {
  lastFocused = target;
  busyButton ??= new MutationObserver(() => giveFocusBack(getFocusedElement()));
  busyButton.disconnect();
  if (target instanceof HTMLButtonElement) busyButton.observe(target, { attributeFilter: ['disabled'] });
});
// The browser leaves what is half in sight where it is.
globalThis.document?.addEventListener(
  'keyup',
  ({ key }) => key === 'Tab' && document.activeElement?.scrollIntoView({ block: 'nearest', inline: 'nearest' }),
  true,
);

export const getFocusedElement = (): unknown => {
  const { activeElement } = document;
  const hasNone = activeElement === null || activeElement === document.body;
  return hasNone && lastFocused instanceof HTMLElement && !lastFocused.matches('input, textarea') ? lastFocused : activeElement;
};

const openers = new WeakMap<HTMLElement, unknown>();

/** What opened a layer may have gone with a layer of its own, a loader or a menu: then it is what had opened that one. */
function findWhatIsThere(element: unknown): HTMLElement | undefined {
  if (!(element instanceof HTMLElement)) return undefined;
  if (element.isConnected) return element;
  for (let parent: HTMLElement | null = element; parent; parent = parent.parentElement) {
    if (openers.has(parent)) return findWhatIsThere(openers.get(parent));
  }
  return undefined;
}

export const isFocusBelow = (view: ViewInstance): boolean =>
  (document.activeElement?.getBoundingClientRect().bottom ?? 0) > (view as unknown as HTMLElement).getBoundingClientRect().bottom;

export function giveFocusBack(element: unknown, from?: unknown): void {
  const { activeElement } = document;
  const isFree = activeElement === null || activeElement === document.body || (from instanceof Node && from.contains(activeElement));
  if (isFree) findWhatIsThere(element)?.focus({ preventScroll: true });
}

function focusOn(view: HTMLElement): void {
  view.tabIndex = -1;
  view.style.outline = 'none';
  view.focus({ preventScroll: true });
}

export function takeFocusFromBeneath(view: ViewInstance): void {
  const screen = view as unknown as HTMLElement;
  const { activeElement } = document;
  const focused = activeElement === document.body ? (lastFocused as Node | null) : activeElement;
  if (!screen.contains(focused) && screen.parentElement?.contains(focused)) focusOn(screen);
}

const focusOnDialog = (layer: HTMLElement) => focusOn(layer.querySelector<HTMLElement>('[role=dialog], [aria-modal=true]') ?? layer);

export function holdFocusWithin(view: ViewInstance, opener: unknown): () => void {
  const layer = view as unknown as HTMLElement;
  openers.set(layer, opener);
  if (holders.length === 0) document.addEventListener('keydown', keepTabWithin, true);
  holders = [...holders, layer].sort((a, b) => (a.compareDocumentPosition(b) & Node.DOCUMENT_POSITION_FOLLOWING ? -1 : 1));
  if (holders.at(-1) === layer && !layer.contains(document.activeElement)) focusOnDialog(layer);
  return () => {
    const wasOnTop = holders.at(-1) === layer;
    holders = holders.filter((other) => other !== layer);
    if (holders.length === 0) document.removeEventListener('keydown', keepTabWithin, true);
    if (!wasOnTop) return;
    giveFocusBack(opener, layer);
    const below = holders.at(-1);
    if (below && !below.contains(document.activeElement)) focusOnDialog(below);
  };
}
