import { runAfterInteractions } from '@/core/layout/interactions';
import { hasFinePointer } from '@/platform/finePointer';
import { getFocusedField } from '@/platform/keyboardFocus';

/** Focuses a page's first field as soon as the page stands still, unless its customer types in another by then. Returns what calls it off. */
export function focusAtFirst(getField: () => { focus: () => void } | null): () => void {
  // A computer has its keyboard out already: it takes what is typed while the page still comes.
  if (hasFinePointer()) {
    getField()?.focus();
    return () => {};
  }
  const before = getFocusedField();
  return runAfterInteractions(() => {
    const current = getFocusedField();
    if (!current || current === before) getField()?.focus();
  }).cancel;
}
