import type { RefObject } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { isPressUnanswered } from '@/core/util/unansweredPresses';
import { listenToTypedAmount } from '@/platform/typedKeys';
import type { AmountInputHandle } from '../inputs/AmountInput';
import { DecimalSeparatorKey } from './DecimalSeparatorKey';
import { Numpad, type NumpadProps } from './Numpad';
import type { NumpadKeyValue } from './NumpadButton';
import { useTypedKeys } from './useTypedKeys';

type Props<Suggested> = Omit<NumpadProps<Suggested>, 'mode' | 'onPress' | 'onLongPress'> & {
  inputRef: RefObject<AmountInputHandle | null>;
};

/** Types into an `AmountInput`, whose `editable` is false, and so do a computer's keys. Holding the delete key empties it. */
export function AmountNumpad<Suggested>({ inputRef, ...props }: Props<Suggested>) {
  const press = useEventCallback((key: NumpadKeyValue) =>
    key === 'delete' ? inputRef.current?.backspace() : inputRef.current?.append(String(key)),
  );
  // What is typed while a list is on its way is meant for the list.
  useTypedKeys(listenToTypedAmount, (key) => void (!isPressUnanswered() && press(key)));
  return (
    <Numpad
      mode="keyboard"
      CustomKeyComponent={DecimalSeparatorKey}
      onPress={press}
      onLongPress={() => inputRef.current?.replace('')}
      {...props}
    />
  );
}
