import { StyleSheet } from 'react-native';
import type { ColorName } from '../palettes';
import { useColors } from '../theme';
import { withOpacity } from '../withOpacity';
import type { AmountInputProps } from './AmountInput';
import { FormField, type FormFieldProps } from './FormField';
import { getOutline } from './FormInput';

type Look = {
  customColors?: { text?: ColorName; border?: ColorName; focusBorder?: ColorName };
  /** Of the border while the field has no focus. */
  borderOpacity?: number;
};

export type TempFormInputProps = Look &
  (
    | (FormFieldProps & { inputType: 'string' })
    | (FormFieldProps<number | undefined> &
        Pick<AmountInputProps, 'currency' | 'maximumFractionDigits' | 'maximumIntegerDigits'> & { inputType: 'amount' })
  );

/** An outlined field for a text or an amount. */
export function TempFormInput({ customColors, borderOpacity = 1, ...props }: TempFormInputProps) {
  const colors = useColors();
  const border = colors[customColors?.border ?? 'strongStroke'];
  return (
    <FormField
      {...props}
      amount={props.inputType === 'amount' ? props : undefined}
      textColor={customColors?.text}
      boxStyle={{
        ...getOutline(10, withOpacity(border, borderOpacity), colors[customColors?.focusBorder ?? 'brand']),
        marginBottom: StyleSheet.hairlineWidth,
      }}
    />
  );
}
