import { useImperativeHandle } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useDebouncedLoader } from '@/core/util/hooks';
import { dismissKeyboard } from '@/platform/keyboard';
import { CoreText } from '../CoreText';
import { useFontScale } from '../fontScale';
import { Icon } from '../Icon';
import { Loader } from '../Loader';
import { type PressAction, usePressAction } from '../pressAction';
import { useColors } from '../theme';
import { CoreInputPresetConfigs } from './CoreInput';
import { type CoreInputProps, getValidationError } from './CoreInputBase';
import { FieldBox, type FieldBoxStyle } from './FieldBox';
import { describeError, useField } from './useField';

export type PickerFieldProps = FieldBoxStyle &
  Pick<CoreInputProps, 'ref' | 'validation' | 'onIsValidChange' | 'scrollViewRef' | 'elementToScrollTo' | 'testID'> & {
    label: string;
    /** As the customer reads it; empty while nothing is chosen. */
    value: string;
    /** Stands there meanwhile. Of itself only where a list opens, which the arrow says. */
    placeholder?: string;
    /** Opens what there is to choose from: a list, a screen, a calendar. */
    onPress: PressAction;
    icon?: string;
    disabled?: boolean;
  };

/** A field for a value that is chosen and not typed. It stands among fields for texts, and is validated with them. */
export function PickerField({
  ref,
  label,
  value,
  placeholder,
  onPress,
  validation,
  onIsValidChange,
  scrollViewRef,
  elementToScrollTo,
  icon,
  disabled,
  testID,
  ...style
}: PickerFieldProps) {
  const translate = useTranslate();
  const colors = useColors();
  const fontScale = useFontScale();
  const shown = value || (placeholder ?? (icon ? '' : translate('label.select')));
  const isLoading = useDebouncedLoader(usePressAction(onPress).isLoading);
  const field = useField({
    value,
    getError: () => getValidationError(validation, value),
    onIsValidChange,
    scrollViewRef,
    elementToScrollTo,
  });
  useImperativeHandle(ref, () => ({
    focus() {
      // The field before may have it open, with nothing left to type into.
      dismissKeyboard();
      field.box.current?.focus();
    },
    validate: ({ scrollIntoView } = {}) => field.validate(scrollIntoView),
  }));
  return (
    <FieldBox
      {...CoreInputPresetConfigs.Outlined(colors)}
      {...style}
      {...{ field, label, disabled }}
      multiline
      hasValue={value !== ''}
      hasPlaceholder={shown !== ''}
      press={{ ...describeError(field), onPress, disabled, 'aria-label': value ? `${label}, ${value}` : label, testID }}
      right={
        isLoading ? (
          <Loader flex="unset" indicatorSize="small" indicatorColor={colors.text2} />
        ) : (
          <Icon name={icon ?? 'direction-direction-down-thickness-default'} size={16} color="altIcon" />
        )
      }
    >
      {({ opacity }) => (
        <CoreText.ContentLight
          plain
          flex={1}
          color={value ? 'text1' : 'text2'}
          lineHeight="compact"
          selectable={false}
          opacity={opacity as number}
          marginTop={10 + 17 * fontScale}
          marginBottom={9}
          marginRight={6}
        >
          {shown}
        </CoreText.ContentLight>
      )}
    </FieldBox>
  );
}
