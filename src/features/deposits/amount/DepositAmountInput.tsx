import { type ComponentType, type Ref, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import type { AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { useNumpadInput } from '@/core/ui/numpad/useNumpadInput';
import { useValueDidUpdate } from '@/core/util/hooks';
import { useShouldUseCustomKeyboard } from '@/features/payments/amountInputSettings';
import { type AmountSlot, Input, type InputProps } from './Input';
import { DepositAmountInputCustomKeyboard, DepositAmountInputCustomSuggestions, type Suggestions } from './keyboards';

type Props = Omit<InputProps, 'inputRef' | 'isReplaced' | 'shakeableRef' | 'onFocus' | 'onBlur' | 'InputTopSupplementComponent'> &
  Suggestions & {
    shakeableRef?: Ref<ShakeableHandle>;
    /** Above the amount. */
    NoticeComponent?: ComponentType;
    /** Under the amount and what belongs to it. */
    AmountSupplementComponent?: ComponentType<{ currency: string }>;
    /** At the screen's lower end. */
    FooterComponent?: AmountSlot;
  };

/** What still doesn't fit once the keys have closed up scrolls, so that the main button stays on the screen. */
const styles = StyleSheet.create({ yielding: { flexGrow: 1, flexShrink: 1, minHeight: 150 } });

const noInput = { current: null };

/** In a lower window all stands closer together. */
const USUAL_HEIGHT = 700;

/** The amount in the middle, and under it what types it. */
export function DepositAmountInput({
  NoticeComponent: Notice,
  AmountSupplementComponent: AmountSupplement,
  FooterComponent: Footer,
  suggestions,
  onSuggestionPress,
  suggestionsLoading,
  ...input
}: Props) {
  const inputRef = useRef<AmountInputHandle>(null);
  const [isInputFocused, setIsInputFocused] = useState(false);
  const { numpadInput, replaceWithNextDigit, replaceChosen, isReplaced } = useNumpadInput(inputRef);
  const hasNumpad = useShouldUseCustomKeyboard();
  const { currency, value: amount, maximumFractionDigits } = input;
  // Another currency has a proposal of its own.
  useValueDidUpdate(currency, replaceWithNextDigit);
  const { height } = useWindowDimensions();
  const isLow = height < USUAL_HEIGHT;
  const room = height - useScreenHeaderHeight() - useContainerSafeAreaInsets().bottom;
  // So much that all above the suggestions stays in sight, also once the deposit repeats.
  const leastRoom = useHeightWithText(AmountSupplement ? 585 : 555, 120);
  const hasSuggestions = !isLow || (!Notice && room >= leastRoom);
  const chips: Suggestions = {
    suggestions,
    suggestionsLoading,
    onSuggestionPress(suggestion) {
      onSuggestionPress(suggestion);
      replaceChosen();
    },
  };
  return (
    <>
      <CoreScrollView
        style={hasNumpad && styles.yielding}
        contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', paddingVertical: isLow ? 5 : 20, gap: isLow ? 10 : 15 }}
      >
        {Notice && <Notice />}
        <Input {...input} {...{ inputRef, isReplaced }} onFocus={() => setIsInputFocused(true)} onBlur={() => setIsInputFocused(false)} />
        {AmountSupplement && <AmountSupplement currency={currency} />}
      </CoreScrollView>
      {hasNumpad ? (
        <DepositAmountInputCustomKeyboard
          inputRef={input.isSending ? noInput : numpadInput}
          maximumFractionDigits={maximumFractionDigits}
          {...(hasSuggestions && chips)}
        />
      ) : (
        <DepositAmountInputCustomSuggestions isInputFocused={isInputFocused} {...chips} marginHorizontal={20} />
      )}
      {Footer && (
        <CoreView marginTop={5}>
          <Footer currency={currency} amount={amount} />
        </CoreView>
      )}
    </>
  );
}
