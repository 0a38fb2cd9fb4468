import { type ReactNode, type Ref, type RefObject, useEffect, useImperativeHandle, useRef } from 'react';
import { Keyboard, type StyleProp, TextInput, type TextInputInstance, type TextInputProps, type TextStyle } from 'react-native';
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useEventCallback } from '@/core/util/hooks';
import { hasFinePointer } from '@/platform/finePointer';
import type { ShakeableHandle } from '../animations/Shakeable';
import type { CoreViewProps } from '../CoreView';
import { useFontScale } from '../fontScale';
import type { ColorName } from '../palettes';
import { AmountInput, type AmountInputHandle, type AmountInputProps } from './AmountInput';
import { getAutofillProps } from './autofill';
import { ClearButton } from './ClearButton';
import { FieldBox, type FieldBoxStyle } from './FieldBox';
import { type FocusableRef, describeError, useField } from './useField';

type FieldValue = string | number | null | undefined;

export type FormFieldHandle = {
  focus: () => void;
  blur: () => void;
  isFocused: () => boolean;
  shake: ShakeableHandle['shake'];
  checkIsValid: () => boolean;
  /** Shows what is wrong, and answers whether the value is valid. */
  validate: (scrollIntoView?: boolean) => boolean;
  /** Another field's return key may focus it. */
  inputRef: Readonly<RefObject<TextInputInstance | null>>;
};

type Rules = {
  shouldValidate?: boolean;
  /** An empty value is an error, without a message. */
  isRequired?: boolean;
  /** Of the text without the space around it. */
  minLength?: number;
  validations?: readonly { error: string; isValid: (text: string) => boolean }[];
};

export type FormFieldProps<Value extends FieldValue = string> = Rules &
  Pick<Parameters<typeof useField>[0], 'onIsValidChange' | 'scrollViewRef' | 'scrollToOnFocus' | 'elementToScrollTo'> &
  Pick<Parameters<typeof FieldBox>[0], 'problem'> &
  Pick<TextInputProps, 'keyboardType' | 'textContentType' | 'testID'> & {
    ref?: Ref<FormFieldHandle>;
    value: Value;
    onChange: (value: Value) => void;
    label?: string;
    hideLabelWhenTextPresent?: boolean;
    maxLength?: number;
    returnKeyType?: 'default' | 'next' | 'done';
    nextInputRef?: FocusableRef;
    onSubmit?: (text: string) => void;
    autoFocusWhenEmpty?: boolean;
    editable?: boolean;
    shouldLookDisabled?: boolean;
    multiline?: boolean;
    nativeTextInputProperties?: Omit<TextInputProps, 'ref'>;
    disableAutoFill?: boolean;
    noDeleteButton?: boolean;
    renderRightContent?: () => ReactNode;
    containerStyle?: CoreViewProps['style'];
    textStyle?: StyleProp<TextStyle>;
  };

type InnerProps = Omit<FormFieldProps<never>, 'value'> & {
  value: FieldValue;
  boxStyle: FieldBoxStyle;
  textColor?: ColorName;
  /** Draws a field for amounts. */
  amount?: Pick<AmountInputProps, 'currency' | 'maximumFractionDigits' | 'maximumIntegerDigits'>;
};

export function getFormError(
  value: FieldValue,
  { shouldValidate, isRequired, minLength, validations }: Rules,
  translate: Translate,
): string | undefined {
  if (!shouldValidate) return undefined;
  const text = String(value ?? '');
  const length = text.trim().length;
  if (length === 0) return isRequired ? '' : undefined;
  if (minLength !== undefined && length < minLength) return translate('Error.tooShort');
  if (isRequired === false && value === 0) return undefined;
  return validations?.find(({ isValid }) => !isValid(text))?.error;
}

/** What each is known by when it comes whole. */
const credentials: { [Type in NonNullable<TextInputProps['textContentType']>]?: RegExp } = {
  username: /.@/,
  emailAddress: /.@/,
  password: /../,
  newPassword: /../,
};

/** As a password manager does. A phone's keyboard writes whole words in one go, too: "New" of "New York", "ada" of an e-mail address. */
const isFilledIn = (type: TextInputProps['textContentType'], before: string, { text, inputType }: { text: string; inputType?: string }) =>
  before === '' && inputType !== 'insertFromPaste' && credentials[type ?? 'none']?.test(text) === true;

/** The field of all forms with a list of rules. */
export function FormField({
  ref,
  value,
  label,
  maxLength,
  returnKeyType = 'default',
  nextInputRef,
  onSubmit,
  editable = true,
  shouldLookDisabled,
  multiline,
  keyboardType,
  textContentType,
  nativeTextInputProperties,
  disableAutoFill,
  noDeleteButton = multiline,
  containerStyle,
  textStyle: ownTextStyle,
  boxStyle,
  textColor,
  amount,
  ...props
}: InnerProps) {
  const translate = useTranslate();
  const fontScale = useFontScale();
  const text = String(value ?? '');
  const onChange = props.onChange as (value: FieldValue) => void;
  const getError = () => getFormError(value, props, translate);
  const field = useField({
    value,
    getError,
    onIsValidChange: props.shouldValidate ? props.onIsValidChange : undefined,
    scrollViewRef: props.scrollToOnFocus ? props.scrollViewRef : undefined,
    scrollToOnFocus: props.scrollToOnFocus,
    elementToScrollTo: props.elementToScrollTo,
    takesFocusAtFirst: props.autoFocusWhenEmpty && !text && editable && !shouldLookDisabled,
  });

  const amountInput = useRef<AmountInputHandle>(null);
  const getTarget = () => (amount ? amountInput.current : field.input.current);
  useImperativeHandle(ref, () => ({
    focus: () => getTarget()?.focus(),
    blur: () => getTarget()?.blur(),
    isFocused: () => getTarget()?.isFocused() ?? false,
    shake: (missing) => field.shakeable.current?.shake(missing),
    checkIsValid: () => getError() === undefined,
    validate: field.validate,
    inputRef: field.input,
  }));

  const submit = useEventCallback(() => {
    if (returnKeyType === 'next') nextInputRef?.current?.focus();
    if (returnKeyType === 'done') onSubmit?.(text);
  });
  const submitTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    if (!amount && maxLength !== undefined && text.length > maxLength) onChange(text.slice(0, maxLength));
    return () => clearTimeout(submitTimer.current);
    // oxlint-disable-next-line react/exhaustive-deps -- the first value; the field itself keeps later ones short
  }, []);
  const submitFilledIn = () => {
    if (returnKeyType === 'next') submit();
    if (returnKeyType !== 'done') return;
    Keyboard.dismiss();
    clearTimeout(submitTimer.current);
    submitTimer.current = setTimeout(submit, 100);
  };

  return (
    <FieldBox
      {...boxStyle}
      {...{ field, label, multiline }}
      hasValue={text !== ''}
      hideLabelWhenTextPresent={props.hideLabelWhenTextPresent}
      problem={props.problem}
      disabled={shouldLookDisabled}
      textColor={textColor}
      style={containerStyle}
      right={
        <>
          {!noDeleteButton && !amount && editable && field.isFocused && text !== '' && <ClearButton onPress={() => onChange('')} />}
          {props.renderRightContent?.()}
        </>
      }
    >
      {(textStyle) =>
        amount ? (
          <AmountInput
            {...amount}
            errorField={field}
            ref={amountInput}
            aria-label={label}
            testID={props.testID}
            value={value as number | undefined}
            onChange={onChange}
            onFocus={field.onFocus}
            onBlur={field.onBlur}
            editable={editable}
            color={textColor ?? 'text1'}
            fontSize={17 * fontScale}
            fontWeight={350}
            height={24 * fontScale}
            controlledWhileFocused
            style={{
              flex: 1,
              justifyContent: 'flex-start',
              marginTop: textStyle.paddingTop,
              // Its currency would lie under the label.
              opacity: field.isFocused || text ? textStyle.opacity : 0,
            }}
          />
        ) : (
          <TextInput
            aria-label={label}
            {...describeError(field)}
            testID={props.testID}
            {...getAutofillProps(textContentType, disableAutoFill)}
            {...{ keyboardType, maxLength, returnKeyType, multiline, editable }}
            submitBehavior={returnKeyType === 'next' ? 'submit' : undefined}
            // What is typed next, after a refusal, would reach nobody.
            blurOnSubmit={hasFinePointer() ? false : undefined}
            onSubmitEditing={submit}
            {...nativeTextInputProperties}
            ref={field.input}
            value={text}
            onChange={(event) => {
              const { nativeEvent } = event;
              onChange(nativeEvent.text);
              if (!disableAutoFill && isFilledIn(textContentType, text, nativeEvent)) submitFilledIn();
              nativeTextInputProperties?.onChange?.(event);
            }}
            onFocus={(event) => {
              field.onFocus();
              nativeTextInputProperties?.onFocus?.(event);
            }}
            onBlur={(event) => {
              field.onBlur();
              nativeTextInputProperties?.onBlur?.(event);
            }}
            style={[textStyle, ownTextStyle]}
          />
        )
      }
    </FieldBox>
  );
}
