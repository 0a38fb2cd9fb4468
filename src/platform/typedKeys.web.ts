import type * as phone from './typedKeys';

function listenToKeys(listener: (key: string, event: KeyboardEvent) => void) {
  const onKeyDown = (event: KeyboardEvent) => {
    if (!event.ctrlKey && !event.metaKey && !event.altKey) listener(event.key, event);
  };
  window.addEventListener('keydown', onKeyDown);
  return () => window.removeEventListener('keydown', onKeyDown);
}

export const listenToTypedDigits: typeof phone.listenToTypedDigits = (listener) =>
  listenToKeys((key) => {
    if (/^\d$/.test(key)) listener(Number(key));
    if (key === 'Backspace') listener('delete');
  });

/** What is typed into a field of its own isn't meant for the screen's amount. */
const isForField = ({ target }: Event) => target instanceof HTMLElement && target.matches('input, textarea, select, [contenteditable]');

export const listenToTypedAmount: typeof phone.listenToTypedAmount = (listener) => {
  const stopKeys = listenToKeys((key, event) => {
    if (isForField(event)) return;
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
