import { useForceUpdate } from '@/core/util/hooks';

/** For a field whose digits are drawn elsewhere: a touch would put its caret somewhere among them, where nobody sees it. */
export function useCaretAtEnd(length: number) {
  // A phone's field returns to the selection that it is given, a browser's only when it is drawn again.
  return { selection: { start: length, end: length }, onClick: useForceUpdate() };
}
