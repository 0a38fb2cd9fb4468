import type * as phone from './typedKeys';

/** What is typed into a field of its own isn't meant for the screen's keys. */
const isForField = ({ target }: Event) => target instanceof HTMLElement && target.matches('input, textarea, select, [contenteditable]');

function listenToKeys(listener: (key: string) => void) {
  const onKeyDown = (event: KeyboardEvent) => {
    if (!event.ctrlKey && !event.metaKey && !event.altKey && !isForField(event)) listener(event.key);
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
    if (/^[\d.,]$/.test(key)) listener(key);
    if (key === 'Backspace') listener('delete');
  });
  const onPaste = (event: ClipboardEvent) => {
    const text = event.clipboardData?.getData('text') ?? '';
    if (/\d/.test(text) && !isForField(event)) listener(text);
  };
  window.addEventListener('paste', onPaste);
  return () => {
    stopKeys();
    window.removeEventListener('paste', onPaste);
  };
};
