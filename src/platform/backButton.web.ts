import { isComposing } from './isComposing';

/** The browser's back button and Escape do what the phone's back button does. */
export function listenToBackButton(handle: () => boolean): () => void {
  // An entry of our own to go back from. Browsers skip those made before the first press.
  let hasEntry = false;
  const keepEntry = () => {
    if (!hasEntry) window.history.pushState(null, '');
    hasEntry = true;
  };
  const onPopState = () => {
    hasEntry = false;
    if (handle()) keepEntry();
    else window.history.back();
  };
  // Text fields let no key press through: this hears of it before them, and acts once whoever has a use for it has had it.
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key === 'Escape' && !isComposing(event)) setTimeout(() => event.defaultPrevented || handle());
  };
  window.addEventListener('pointerdown', keepEntry, true);
  window.addEventListener('popstate', onPopState);
  window.addEventListener('keydown', onKeyDown, true);
  return () => {
    window.removeEventListener('pointerdown', keepEntry, true);
    window.removeEventListener('popstate', onPopState);
    window.removeEventListener('keydown', onKeyDown, true);
  };
}
