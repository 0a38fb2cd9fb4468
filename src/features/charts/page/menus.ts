import { create } from './elements';

export type Menus = {
  /** Beneath the button that opened it, if one did. */ open: (opener?: HTMLElement) => HTMLElement;
  close: () => void;
  isOpen: (selector: string) => boolean;
};

const MARGIN = 10;

/** One at a time, over the plot. */
export function createMenus(plot: HTMLElement): Menus {
  let close = () => {};
  return {
    open(opener) {
      close();
      const menu = create('div', plot, { className: 'menu', tabIndex: -1 });
      const ending = new AbortController();
      close = () => {
        ending.abort();
        const hadFocus = document.hasFocus() && menu.contains(document.activeElement);
        menu.remove();
        if (hadFocus) opener?.focus({ preventScroll: true });
      };
      const onPointerDown = ({ target }: PointerEvent) => {
        if (menu.contains(target as Node)) return;
        close();
        // This press would open it again.
        if (opener?.contains(target as Node))
          opener.addEventListener('click', (event) => event.stopImmediatePropagation(), { capture: true, once: true });
      };
      // The press that opens it isn't one beside it.
      setTimeout(() => addEventListener('pointerdown', onPointerDown, ending));
      // Who has the focus hears of keys and of a press beside the chart's own page: a right click doesn't give it.
      menu.focus({ preventScroll: true });
      addEventListener('blur', () => close(), ending);
      const onKeyDown = (event: KeyboardEvent) => {
        const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
        if (!step && event.key !== 'Escape') return;
        // Escape would close the page around the chart too.
        event.preventDefault();
        if (!step) return close();
        const entries = [...menu.querySelectorAll<HTMLElement>('button, input')];
        entries[entries.findIndex((entry) => entry === document.activeElement) + step]?.focus();
      };
      addEventListener('keydown', onKeyDown, ending);
      // Its width is known once it is filled.
      if (opener)
        queueMicrotask(() => {
          const x = opener.getBoundingClientRect().left - plot.getBoundingClientRect().left;
          const left = Math.max(MARGIN, Math.min(x, plot.clientWidth - menu.offsetWidth - MARGIN));
          Object.assign(menu.style, { left: `${left}px`, top: '0', transform: 'none' });
          menu.querySelector('[aria-pressed=true]')?.scrollIntoView({ block: 'nearest' });
        });
      return menu;
    },
    close: () => close(),
    isOpen: (selector) => plot.querySelector(`.menu ${selector}`) !== null,
  };
}
