import type * as phone from './pressKeys';

const isField = (target: EventTarget | null): boolean =>
  target instanceof HTMLElement && (target.matches('input, textarea') || target.isContentEditable);

/** A browser repeats a key that is held, and with it the press: one order would become three. */
export const followPressKeys: typeof phone.followPressKeys = (onKey) => {
  let first: KeyboardEvent | undefined;
  const follow = (event: KeyboardEvent) => {
    const { key, repeat, target } = event;
    const types = isField(target);
    if (!repeat) {
      first = event;
      return onKey(key === 'Enter' || (key === ' ' && !types));
    }
    if (key !== 'Enter' && key !== ' ') return;
    event.stopImmediatePropagation();
    // It goes on typing, and scrolling the page, if it began with that.
    const isLeftToBrowser = types || target === document.body;
    if (!isLeftToBrowser || first?.defaultPrevented) event.preventDefault();
  };
  window.addEventListener('keydown', follow, true);
};
