import { createAppStore } from '@/core/util/stores';

/** A title is a plain text, though it may name what comes later: after a reload, the screen comes before the catalogue. */
const useCount = createAppStore('Titles are drawn, not kept', () => ({ count: 0 }));

/** For whoever draws titles. */
export const useTitleChanges = (): void => void useCount();

/** Called when there are new names. */
export const redrawTitles = (): void => useCount.setState(({ count }) => ({ count: count + 1 }));
