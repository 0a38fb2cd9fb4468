import { useEffect, useId } from 'react';
import type * as phone from './readingOrder';

/** By their ids. */
const places = new Map<string, number>();
const changedLists = new Set<Element>();
const mixedLists = new Set<Element>();
/** Nobody is read a list that flies by: to arrange it with every frame would only slow it down. */
const REST = 100;
let timer: ReturnType<typeof setTimeout> | undefined;

function sortRows(list: Element): { rows: readonly Element[]; isMixed: boolean } {
  const found = [...list.children].filter(({ id }) => places.has(id));
  const rows = found.toSorted((a, b) => places.get(a.id)! - places.get(b.id)!);
  return { rows, isMixed: rows.some((row, index) => row !== found[index]) };
}

function arrange(list: Element): void {
  const { rows, isMixed } = sortRows(list);
  if (isMixed) {
    mixedLists.add(list);
    list.setAttribute('aria-owns', rows.map(({ id }) => id).join(' '));
  } else {
    mixedLists.delete(list);
    list.removeAttribute('aria-owns');
  }
}

function arrangeChanged(): void {
  changedLists.forEach(arrange);
  changedLists.clear();
}

/** Around the row that has the focus, which would lose it. */
function moveRows(list: Element): void {
  const { rows } = sortRows(list);
  const focused = Math.max(
    0,
    rows.findIndex((row) => row.contains(document.activeElement)),
  );
  for (let index = focused - 1; index >= 0; index--) {
    const next = rows[index + 1]!;
    if (next.previousElementSibling !== rows[index]) next.before(rows[index]!);
  }
  for (let index = focused + 1; index < rows.length; index++) {
    const previous = rows[index - 1]!;
    if (previous.nextElementSibling !== rows[index]) previous.after(rows[index]!);
  }
  arrange(list);
}

/** That key goes by the page itself. Only for it are views moved: what runs or is pressed in them would begin anew. */
function moveBeforeTab({ key }: KeyboardEvent): void {
  if (key !== 'Tab') return;
  arrangeChanged();
  mixedLists.forEach(moveRows);
}

function arrangeSoon(list: Element): void {
  window.addEventListener('keydown', moveBeforeTab, true);
  changedLists.add(list);
  clearTimeout(timer);
  timer = setTimeout(arrangeChanged, REST);
}

/**
 * A list uses its rows' views again, and leaves them where they are in the page: a screen reader would go by that. Gives the id that the
 * row must have.
 */
export const useReadingOrder: typeof phone.useReadingOrder = (index) => {
  const id = useId();
  useEffect(() => {
    const list = document.getElementById(id)?.parentElement;
    if (!list) return;
    places.set(id, index);
    arrangeSoon(list);
    return () => {
      places.delete(id);
      arrangeSoon(list);
    };
  }, [id, index]);
  return id;
};
