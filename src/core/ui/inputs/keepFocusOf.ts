import type { RefObject } from 'react';

type MouseEvent = { target: unknown; preventDefault: () => void };

/** In a browser a press beside a field takes the focus from it, and with it what only a focused field shows. */
export const keepFocusOf = (field?: Readonly<RefObject<unknown>>) => ({
  onMouseDown(event: MouseEvent) {
    if (event.target !== field?.current) event.preventDefault();
  },
});
