import { create } from './elements';

export type Menus = {
  /** Beneath the button that opened it, or at a height of the plot. */
  open: (place?: HTMLElement | number) => HTMLElement;
  close: () => void;
  isOpen: (selector: string) => boolean;
};

const MARGIN = 10;

const getHidden = ({ scrollHeight, clientHeight }: HTMLElement): number => scrollHeight - clientHeight;

function arrange(menu: HTMLElement, columns: number): void {
  menu.style.gridTemplate = `repeat(${Math.ceil(menu.childElementCount / columns)}, auto) / repeat(${columns}, auto)`;
}

/** One at a time, over the plot. */
export function createMenus(plot: HTMLElement): Menus {
  let close = () => {};
  return {
    open(place) {
      close();
      const opener = typeof place === 'object' ? place : undefined;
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
      const showMore = () => {
        menu.classList.toggle('more', getHidden(menu) > menu.scrollTop + 1);
        menu.style.setProperty('--scrolled', `${-menu.scrollTop}px`);
      };
      menu.onscroll = showMore;
      // Its size is known once it is filled.
      queueMicrotask(() => {
        arrange(menu, 1);
        const isDivided = menu.querySelector('.title') !== null;
        const hasRoomFor = (columns: number) => (menu.offsetWidth / (columns - 1)) * columns + 2 * MARGIN < plot.clientWidth;
        for (let columns = 2; getHidden(menu) > 0 && !isDivided && hasRoomFor(columns); columns++) arrange(menu, columns);
        const roomBeside = plot.clientWidth - menu.offsetWidth;
        const x = opener ? opener.getBoundingClientRect().left - plot.getBoundingClientRect().left : roomBeside / 2;
        const y = typeof place === 'number' ? place : 0;
        menu.style.left = `${Math.max(MARGIN, Math.min(x, roomBeside - MARGIN))}px`;
        menu.style.top = `${Math.max(0, Math.min(y, plot.clientHeight - menu.offsetHeight - MARGIN))}px`;
        menu.querySelector('[aria-pressed=true]')?.scrollIntoView({ block: 'nearest' });
        showMore();
      });
      return menu;
    },
    close: () => close(),
    isOpen: (selector) => plot.querySelector(`.menu ${selector}`) !== null,
  };
}
