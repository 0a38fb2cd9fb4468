import { type ComponentType, type Ref, type RefObject, useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useEventCallback } from '@/core/util/hooks';
import { playHaptic } from '@/platform/haptics';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { Icon } from '../Icon';
import { keepFocusOf } from '../inputs/keepFocusOf';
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
  heldKey: HeldKey;
  disabled?: boolean;
  onPress: (value: NumpadKeyValue) => void;
  /** Of the delete key. */
  onLongPress?: () => void;
  CustomKeyComponent?: CustomKeyComponent;
};

/** The key under a finger. Of two fingers that overlap only one would become a press, and perhaps the later one first. */
export type HeldKey = RefObject<{ key: NumpadKey; x: number; y: number; send: () => void } | null>;

/** A finger that goes further has thought better of it. */
const FURTHEST_MOVE = 40;
/** After a touch a browser also reports a click. */
const CLICK_DELAY = 400;

export function NumpadButton({ value, mode, heldKey, disabled, onPress, onLongPress, CustomKeyComponent: CustomKey }: Props) {
  const translate = useTranslate();
  const customKey = useRef<CustomKeyHandle>(null);
  const touchedAt = useRef(-Infinity);
  const getValue = () => (value === 'custom' ? (customKey.current?.getValue() ?? '') : value);
  // Whether it works is asked when the finger leaves: the key before may have made it work only now.
  const send = useEventCallback(() => void (!disabled && onPress(getValue())));
  const size = NumpadButtonSize[mode];
  // An amount's keys share the width, so that no touch falls between them.
  const box =
    mode === 'keyboard'
      ? { flex: 1, height: size, marginHorizontal: 6, borderRadius: 14 }
      : { width: size, height: size, borderRadius: size / 2 };
  if (value === 'custom' && !CustomKey) return <CoreView {...box} />;

  return (
    <CoreView
      {...box}
      alignItems="center"
      justifyContent="center"
      hitSlop={8}
      hoverPressBaseColor="highlightNeutral"
      opacity={disabled ? 0.4 : 1}
      disabled={disabled}
      aria-label={value === 'delete' ? translate('Accessibility.deleteDigit') : undefined}
      testID={`numpad-button-${value}`}
      pressDebounceDuration={0}
      onPressIn={() => playHaptic('light')}
      onTouchStart={({ nativeEvent }) => {
        heldKey.current?.send();
        const { pageX: x, pageY: y } = nativeEvent.changedTouches[0]!;
        heldKey.current = { key: value, x, y, send };
      }}
      onTouchCancel={() => (heldKey.current = null)}
      onTouchEnd={({ nativeEvent }) => {
        touchedAt.current = performance.now();
        const held = heldKey.current;
        if (held?.key !== value) return;
        heldKey.current = null;
        const { pageX, pageY } = nativeEvent.changedTouches[0]!;
        if (Math.hypot(pageX - held.x, pageY - held.y) < FURTHEST_MOVE) send();
      }}
      onPress={() => {
        // On phones a finger's press comes while it still holds the key.
        if (!heldKey.current && performance.now() - touchedAt.current > CLICK_DELAY) send();
      }}
      // With one of its own, a digit held for long by a mouse would be lost.
      onLongPress={value === 'delete' && onLongPress ? onLongPress : undefined}
      {...keepFocusOf()}
    >
      {value === 'custom' ? (
        CustomKey && <CustomKey ref={customKey} />
      ) : value === 'delete' ? (
        <Icon name="backspace" size={mode === 'keylock' ? 36 : 30} color="text1" />
      ) : (
        <CoreText.Master allowFontScaling={false} fontSize={mode === 'keylock' ? 34 : 28} weight={400} lineHeight={size} selectable={false}>
          {value}
        </CoreText.Master>
      )}
    </CoreView>
  );
}
