import { type RefObject, memo } from 'react';
import type { AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { AmountNumpad } from '@/core/ui/numpad/AmountNumpad';
import { DecimalSeparatorKey } from '@/core/ui/numpad/DecimalSeparatorKey';
import { NumpadSuggestionList, type NumpadSuggestionListProps } from '@/core/ui/numpad/NumpadSuggestionList';
import { useShouldHideSuggestionsOnFocus } from '@/core/ui/numpad/useShouldHideSuggestionsOnFocus';

export type Suggestions = Pick<NumpadSuggestionListProps<number>, 'suggestions' | 'onSuggestionPress' | 'suggestionsLoading'>;

/** Types into the field, with the suggestions above its keys. */
export const DepositAmountInputCustomKeyboard = memo(function DepositAmountInputCustomKeyboard({
  inputRef,
  maximumFractionDigits,
  ...suggestions
}: Partial<Suggestions> & { inputRef: RefObject<AmountInputHandle | null>; maximumFractionDigits: number }) {
  return (
    <AmountNumpad
      yieldsFirst
      inputRef={inputRef}
      CustomKeyComponent={maximumFractionDigits > 0 ? DecimalSeparatorKey : undefined}
      {...suggestions}
    />
  );
});

/** Where there is no numpad to carry them. */
export const DepositAmountInputCustomSuggestions = memo(function DepositAmountInputCustomSuggestions({
  isInputFocused,
  ...props
}: NumpadSuggestionListProps<number> & { isInputFocused: boolean }) {
  return useShouldHideSuggestionsOnFocus(isInputFocused) ? null : <NumpadSuggestionList {...props} />;
});
