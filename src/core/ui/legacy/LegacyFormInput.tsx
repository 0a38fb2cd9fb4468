import Color from 'color';
import { StyleSheet } from 'react-native';
import { FormField, type FormFieldProps } from '../inputs/FormField';
import type { ColorCode, ColorName } from '../palettes';
import { useColors } from '../theme';

export type LegacyFormInputProps = FormFieldProps & {
  customColors?: { text?: ColorName; underline?: ColorName; focusUnderline?: ColorName };
  /** Of the line while the field has no focus. */
  underlineOpacity?: number;
  noUnderline?: boolean;
};

/** An underlined field for texts. */
export function LegacyFormInput({ customColors, underlineOpacity = 1, noUnderline, ...props }: LegacyFormInputProps) {
  const colors = useColors();
  const line = Color(colors[customColors?.underline ?? 'strongStroke']);
  return (
    <FormField
      {...props}
      textColor={customColors?.text}
      boxStyle={{
        height: 70,
        paddingTop: 14,
        paddingRight: 10,
        paddingBottom: 13,
        ...(!noUnderline && {
          borderBottomWidth: StyleSheet.hairlineWidth,
          marginBottom: StyleSheet.hairlineWidth,
          borderColor: line.alpha(line.alpha() * underlineOpacity).string() as ColorCode,
          focusedBorderColor: colors[customColors?.focusUnderline ?? 'brand'],
        }),
      }}
    />
  );
}
