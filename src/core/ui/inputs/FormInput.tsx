import type { ColorCode } from '../palettes';
import { useColors } from '../theme';
import { FormField, type FormFieldProps } from './FormField';

/** The older outlined field for texts, with a list of rules. */
export function FormInput(props: FormFieldProps) {
  const { strongStroke, brand } = useColors();
  return <FormField {...props} boxStyle={getOutline(10, strongStroke, brand)} />;
}

export const getOutline = (borderRadius: number, borderColor: ColorCode, focusedBorderColor: ColorCode) => ({
  height: 60,
  borderRadius,
  borderColor,
  focusedBorderColor,
  borderTopWidth: 1,
  borderRightWidth: 1,
  borderBottomWidth: 1,
  borderLeftWidth: 1,
  paddingTop: 10,
  paddingRight: 14,
  paddingBottom: 10,
  paddingLeft: 15,
});
