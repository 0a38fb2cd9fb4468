import type { RefObject } from 'react';
import { hasFinePointer } from '@/platform/finePointer';

/** On a computer the field selects what was chosen beside it: the next digit replaces it, as it does on a numpad. */
export function selectChosen(field: Readonly<RefObject<{ focus: () => void } | null>>): void {
  // By then it shows the amount.
  if (hasFinePointer()) setTimeout(() => field.current?.focus());
}
