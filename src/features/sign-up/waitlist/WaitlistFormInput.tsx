import { TextInput } from 'react-native';
import { CoreView } from '@/core/ui/CoreView';
import { getFontPropertiesForSizeAndWeight } from '@/core/ui/fonts';
import { getAutofillProps } from '@/core/ui/inputs/autofill';
import { ClearButton } from '@/core/ui/inputs/ClearButton';
import { useColors } from '@/core/ui/theme';

type Props = {
  value: string;
  onChange: (text: string) => void;
  onSubmitEditing: () => void;
  placeholder: string;
  disabled: boolean;
  testID?: string;
  onFocus?: () => void;
};

export function WaitlistFormInput({ value, onChange, placeholder, disabled, ...props }: Props) {
  const colors = useColors();
  return (
    <CoreView height={50} borderRadius={10} backgroundColor="altBackground" justifyContent="center">
      <TextInput
        {...props}
        {...getAutofillProps('emailAddress')}
        value={value}
        onChangeText={onChange}
        placeholder={placeholder}
        placeholderTextColor={colors.text2}
        aria-label={placeholder}
        editable={!disabled}
        keyboardType="email-address"
        autoCorrect={false}
        autoCapitalize="none"
        maxLength={64}
        returnKeyType="done"
        style={{
          ...getFontPropertiesForSizeAndWeight(17, 350),
          height: 50,
          paddingLeft: 15,
          paddingRight: 50,
          borderRadius: 10,
          color: colors.text1,
          opacity: disabled ? 0.5 : 1,
        }}
      />
      {value !== '' && !disabled && (
        <CoreView position="absolute" right={15}>
          <ClearButton onPress={() => onChange('')} />
        </CoreView>
      )}
    </CoreView>
  );
}
