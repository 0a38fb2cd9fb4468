import type * as phone from './typedKeys';

const isField = ({ target }: Event) => target instanceof HTMLElement && target.matches('input, textarea, select, [contenteditable]');

/** Who has just switched a stop loss on means its price, and who has moved a slider its own amount. */
const findGroupField = ({ target }: Event) =>
  target instanceof HTMLElement ? target.closest('[role=group]')?.querySelector<HTMLElement>('input:not([tabindex="-1"])') : undefined;

/** What is typed into a field of its own isn't meant for the screen's keys. */
const isForField = (event: Event) => isField(event) || !!findGroupField(event);

const hasModifier = ({ ctrlKey, metaKey, altKey }: KeyboardEvent) => ctrlKey || metaKey || altKey;

/** Arabic and Persian keyboards have digits of their own. */
const AMOUNT_KEY = /^[\p{Nd}.,٫]$/u;
/** By the time the browser writes the key, it writes it there. */
const typeIntoGroup = (event: KeyboardEvent) => {
  if (AMOUNT_KEY.test(event.key) && !hasModifier(event) && !isField(event)) findGroupField(event)?.focus();
};

const LONGEST_WAY = 2000;
let listeners = 0;
/** Typed since the last press, while nobody was there to take it: the screen that it is meant for is still on its way. */
let early: { keys: string[]; at: number } = { keys: [], at: 0 };
const forgetEarly = () => void (early = { keys: [], at: 0 });
const keepEarly = (event: KeyboardEvent) => {
  if (listeners > 0 || isForField(event) || event.key === 'Enter' || event.key === ' ') forgetEarly();
  else if (AMOUNT_KEY.test(event.key) && !hasModifier(event)) early = { keys: [...early.keys, event.key], at: performance.now() };
};
// The local service reads this file too.
globalThis.window?.addEventListener('keydown', keepEarly, true);
globalThis.window?.addEventListener('keydown', typeIntoGroup, true);
globalThis.window?.addEventListener('mousedown', forgetEarly, true);

function listenToKeys(listener: (key: string, event: KeyboardEvent) => void) {
  const onKeyDown = (event: KeyboardEvent) => {
    if (!hasModifier(event) && !isForField(event)) listener(event.key, event);
  };
  listeners++;
  window.addEventListener('keydown', onKeyDown);
  return () => {
    listeners--;
    window.removeEventListener('keydown', onKeyDown);
  };
}

export const listenToTypedDigits: typeof phone.listenToTypedDigits = (listener) =>
  listenToKeys((key) => {
    if (/^\d$/.test(key)) listener(Number(key));
    if (key === 'Backspace') listener('delete');
  });

export const listenToTypedAmount: typeof phone.listenToTypedAmount = (listener) => {
  const stopKeys = listenToKeys((key, event) => {
    if (AMOUNT_KEY.test(key)) {
      listener(key);
      // The field that has the focus by now would take it once more.
      event.preventDefault();
    }
    if (key === 'Backspace') listener('delete');
  });
  const onPaste = (event: ClipboardEvent) => {
    const text = event.clipboardData?.getData('text') ?? '';
    if (/\p{Nd}/u.test(text) && !isForField(event)) listener(text);
  };
  window.addEventListener('paste', onPaste);
  const { keys, at } = early;
  forgetEarly();
  if (performance.now() - at < LONGEST_WAY) keys.forEach(listener);
  return () => {
    stopKeys();
    window.removeEventListener('paste', onPaste);
  };
};
