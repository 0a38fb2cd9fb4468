/*
 * Gathers signs that somebody is at the page: input events, a field with text in it, a frame in
 * use, and the time of the last input, shared between tabs through localStorage.
 */
import type * as phone from './presence';

const listeners = new Set<() => void>();
export const noteInput: typeof phone.noteInput = () => listeners.forEach((listener) => listener());

export const listenToInput: typeof phone.listenToInput = (listener) => {
  listeners.add(listener);
  // Who dictates, or has the page read out, causes only the last two.
  for (const type of ['keydown', 'pointerdown', 'pointermove', 'wheel', 'touchmove', 'click', 'input']) {
    // Capturing on the window hears events that a handler further down stops; passive keeps
    // scrolling from waiting.
    window.addEventListener(type, listener, { capture: true, passive: true });
  }
};

export function isInTheMiddle(): boolean {
  const focused = document.activeElement;
  const hasTyped = (focused instanceof HTMLInputElement || focused instanceof HTMLTextAreaElement) && focused.value !== '';
  return hasTyped || document.querySelector('iframe:not([srcdoc]):is(:hover, :focus)') !== null;
}

const KEY = 'lastInputAt';
let own = 0;

export function getLastInputAt(): number {
  try {
    // With nothing stored, Number(null) is 0 and this tab's own time counts.
    return Number(localStorage.getItem(KEY)) || own;
  } catch {
    // Some browsers are told to keep nothing.
    return own;
  }
}

export function keepLastInputAt(time: number): void {
  // Set first, so that the time survives in this tab when storing throws.
  own = time;
  try {
    localStorage.setItem(KEY, String(time));
  } catch {}
}
