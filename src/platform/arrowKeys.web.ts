import type * as phone from './arrowKeys';
import { isComposing } from './isComposing';

const isVisible = (element: HTMLElement) => element.checkVisibility?.({ visibilityProperty: true }) !== false;

const isField = (element: Element | null): element is HTMLElement => element instanceof HTMLInputElement && element.inputMode === 'search';

export const listenToArrowKeys: typeof phone.listenToArrowKeys = (view, isRow) => {
  const container = view as unknown as HTMLElement;

  /** A list that uses its views again has them in any order. */
  const getRows = () =>
    [...container.querySelectorAll<HTMLElement>('[data-testid]')]
      .filter((element) => isRow(element.dataset.testid ?? '') && isVisible(element))
      .toSorted((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top);

  /** That of the screen on top. */
  const getField = () => [...document.querySelectorAll('input')].filter((input) => isField(input) && isVisible(input)).at(-1);

  const onKeyDown = (event: KeyboardEvent) => {
    const { key } = event;
    const { activeElement } = document;
    if (isComposing(event) || !['ArrowDown', 'ArrowUp', 'Enter', 'Escape'].includes(key)) return;
    const rows = getRows();
    const index = rows.findIndex((row) => row.contains(activeElement));
    if (isField(activeElement) || activeElement === document.body) {
      if (!rows[0]) return;
      if (key === 'ArrowDown') rows[0].focus();
      else if (key === 'Enter' && isField(activeElement)) rows[0].click();
      else return;
    } else if (index >= 0 && key === 'Enter') {
      // A link without an address takes no keys by itself, and what stands in the row has its own.
      if (rows[index] !== activeElement) return;
      rows[index].click();
    } else if (index >= 0) {
      const next = key === 'Escape' ? undefined : rows[index + (key === 'ArrowDown' ? 1 : -1)];
      if (next) next.focus();
      else if (key !== 'ArrowDown') getField()?.focus();
    } else {
      return;
    }
    event.preventDefault();
  };
  // Text fields let no key press through.
  document.addEventListener('keydown', onKeyDown, true);
  return () => document.removeEventListener('keydown', onKeyDown, true);
};
