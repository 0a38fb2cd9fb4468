import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Platform, type TextInputInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import type { FormFieldHandle, FormFieldProps } from '@/core/ui/inputs/FormField';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { PasswordRule } from './password/PasswordRule';
import { MaxPasswordLength, isAcceptablePassword, passwordRules } from './passwordRules';

export type ChoosePasswordFormInputHandle = Pick<FormFieldHandle, 'focus'> & {
  validate: () => boolean;
  /** Ready to be replaced by what is typed next. */
  selectAll: () => void;
};

type Props = Pick<
  FormFieldProps,
  'label' | 'value' | 'onIsValidChange' | 'editable' | 'scrollViewRef' | 'scrollToOnFocus' | 'autoFocusWhenEmpty'
> & {
  ref?: Ref<ChoosePasswordFormInputHandle>;
  onChange: (password: string) => void;
  onSubmit?: () => void;
};

/**
 * Where a new password is chosen: it is shown, with what is still missing. Locked while it is sent: what stands there is what the customer
 * remembers.
 */
export function ChoosePasswordFormInput({ ref, value, onSubmit, ...props }: Props) {
  const translate = useTranslate();
  const field = useRef<FormFieldHandle>(null);
  const [isHidden, setIsHidden] = useState(false);
  const [wasRefused, setWasRefused] = useState(false);
  useImperativeHandle(ref, () => ({
    focus: () => field.current?.focus(),
    validate() {
      const isValid = field.current?.validate() ?? false;
      setWasRefused(!isValid);
      return isValid;
    },
    selectAll() {
      field.current?.focus();
      const input: unknown = field.current?.inputRef.current;
      // A browser's field has a name of its own for it.
      if (Platform.OS === 'web') (input as HTMLInputElement | undefined)?.select();
      else (input as TextInputInstance | undefined)?.setSelection(0, value.length);
    },
  }));
  const rules = Object.entries(passwordRules).map(([name, isMet]) => ({
    text: translate(`password-rules.${name as keyof typeof passwordRules}`),
    isMet: isMet(value),
    wasRefused,
  }));
  // Cut to fit, a pasted password would be another one than its owner knows.
  const longest = translate('password-rules.longest', { length: MaxPasswordLength });
  if (value.length > MaxPasswordLength) rules.push({ text: longest, isMet: false, wasRefused: true });
  const missing = rules.filter(({ isMet }) => !isMet).map(({ text }) => text);
  return (
    <CoreView gap={12}>
      <FormInput
        {...props}
        ref={field}
        value={value}
        shouldValidate
        isRequired
        // The list beneath says what is wrong.
        validations={[{ error: '', isValid: isAcceptablePassword }]}
        problem={`${translate('password-rules.not-met')}: ${missing.join(', ')}`}
        textContentType="newPassword"
        returnKeyType="done"
        noDeleteButton
        renderRightContent={() => (
          <CoreButton.TextMedium
            hug
            text={translate(isHidden ? 'welcome.show-password' : 'welcome.hide-password')}
            textColor="text2"
            onPress={() => setIsHidden(!isHidden)}
          />
        )}
        nativeTextInputProperties={{
          secureTextEntry: isHidden,
          autoCapitalize: 'none',
          autoCorrect: false,
          spellCheck: false,
          onSubmitEditing: onSubmit,
        }}
      />
      <CoreView flexDirection="row" flexWrap="wrap" rowGap={5} role="list">
        {rules.map((rule) => (
          <PasswordRule key={rule.text} {...rule} />
        ))}
      </CoreView>
    </CoreView>
  );
}
