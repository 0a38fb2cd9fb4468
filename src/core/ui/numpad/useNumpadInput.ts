import { type RefObject, useRef } from 'react';
import { useOnce } from '@/core/util/hooks';
import type { AmountInputHandle } from '../inputs/AmountInput';

/** An amount that came from elsewhere than the keys is replaced by the next digit. */
export function useNumpadInput(input: RefObject<AmountInputHandle | null>) {
  const isReplaced = useRef(true);
  return useOnce({
    replaceWithNextDigit: () => void (isReplaced.current = true),
    numpadInput: {
      get current() {
        const field = input.current;
        const take = (isNew: boolean, edit: () => void) => {
          isReplaced.current = isNew;
          edit();
        };
        return (
          field && {
            ...field,
            append: (text: string) => take(false, isReplaced.current ? () => field.replace(text) : () => field.append(text)),
            backspace: () => take(false, field.backspace),
          }
        );
      },
    },
  });
}
