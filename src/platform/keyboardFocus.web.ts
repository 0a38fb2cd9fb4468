import type { ViewInstance } from 'react-native';

const FOCUSABLE = 'a[href], button, input, select, textarea, iframe, [contenteditable=true], [tabindex]';

/** Lowest first, as they stand in the page: what opens beneath the passcode lock must not draw the keyboard there. */
let holders: HTMLElement[] = [];

const canHaveFocus = (element: Element): element is HTMLElement =>
  element instanceof HTMLElement &&
  element.tabIndex >= 0 &&
  !element.matches(':disabled') &&
  element.checkVisibility?.({ visibilityProperty: true }) !== false;

/** A browser gives the focus to a text that scrolls, if nothing in it takes it: so it is moved by keys. */
const scrolls = (element: Element): boolean =>
  element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);

/** The browser leaves the page after its last element, and would go on beneath the layer. Text fields let no key press through to the page. */
function keepTabWithin(event: KeyboardEvent): void {
  const layer = holders.at(-1);
  if (event.key !== 'Tab' || !layer) return;
  // A field loses it with Enter, and what had it may have gone: the browser still knows where that was.
  const activeElement = document.activeElement === document.body ? lastFocused : document.activeElement;
  if (activeElement instanceof Node && !activeElement.isConnected) return;
  const elements = [...layer.querySelectorAll(FOCUSABLE)].filter(canHaveFocus);
  if (activeElement instanceof Node && layer.contains(activeElement)) {
    const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
    const isAhead = (element: Element) => (activeElement.compareDocumentPosition(element) & ahead) > 0;
    if (elements.some(isAhead)) return;
    if ([...layer.querySelectorAll('div')].some((element) => isAhead(element) && !element.contains(activeElement) && scrolls(element)))
      return;
  }
  event.preventDefault();
  (event.shiftKey ? elements.at(-1) : elements[0])?.focus();
}

const steps: Readonly<Record<string, number>> = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 };
const ends: Readonly<Record<string, number>> = { Home: 0, End: -1 };

/** In a low window a menu scrolls, too. */
const isReadByScrolling = (element: Element): boolean =>
  scrolls(element) && [...element.querySelectorAll('button')].map((button) => button.textContent).join('') !== element.textContent;

/** What is no more than buttons and switches is a menu: with the arrow keys there is nothing else to scroll, write or choose. */
function getMenuEntries(): HTMLElement[] {
  const layer = holders.at(-1);
  if (!layer || [...layer.querySelectorAll('div')].some(isReadByScrolling)) return [];
  const elements = [...layer.querySelectorAll(FOCUSABLE)].filter(canHaveFocus);
  return elements.every((element) => element.matches('button:not([role=radio], [role=tab], [aria-keyshortcuts]), [role=switch]'))
    ? elements
    : [];
}

/** The arrow keys lead from choice to choice, and Tab past all of them. Neither chooses: many a choice leads on at once. */
function moveAmongChoices(event: KeyboardEvent): void {
  const { key, shiftKey } = event;
  const { activeElement } = document;
  const step = steps[key];
  const end = ends[key];
  if (!activeElement || activeElement === document.body || (!step && end === undefined && key !== 'Tab')) return;
  const getChoices = (element: Element | undefined) =>
    [...(element?.closest('[role=radio]')?.closest('[role=radiogroup]')?.querySelectorAll('[role=radio]') ?? [])].filter(canHaveFocus);
  const choices = getChoices(activeElement);
  let next: HTMLElement | undefined;
  if (step) {
    const entries = choices.length > 0 ? choices : getMenuEntries();
    const index = entries.findIndex((each) => each === activeElement);
    const ahead = step > 0 ? entries.slice(index + 1) : entries.slice(0, Math.max(index, 0)).reverse();
    const { left, right } = activeElement.getBoundingClientRect();
    // A menu's entries are as wide as their words. What merely touches stands beside it.
    const isInColumn = (each: HTMLElement) => {
      const box = each.getBoundingClientRect();
      return each !== activeElement && Math.min(right, box.right) - Math.max(left, box.left) > 1;
    };
    // In a calendar, down is a week. What stands in one row has no up and down.
    const isUpOrDown = /Up|Down/.test(key) && index >= 0 && entries.some(isInColumn);
    next = isUpOrDown ? ahead.find(isInColumn) : ahead[0];
  } else if (end !== undefined) {
    next = choices.at(end);
  } else {
    const others = [...(holders.at(-1) ?? document).querySelectorAll(FOCUSABLE)]
      .filter(canHaveFocus)
      .filter((each) => !choices.includes(each));
    const isAfter = (element: Element) => (activeElement.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_FOLLOWING) > 0;
    const isAhead = (element: Element) => element !== activeElement && isAfter(element) !== shiftKey;
    const findNext = (among: HTMLElement[]) => (shiftKey ? among.findLast(isAhead) : among.find(isAhead));
    next = findNext(others);
    if (choices.length > 0 && holders.length > 0) next ??= others.at(shiftKey ? -1 : 0);
    const entered = getChoices(next);
    if (choices.length === 0 && entered.length === 0) return;
    const entry = entered.find((each) => each.ariaChecked === 'true') ?? entered[0] ?? next;
    // From a button between two choices it may lie behind: then the others are passed.
    const isPassed = choices.length === 0 && entry && !isAhead(entry);
    next = isPassed ? findNext(others.filter((each) => !entered.includes(each))) : entry;
  }
  if (!next) return;
  event.preventDefault();
  event.stopImmediatePropagation();
  next.focus();
}
globalThis.document?.addEventListener('keydown', moveAmongChoices, true);

type Measurable = Pick<ViewInstance, 'measureInWindow'>;
const fields = new WeakMap<Element, Measurable>();

/** The same for the same field. */
export function getFocusedField(): Measurable | null {
  const { activeElement } = document;
  if (!activeElement?.matches('input, textarea')) return null;
  const known = fields.get(activeElement);
  if (known) return known;
  const field: Measurable = {
    measureInWindow(tell) {
      const { x, y, width, height } = activeElement.getBoundingClientRect();
      tell(x, y, width, height);
    },
  };
  fields.set(activeElement, field);
  return field;
}

/** A button that is switched off while its layer loads loses the focus, and yet it opened that layer. */
let lastFocused: unknown;
/** What is replaced loses it as well: who hears the page goes on from where it stood, and not from the top. */
function keepFocus(changes: MutationRecord[]): void {
  const removal = changes.find(({ removedNodes }) => [...removedNodes].some((node) => node.contains(lastFocused as Node)));
  if (!removal) return changes.some(({ type }) => type === 'attributes') ? giveFocusBack(getFocusedElement()) : undefined;
  const { target } = removal;
  const { activeElement, body } = target.ownerDocument!;
  if (activeElement === body && target !== body && target.isConnected) focusOn(target as HTMLElement);
}
let surroundings: MutationObserver | undefined;
function follow(element: Element): void {
  lastFocused = element;
  surroundings ??= new MutationObserver(keepFocus);
  surroundings.disconnect();
  if (element instanceof HTMLButtonElement) surroundings.observe(element, { attributeFilter: ['disabled'] });
  for (let parent = element.parentElement; parent; parent = parent.parentElement) surroundings.observe(parent, { childList: true });
}
// The local service reads this file too.
globalThis.document?.addEventListener('focusin', ({ target }) => follow(target as Element));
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
/** Around what opened a layer: a row may be gone by the time its deletion closes. */
const places = new WeakMap<HTMLElement, HTMLElement[]>();

function getParents(element: HTMLElement): HTMLElement[] {
  const parents = [];
  for (let parent = element.parentElement; parent && parent !== document.body; parent = parent.parentElement) parents.push(parent);
  return parents;
}

/** What opened a layer may have gone, or be going, with a layer of its own, a loader or a form: then it is what had opened that one. */
function findWhatIsThere(element: unknown): HTMLElement | undefined {
  if (!(element instanceof HTMLElement) || holders.includes(element)) return undefined;
  for (let parent: HTMLElement | null = element; parent; parent = parent.parentElement) {
    if (openers.has(parent) && !holders.includes(parent)) return findWhatIsThere(openers.get(parent));
  }
  return element.isConnected ? element : places.get(element)?.find((place) => place.isConnected);
}

export function isFocusBelow(view: ViewInstance): boolean {
  const { activeElement } = document;
  // A part of the page that only stands in for what has gone may be of any height.
  if (!activeElement || !canHaveFocus(activeElement)) return false;
  return activeElement.getBoundingClientRect().bottom > (view as unknown as HTMLElement).getBoundingClientRect().bottom;
}

export function giveFocusBack(element: unknown, from?: unknown): void {
  const { activeElement } = document;
  const isFree = activeElement === null || activeElement === document.body || (from instanceof Node && from.contains(activeElement));
  const found = isFree && findWhatIsThere(element);
  if (!found) return;
  focusOn(found);
  // A button that is still at work takes it later.
  if (found.matches(':disabled')) follow(found);
}

export function focusOn(target: ViewInstance | HTMLElement): void {
  const view = target as HTMLElement;
  if (view.tabIndex < 0) {
    view.tabIndex = -1;
    view.style.outline = 'none';
  }
  view.focus({ preventScroll: true });
}

export function takeFocusFromBeneath(view: ViewInstance): void {
  const screen = view as unknown as HTMLElement;
  const { activeElement } = document;
  const focused = activeElement === document.body ? (lastFocused as Node | null) : activeElement;
  // It may have gone with the screen that this one replaces.
  const isBeneath = focused?.isConnected === false || screen.parentElement?.contains(focused);
  if (isBeneath && !screen.contains(focused)) focusOn(screen);
}

const focusOnDialog = (layer: HTMLElement) => focusOn(layer.querySelector<HTMLElement>('[role=dialog], [aria-modal=true]') ?? layer);

export function holdFocusWithin(view: ViewInstance, focused: unknown): () => void {
  const layer = view as unknown as HTMLElement;
  // Enter in a field takes the focus from it before it opens anything.
  const opener = focused === document.body ? holders.at(-1) : focused;
  openers.set(layer, opener);
  if (opener instanceof HTMLElement) places.set(opener, getParents(opener));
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
    // A button that is still at work waits for it.
    if (below && !below.contains(document.activeElement) && !below.contains(lastFocused as Node | null)) focusOnDialog(below);
  };
}
