import type * as phone from './typedKeys';

/** What is typed into a field of its own isn't meant for the screen's keys. A browser's extension hides its field from the target. */
function isForField(event: Event): boolean {
  const [field] = event.composedPath();
  return field instanceof HTMLElement && field.matches('input, textarea, select, [contenteditable]');
}

const hasModifier = ({ ctrlKey, metaKey, altKey }: KeyboardEvent) => ctrlKey || metaKey || altKey;

/** Arabic and Persian keyboards have digits of their own. */
const AMOUNT_KEY = /^[\p{Nd}.,٫]$/u;

function listenToKeys(listener: (key: string) => void) {
  const onKeyDown = (event: KeyboardEvent) => {
    if (!hasModifier(event) && !isForField(event)) listener(event.key);
  };
  window.addEventListener('keydown', onKeyDown);
  return () => window.removeEventListener('keydown', onKeyDown);
}

export const listenToTypedDigits: typeof phone.listenToTypedDigits = (listener) =>
  listenToKeys((key) => {
    if (/^\d$/.test(key)) listener(Number(key));
    if (key === 'Backspace') listener('delete');
  });

export const listenToTypedAmount: typeof phone.listenToTypedAmount = (listener) => {
  const stopKeys = listenToKeys((key) => {
    if (AMOUNT_KEY.test(key)) listener(key);
    if (key === 'Backspace') listener('delete');
  });
  const onPaste = (event: ClipboardEvent) => {
    const text = event.clipboardData?.getData('text') ?? '';
    if (/\p{Nd}/u.test(text) && !isForField(event)) listener(text);
  };
  window.addEventListener('paste', onPaste);
  return () => {
    stopKeys();
    window.removeEventListener('paste', onPaste);
  };
};
