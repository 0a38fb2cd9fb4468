import type { KeyboardEventName } from './keyboard';

/** More than a browser's own bars take, less than any keyboard. */
const LEAST_KEYBOARD_HEIGHT = 150;

/** The keyboard of a phone's browser covers the page and leaves a smaller part of it in view; zooming in does so too. */
const getKeyboardHeight = ({ height, scale }: VisualViewport): number => window.innerHeight - height * scale;
const isKeyboardShown = (viewport: VisualViewport): boolean => getKeyboardHeight(viewport) > LEAST_KEYBOARD_HEIGHT;

/** To measure lays out the page, and without one there is no keyboard. */
function getFocusedField(): HTMLElement | undefined {
  const { activeElement } = document;
  const isField = activeElement instanceof HTMLElement && activeElement.matches('input, textarea, [contenteditable=true]');
  return isField ? activeElement : undefined;
}

export function listenToKeyboard(event: KeyboardEventName, listener: (height: number) => void): () => void {
  const viewport = window.visualViewport;
  if (!viewport || (event !== 'keyboardDidShow' && event !== 'keyboardDidHide')) return () => {};
  let wasShown = isKeyboardVisible();
  const report = () => {
    const isShown = isKeyboardShown(viewport);
    if (isShown === wasShown) return;
    wasShown = isShown;
    if (isShown === (event === 'keyboardDidShow')) listener(getKeyboardHeight(viewport));
  };
  viewport.addEventListener('resize', report);
  return () => viewport.removeEventListener('resize', report);
}

export const isKeyboardVisible = (): boolean =>
  window.visualViewport != null && getFocusedField() !== undefined && isKeyboardShown(window.visualViewport);

export const dismissKeyboard = (): void => getFocusedField()?.blur();

/** The library takes any scrolling for a drag, also what the page does by itself when other rows come. */
export const dismissKeyboardOnDrag = { onTouchMove: dismissKeyboard };
