import { useEffect, useId } from 'react';
import type * as phone from './readingOrder';

/** By their ids. */
const places = new Map<string, number>();
const changedLists = new Set<Element>();
/** Nobody is read a list that flies by: to arrange it with every frame would only slow it down. */
const REST = 100;
let timer: ReturnType<typeof setTimeout> | undefined;

function arrange(list: Element): void {
  const rows = [...list.children].filter(({ id }) => places.has(id));
  const inOrder = rows.toSorted((a, b) => places.get(a.id)! - places.get(b.id)!);
  if (inOrder.every((row, index) => row === rows[index])) list.removeAttribute('aria-owns');
  else list.setAttribute('aria-owns', inOrder.map(({ id }) => id).join(' '));
}

function arrangeSoon(list: Element): void {
  changedLists.add(list);
  clearTimeout(timer);
  timer = setTimeout(() => {
    changedLists.forEach(arrange);
    changedLists.clear();
  }, REST);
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
