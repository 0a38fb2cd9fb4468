import type * as phone from './typedKeys';

export const listenToTypedDigits: typeof phone.listenToTypedDigits = (listener) => {
  const onKeyDown = ({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) => {
    if (ctrlKey || metaKey || altKey) return;
    if (/^\d$/.test(key)) listener(Number(key));
    if (key === 'Backspace') listener('delete');
  };
  window.addEventListener('keydown', onKeyDown);
  return () => window.removeEventListener('keydown', onKeyDown);
};
