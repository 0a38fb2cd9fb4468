import { type ComponentType, type Ref, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { playHaptic } from '@/platform/haptics';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { Icon } from '../Icon';
import { keepFocusOf } from '../inputs/keepFocusOf';
import { useColors } from '../theme';
import type { CustomKeyHandle } from './DecimalSeparatorKey';

export type NumpadKey = 0 | 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 'custom' | 'delete';
export type NumpadMode = 'keyboard' | 'keylock';
/** A digit, "delete", or what the custom key answers. */
export type NumpadKeyValue = number | string;
export type CustomKeyComponent = ComponentType<{ ref?: Ref<CustomKeyHandle> }>;

export const NumpadButtonSize: Readonly<Record<NumpadMode, number>> = { keyboard: 42, keylock: 75 };

type Props = {
  value: NumpadKey;
  mode: NumpadMode;
  disabled?: boolean;
  onPress: (value: NumpadKeyValue) => void;
  onLongPress?: (value: NumpadKeyValue) => void;
  CustomKeyComponent?: CustomKeyComponent;
};

/** A touch is followed by a press within this time. */
const TOUCH_DURATION = 700;

export function NumpadButton({ value, mode, disabled, onPress, onLongPress, CustomKeyComponent: CustomKey }: Props) {
  const colors = useColors();
  const translate = useTranslate();
  const customKey = useRef<CustomKeyHandle>(null);
  const touchedAt = useRef(-Infinity);
  const size = NumpadButtonSize[mode];
  // An amount's keys share the width, so that no touch falls between them.
  const box =
    mode === 'keyboard'
      ? { flex: 1, height: size, marginHorizontal: 6, borderRadius: 14 }
      : { width: size, height: size, borderRadius: size / 2 };
  if (value === 'custom' && !CustomKey) return <CoreView {...box} />;

  const getValue = () => (value === 'custom' ? (customKey.current?.getValue() ?? '') : value);
  const press = () => {
    playHaptic('light');
    onPress(getValue());
  };
  return (
    <CoreView
      {...box}
      alignItems="center"
      justifyContent="center"
      hitSlop={8}
      hoverPressBaseColor={colors.highlightNeutral}
      opacity={disabled ? 0.4 : 1}
      disabled={disabled}
      aria-label={value === 'delete' ? translate('Accessibility.deleteDigit') : undefined}
      testID={`numpad-button-${value}`}
      pressDebounceDuration={0}
      // Two thumbs overlap, and of two touches only one becomes a press.
      onTouchStart={() => {
        if (disabled) return;
        touchedAt.current = performance.now();
        press();
      }}
      onPress={() => {
        if (performance.now() - touchedAt.current > TOUCH_DURATION) press();
        touchedAt.current = -Infinity;
      }}
      onLongPress={() => onLongPress?.(getValue())}
      {...keepFocusOf()}
    >
      {value === 'custom' ? (
        CustomKey && <CustomKey ref={customKey} />
      ) : value === 'delete' ? (
        <Icon name="backspace" size={mode === 'keylock' ? 36 : 30} color="text1" />
      ) : (
        <CoreText.Master fontSize={mode === 'keylock' ? 34 : 28} weight={400} lineHeight={size} selectable={false}>
          {value}
        </CoreText.Master>
      )}
    </CoreView>
  );
}
