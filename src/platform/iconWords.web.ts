import type * as phone from './iconWords';

/** What shows no words of its own says under a resting mouse what it says to a screen reader. */
export const nameIconsUnderMouse: typeof phone.nameIconsUnderMouse = () =>
  window.addEventListener('mouseover', ({ target }) => {
    const control = target instanceof Element ? target.closest<HTMLElement>('a[href], button, [tabindex]') : null;
    if (!control) return;
    const words = /\p{L}/u.test(control.textContent) ? '' : (control.getAttribute('aria-label') ?? '');
    if (control.title !== words) control.title = words;
  });
