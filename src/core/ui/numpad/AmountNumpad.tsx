import type { RefObject } from 'react';
import type { AmountInputHandle } from '../inputs/AmountInput';
import { DecimalSeparatorKey } from './DecimalSeparatorKey';
import { Numpad, type NumpadProps } from './Numpad';

type Props<Suggested> = Omit<NumpadProps<Suggested>, 'mode' | 'onPress' | 'onLongPress'> & {
  inputRef: RefObject<AmountInputHandle | null>;
};

/** Types into an `AmountInput`, whose `editable` is false. Holding the delete key empties it. */
export const AmountNumpad = <Suggested,>({ inputRef, ...props }: Props<Suggested>) => (
  <Numpad
    mode="keyboard"
    CustomKeyComponent={DecimalSeparatorKey}
    onPress={(key) => (key === 'delete' ? inputRef.current?.backspace() : inputRef.current?.append(String(key)))}
    onLongPress={(key) => key === 'delete' && inputRef.current?.replace('')}
    {...props}
  />
);
