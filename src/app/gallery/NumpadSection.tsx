/*
 * Shows the on-screen number pads in three uses: typing an amount, typing a passcode, and a
 * disabled pad with loading suggestions. The amount pad works on the input through a ref, while
 * the passcode pad reports keys that are put together here.
 */
import { useRef, useState } from 'react';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { AmountInput, type AmountInputHandle } from '@/core/ui/inputs/AmountInput';
import { AmountNumpad } from '@/core/ui/numpad/AmountNumpad';
import { Numpad } from '@/core/ui/numpad/Numpad';

/**
 * Gives entries such as £50 with value 50; 500 is the disabled one. Both pads with suggestions
 * share this list.
 */
const suggestions = [50, 100, 250, 500].map((value) => ({ label: `£${value}`, value, disabled: value === 500 }));

export function NumpadSection() {
  const input = useRef<AmountInputHandle>(null);
  // Undefined means nothing entered yet, which leaves room for the placeholder. The input is not
  // editable itself, so changes come from the pad or from a pressed suggestion, which sets the
  // number directly.
  const [amount, setAmount] = useState<number>();
  // Keys are appended and delete drops the last one: '12' and then 3 gives '123', and delete
  // brings back '12'. While it is empty, delete is disabled and the heading shows "Passcode"
  // instead of dots.
  const [code, setCode] = useState('');
  return (
    <CoreScrollView contentContainerStyle={{ paddingVertical: 20, gap: 30 }}>
      <AmountInput
        ref={input}
        aria-label="Deposit"
        value={amount}
        onChange={setAmount}
        currency="GBP"
        editable={false}
        minimumFractionDigits={0}
        maximumFractionDigits={2}
        maximumIntegerDigits={8}
        fontSize={70}
        placeholder="0"
        placeholderTextColor="text1"
        selectionColor="text1"
        scalingThresholds={[
          [7, 0.8],
          [10, 0.65],
        ]}
      />
      <AmountNumpad inputRef={input} suggestions={suggestions} onSuggestionPress={({ value }) => setAmount(value)} />
      <CoreText.Heading textAlign="center">{'●'.repeat(code.length) || 'Passcode'}</CoreText.Heading>
      <Numpad
        mode="keylock"
        onPress={(key) => setCode(key === 'delete' ? code.slice(0, -1) : code + key)}
        disabledKeys={code ? undefined : ['delete']}
      />
      <CoreView height={240}>
        <Numpad
          mode="keyboard"
          disabledKeys="all"
          onPress={() => {}}
          suggestions={suggestions}
          onSuggestionPress={() => {}}
          suggestionsLoading
        />
      </CoreView>
    </CoreScrollView>
  );
}
