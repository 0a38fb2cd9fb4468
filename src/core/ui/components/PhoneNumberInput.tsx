import { AsYouType } from 'libphonenumber-js/min';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useEventCallback } from '@/core/util/hooks';
import { listenToTypedDigits } from '@/platform/typedKeys';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { Numpad } from '../numpad/Numpad';
import type { NumpadKeyValue } from '../numpad/NumpadButton';
import { useColors } from '../theme';

type Props = {
  /** In international form: "+" and digits. */
  phoneNumber: string;
  onChange: (phoneNumber: string) => void;
  /** Already in the first number. */
  countryCallingCode?: string;
};

const EMPTY = '+';
const MAX_LENGTH = 20;

/** Typed on keys of its own. Its owner decides when it is valid. */
export function PhoneNumberInput({ phoneNumber, onChange }: Props) {
  const { brand } = useColors();
  const isEmpty = phoneNumber.length <= EMPTY.length;
  const press = useEventCallback((key: NumpadKeyValue) => {
    if (key !== 'delete') return void (phoneNumber.length < MAX_LENGTH && onChange(phoneNumber + key));
    if (!isEmpty) onChange(phoneNumber.slice(0, -1));
  });
  useFocusEffect(() => listenToTypedDigits(press));
  return (
    <CoreView flex={1} alignItems="center">
      <CoreText.Heading
        plain
        role="status"
        textAlign="center"
        lineHeight={30}
        color={brand}
        marginBottom={40}
        numberOfLines={1}
        adjustsFontSizeToFit
        testID="phone-number"
      >
        {new AsYouType().input(phoneNumber)}
      </CoreText.Heading>
      <Numpad
        mode="keylock"
        disabledKeys={isEmpty ? ['delete'] : undefined}
        onPress={press}
        onLongPress={() => !isEmpty && onChange(EMPTY)}
      />
    </CoreView>
  );
}
