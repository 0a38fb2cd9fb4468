import type { KeyboardEventName } from './keyboard';

/** More than a browser's own bars take, less than any keyboard. */
const LEAST_KEYBOARD_HEIGHT = 150;

/** The keyboard of a phone's browser covers the page and leaves a smaller part of it in view; zooming in does so too. */
const getKeyboardHeight = ({ height, scale }: VisualViewport): number => window.innerHeight - height * scale;
const isKeyboardShown = (viewport: VisualViewport): boolean => getKeyboardHeight(viewport) > LEAST_KEYBOARD_HEIGHT;

export function listenToKeyboard(event: KeyboardEventName, listener: (height: number) => void): () => void {
  const viewport = window.visualViewport;
  if (!viewport || (event !== 'keyboardDidShow' && event !== 'keyboardDidHide')) return () => {};
  let wasShown = isKeyboardShown(viewport);
  const report = () => {
    const isShown = isKeyboardShown(viewport);
    if (isShown === wasShown) return;
    wasShown = isShown;
    if (isShown === (event === 'keyboardDidShow')) listener(getKeyboardHeight(viewport));
  };
  viewport.addEventListener('resize', report);
  return () => viewport.removeEventListener('resize', report);
}

export const isKeyboardVisible = (): boolean => window.visualViewport != null && isKeyboardShown(window.visualViewport);

export function dismissKeyboard(): void {
  const { activeElement } = document;
  if (activeElement instanceof HTMLElement && activeElement.matches('input, textarea, [contenteditable=true]')) activeElement.blur();
}

/** The library takes any scrolling for a drag, also what the page does by itself when other rows come. */
export const dismissKeyboardOnDrag = { onTouchMove: dismissKeyboard };
