import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { TextInput, type TextInputInstance } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { runAfterInteractions } from '@/core/layout/interactions';
import { useIsTopmostLayer } from '@/core/layout/LayerHost';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { Shakeable, type ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { getAutofillProps } from '@/core/ui/inputs/autofill';
import { FakeInputCursor } from '@/core/ui/inputs/FakeInputCursor';
import { useCaretAtEnd } from '@/core/ui/inputs/useCaretAtEnd';
import { useColors } from '@/core/ui/theme';
import { useOnAppStatusChange } from '@/core/util/appState';
import { useEventCallback } from '@/core/util/hooks';
import { toLatinDigits } from '@/core/util/text';
import { canReadClipboardUnasked, readCopiedText } from '@/platform/clipboard';

const CODE_LENGTH = 6;

export type CodeInputHandle = {
  /** Empties the field, for another try. */
  reset: () => void;
  shake: ShakeableHandle['shake'];
};

type Props = {
  ref?: Ref<CodeInputHandle>;
  sourceUI: string;
  authenticationType: 'with-session' | 'without-session';
  onCodeChange: (code: string, isValid: boolean) => void;
  /** The keyboard's own key. */
  onSubmit?: () => void;
};

/** A code of six digits, one cell each. On a phone it takes a copied code by itself, once. */
export function CodeInput({ ref, sourceUI, authenticationType, onCodeChange, onSubmit }: Props) {
  const translate = useTranslate();
  const colors = useColors();
  const input = useRef<TextInputInstance>(null);
  const shakeable = useRef<ShakeableHandle>(null);
  const [code, setCode] = useState('');
  const caret = useCaretAtEnd(code.length);
  const [isFocused, setIsFocused] = useState(false);

  const take = (text: string, enterSource: 'keyboard' | 'manualPaste') => {
    const next = toLatinDigits(text).replace(/\D/g, '').slice(0, CODE_LENGTH);
    const isValid = next.length === CODE_LENGTH;
    setCode(next);
    if (isValid) AmplitudeLogger.logEvent('2fa-code-entered', { enterSource, sourceUI, authenticationType });
    onCodeChange(next, isValid);
  };
  useImperativeHandle(ref, () => ({
    reset() {
      take('', 'keyboard');
      input.current?.focus();
    },
    shake(missing) {
      input.current?.focus();
      shakeable.current?.shake(missing);
    },
  }));

  const lastPasted = useRef('');
  const paste = useEventCallback(async ({ isAsked }: { isAsked: boolean }) => {
    if (!isAsked && !canReadClipboardUnasked()) return;
    try {
      const text = await readCopiedText();
      const digits = text.replace(/\D/g, '');
      // The key for an authenticator app, which was copied a moment ago, may have six digits, too.
      if (/\d\D*\p{L}\D*\d/u.test(text)) return;
      // A code that was refused is still there when the customer comes back with the next one in mind.
      if (digits.length !== CODE_LENGTH || (!isAsked && digits === lastPasted.current)) return;
      lastPasted.current = digits;
      take(digits, 'manualPaste');
    } catch (error) {
      console.log('Failed to copy from clipboard', error);
    }
  });
  useEffect(() => void paste({ isAsked: false }), [paste]);
  // The keyboard goes with the app, when the customer looks the code up in another. What lies above has its own.
  const isOnTop = useIsTopmostLayer();
  useFocusEffect(() => (isOnTop ? runAfterInteractions(() => input.current?.focus()).cancel : undefined), [isOnTop]);
  // An iPhone's own question about pasting ends in "active" as well: it would be asked again for ever.
  useOnAppStatusChange((status, previousStatus) => {
    if (status === 'active' && previousStatus === 'background') requestAnimationFrame(() => paste({ isAsked: false }));
  });

  const isComplete = code.length === CODE_LENGTH;
  const getBorderColor = (index: number) => {
    if (isComplete) return colors.positive;
    if (index < code.length) return colors.text1;
    return index === code.length && isFocused ? colors.brand : colors.stroke;
  };
  return (
    <Shakeable ref={shakeable}>
      <CoreView flexDirection="row" justifyContent="space-between" aria-hidden>
        {Array.from({ length: CODE_LENGTH }, (_, index) => (
          <CoreView
            key={index}
            width={50}
            height={50}
            borderRadius={15}
            borderWidth={1}
            borderColor={getBorderColor(index)}
            boxShadow={index === code.length && isFocused ? `0 0 0 3px ${colors.highlightBrand}` : undefined}
            alignItems="center"
            justifyContent="center"
          >
            {index < code.length ? (
              <CoreText.Heading lineHeight="compact" monospacedDigits allowFontScaling={false}>
                {code[index]}
              </CoreText.Heading>
            ) : (
              index === code.length && isFocused && <FakeInputCursor height={24} />
            )}
          </CoreView>
        ))}
      </CoreView>
      <CoreView
        style={fillParent}
        noPressFeedback
        pressDebounceDuration={0}
        // An iPhone's finger goes through what is wholly transparent.
        onPress={() => input.current?.focus()}
        onLongPress={() => paste({ isAsked: true })}
        role="none"
        tabIndex={-1}
      >
        <TextInput
          ref={input}
          aria-label={translate('TFA.code')}
          testID="two-factor-code-input"
          value={code}
          {...caret}
          onChangeText={(text) => take(text, 'keyboard')}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
          onSubmitEditing={onSubmit}
          submitBehavior="submit"
          keyboardType="number-pad"
          returnKeyType="done"
          caretHidden
          allowFontScaling={false}
          {...getAutofillProps('oneTimeCode')}
          style={[fillParent, { opacity: 0 }]}
        />
      </CoreView>
    </Shakeable>
  );
}
