import { type RefObject, useEffect, useState } from 'react';
import type { ViewInstance } from 'react-native';

/** The scrolling element that an element of the page stands in or beside. */
function findScroller(element: Element | null): HTMLElement | undefined {
  for (let at = element; at; at = at.parentElement) {
    for (const candidate of [at.previousElementSibling, at.parentElement]) {
      if (candidate instanceof HTMLElement && /auto|scroll/.test(getComputedStyle(candidate).overflow)) return candidate;
    }
  }
  return undefined;
}

/** What scrolls around or before the element; in the web build only, unless it is wanted in others. */
export function useWebScroller(element: RefObject<ViewInstance | null>, isWanted = __WEB_BUNDLE__): HTMLElement | undefined {
  const [scroller, setScroller] = useState<HTMLElement>();
  useEffect(() => {
    if (isWanted) setScroller(findScroller(element.current as unknown as Element | null));
  }, [element, isWanted]);
  return scroller;
}
