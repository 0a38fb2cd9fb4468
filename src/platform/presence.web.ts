import type * as phone from './presence';

const listeners = new Set<() => void>();
export const noteInput: typeof phone.noteInput = () => listeners.forEach((listener) => listener());

export const listenToInput: typeof phone.listenToInput = (listener) => {
  listeners.add(listener);
  for (const type of ['keydown', 'pointerdown', 'pointermove', 'wheel', 'touchmove']) {
    window.addEventListener(type, listener, { capture: true, passive: true });
  }
};

export function isInTheMiddle(): boolean {
  const focused = document.activeElement;
  const hasTyped = (focused instanceof HTMLInputElement || focused instanceof HTMLTextAreaElement) && focused.value !== '';
  return hasTyped || document.querySelector('iframe:not([srcdoc]):is(:hover, :focus)') !== null;
}
