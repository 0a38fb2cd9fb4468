import { useLayoutEffect } from 'react';
import type * as phone from './growingField';

/** Beside the style `fieldSizing`, which not every browser knows. */
export const useGrowingField: typeof phone.useGrowingField = (input, text) =>
  useLayoutEffect(() => {
    const field = input.current as unknown as HTMLElement | null;
    if (!(field instanceof HTMLTextAreaElement) || globalThis.CSS?.supports('field-sizing', 'content') !== false) return;
    const box = field.parentElement!;
    const { minHeight } = box.style;
    // Without a height for a moment, the field would scroll the page up.
    box.style.minHeight = `${box.offsetHeight}px`;
    field.style.height = '0';
    field.style.height = `${field.scrollHeight}px`;
    box.style.minHeight = minHeight;
  }, [input, text]);
