import { AsYouType } from 'libphonenumber-js/min';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { useEventCallback } from '@/core/util/hooks';
import { listenToTypedDigits } from '@/platform/typedKeys';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { Numpad, getKeylockHeight, getNumpadHeights } from '../numpad/Numpad';
import type { NumpadKeyValue } from '../numpad/NumpadButton';
import { useTypedKeys } from '../numpad/useTypedKeys';

type Props = {
  /** In international form: "+" and digits. */
  phoneNumber: string;
  onChange: (phoneNumber: string) => void;
  /** Already in the first number. */
  countryCallingCode?: string;
};

const EMPTY = '+';
const MAX_LENGTH = 20;
/** Of the header, the question, the number and the button below. */
const REST_HEIGHT = 375;
/** For the large keys. */
const LEAST_ROOM = 250;

/** Typed on keys of its own. Its owner decides when it is valid. */
export function PhoneNumberInput({ phoneNumber, onChange }: Props) {
  const { height } = useContainerDimensions();
  const { top, bottom } = useContainerSafeAreaInsets();
  const room = height - top - bottom - REST_HEIGHT;
  // The last row holds what mends a slip: it mustn't lie beneath the button.
  const mode = room < LEAST_ROOM ? 'keyboard' : 'keylock';
  const keysHeight = mode === 'keyboard' ? getNumpadHeights(mode, false).maxHeight : getKeylockHeight(room);
  const isEmpty = phoneNumber.length <= EMPTY.length;
  const press = useEventCallback((key: NumpadKeyValue) => {
    if (key !== 'delete') return void (phoneNumber.length < MAX_LENGTH && onChange(phoneNumber + key));
    if (!isEmpty) onChange(phoneNumber.slice(0, -1));
  });
  useTypedKeys(listenToTypedDigits, press);
  return (
    <CoreView flex={1} alignItems="center">
      <CoreText.Heading
        plain
        role="status"
        textAlign="center"
        lineHeight={30}
        color="brand"
        marginBottom={room < keysHeight ? 10 : 40}
        numberOfLines={1}
        adjustsFontSizeToFit
        testID="phone-number"
      >
        {new AsYouType().input(phoneNumber)}
      </CoreText.Heading>
      <CoreView height={keysHeight} alignSelf="stretch">
        <Numpad
          mode={mode}
          disabledKeys={isEmpty ? ['delete'] : undefined}
          onPress={press}
          onLongPress={() => !isEmpty && onChange(EMPTY)}
        />
      </CoreView>
    </CoreView>
  );
}
