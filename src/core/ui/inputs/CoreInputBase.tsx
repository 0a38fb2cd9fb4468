import { type Ref, useImperativeHandle } from 'react';
import { Platform, TextInput, type TextInputProps } from 'react-native';
import type { z } from 'zod';
import { hasFinePointer } from '@/platform/finePointer';
import { growWithFontScale } from '@/platform/fontScale';
import { useGrowingField } from '@/platform/growingField';
import { splitStyleProperties } from '../CoreView';
import { useFontScale } from '../fontScale';
import { Icon } from '../Icon';
import { getAutofillProps } from './autofill';
import { ClearButton } from './ClearButton';
import { FieldBox, type FieldBoxStyle } from './FieldBox';
import { type FocusableRef, describeError, useField } from './useField';

/** Rules for a text, with the messages that its customer reads. */
export type TextSchema = z.ZodType<unknown, string>;

export type CoreInputHandle = {
  focus: () => void;
  /** Shows what is wrong, and answers whether the text is valid. */
  validate: (options?: { scrollIntoView?: boolean }) => boolean;
};

export type CoreInputProps = FieldBoxStyle &
  Omit<TextInputProps, 'ref' | 'value' | 'onChange' | 'onChangeText' | 'defaultValue'> &
  Pick<Parameters<typeof useField>[0], 'scrollViewRef' | 'scrollToOnFocus' | 'elementToScrollTo' | 'onIsValidChange'> & {
    ref?: Ref<CoreInputHandle>;
    value: string;
    onChange: (text: string) => void;
    label?: string;
    validation?: TextSchema;
    nextInputRef?: FocusableRef;
    autoFocusWhenEmpty?: boolean;
    maxNumberOfLines?: number;
    rightIcon?: string;
    rightIconSize?: number;
    clearable?: boolean;
    disableAutofill?: boolean;
  };

/** Nothing for an accepted text, "" for an empty one that is refused, else the first message. */
export function getValidationError(schema: TextSchema | undefined, text: string): string | undefined {
  const result = schema?.safeParse(text);
  if (!result || result.success) return undefined;
  return text && (result.error.issues[0]?.message ?? '');
}

export function getMaxLengthFromSchema(schema: TextSchema | undefined): number | undefined {
  return schema?.def.type === 'string' ? ((schema as z.ZodString).maxLength ?? undefined) : undefined;
}

const LINE_HEIGHT = 24;
/** As fields on phones do by themselves: else the text scrolls under its label. */
const growing = Platform.OS === 'web' && ({ fieldSizing: 'content' } as object);
const focusedColors = new Set(['focusedBackgroundColor', 'focusedBorderColor']);

export function CoreInputBase({
  ref,
  value,
  onChange,
  label,
  validation,
  onIsValidChange,
  scrollViewRef,
  scrollToOnFocus,
  elementToScrollTo,
  nextInputRef,
  autoFocus,
  autoFocusWhenEmpty,
  multiline,
  maxNumberOfLines,
  rightIcon,
  rightIconSize = 24,
  clearable = !multiline,
  disableAutofill,
  textContentType,
  autoComplete,
  editable = true,
  style,
  onFocus,
  onBlur,
  onSubmitEditing,
  ...props
}: CoreInputProps) {
  const field = useField({
    value,
    getError: () => getValidationError(validation, value),
    onIsValidChange,
    scrollViewRef,
    scrollToOnFocus,
    elementToScrollTo,
    takesFocusAtFirst: editable && (autoFocus || (autoFocusWhenEmpty && !value)),
  });
  useGrowingField(field.input, value);
  const fontScale = useFontScale();
  const focus = () => field.input.current?.focus();
  useImperativeHandle(ref, () => ({ focus, validate: ({ scrollIntoView } = {}) => field.validate(scrollIntoView) }));

  const { style: boxStyle, rest } = splitStyleProperties(props, focusedColors);
  return (
    <FieldBox
      {...(boxStyle as FieldBoxStyle)}
      {...{ field, label, multiline }}
      hasValue={value !== ''}
      disabled={!editable}
      right={
        <>
          {clearable && editable && field.isFocused && value !== '' && <ClearButton onPress={() => onChange('')} />}
          {!!rightIcon && <Icon name={rightIcon} size={rightIconSize} color="altIcon" marginLeft={8} />}
        </>
      }
    >
      {(textStyle) => (
        <TextInput
          aria-label={label}
          {...describeError(field)}
          maxLength={getMaxLengthFromSchema(validation)}
          returnKeyType={nextInputRef ? 'next' : undefined}
          submitBehavior={nextInputRef ? 'submit' : undefined}
          blurOnSubmit={hasFinePointer() ? false : undefined}
          {...rest}
          {...getAutofillProps(textContentType, disableAutofill)}
          {...(autoComplete && { autoComplete })}
          {...{ value, multiline, editable }}
          ref={field.input}
          onChangeText={onChange}
          onFocus={(event) => {
            field.onFocus();
            onFocus?.(event);
          }}
          onBlur={(event) => {
            field.onBlur();
            onBlur?.(event);
          }}
          onSubmitEditing={(event) => {
            nextInputRef?.current?.focus();
            onSubmitEditing?.(event);
          }}
          style={[
            textStyle,
            multiline && growing,
            multiline && growWithFontScale({ lineHeight: LINE_HEIGHT, textAlignVertical: 'top' }),
            multiline && maxNumberOfLines !== undefined && { maxHeight: maxNumberOfLines * LINE_HEIGHT * fontScale + 32 },
            style,
          ]}
        />
      )}
    </FieldBox>
  );
}
