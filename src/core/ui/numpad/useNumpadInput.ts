import type { RefObject } from 'react';
import { useOnce, useRefState } from '@/core/util/hooks';
import type { AmountInputHandle } from '../inputs/AmountInput';
import { selectChosen } from '../inputs/selectChosen';

/** An amount that came from elsewhere than the keys is replaced by the next digit: hand `isReplaced` to its field, which shows it. */
export function useNumpadInput(input: RefObject<AmountInputHandle | null>) {
  const [isReplaced, setIsReplaced] = useRefState(true);
  const handlers = useOnce({
    replaceWithNextDigit: () => setIsReplaced(true),
    /** For what was chosen beside the field. */
    replaceChosen() {
      setIsReplaced(true);
      selectChosen(input);
    },
    numpadInput: {
      get current() {
        const field = input.current;
        const take = (isNew: boolean, edit: () => void) => {
          if (isReplaced.current !== isNew) setIsReplaced(isNew);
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
  return { ...handlers, isReplaced: isReplaced.current };
}
