import { type ReactNode, useRef, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Numpad, getKeylockHeight } from '@/core/ui/numpad/Numpad';
import type { CustomKeyComponent, NumpadKeyValue } from '@/core/ui/numpad/NumpadButton';
import { useTypedKeys } from '@/core/ui/numpad/useTypedKeys';
import { useColors } from '@/core/ui/theme';
import { useAnnouncement } from '@/core/ui/useAnnouncement';
import { useEventCallback } from '@/core/util/hooks';
import type { Result } from '@/core/util/result';
import { delay } from '@/core/util/time';
import { listenToTypedDigits } from '@/platform/typedKeys';
import { Circle, type CircleHandle } from './Circle';

/** What stands beneath the dots until the next digit. */
export type PasscodeRefusal = { text: string; detail?: string };

type Props = {
  title: string;
  digits: number;
  hint?: string;
  /** Called with all digits. A refusal empties the dots; otherwise they stay filled for whatever comes next. */
  onPasscodeEntered: (passcode: string) => Promise<Result<unknown, PasscodeRefusal>>;
  CustomKeyComponent?: CustomKeyComponent;
  onCustomKeyPress?: () => void;
  /** Below the keys, where there is always room for it. */
  children?: ReactNode;
};

/** How long wrong digits can be seen. */
const LOOK = 400;
const FOOTER_HEIGHT = 72;
/** Of all but the keys and the space above the title. */
const REST_HEIGHT = 215;

/** One question, the digits, and the keys, which are at the same place on every such screen. It stands below a header. */
export function PasscodePrompt({ title, digits, hint, onPasscodeEntered, CustomKeyComponent, onCustomKeyPress, children }: Props) {
  const colors = useColors();
  const { height } = useContainerDimensions();
  const roomForKeys = height - useScreenHeaderHeight() - REST_HEIGHT;
  const keysHeight = getKeylockHeight(roomForKeys);
  // On a low screen it goes first.
  const spaceAbove = Math.max(0, Math.min(100, roomForKeys - keysHeight));
  const shakeable = useShakeableRef();
  const circles = useRef<(CircleHandle | null)[]>([]);
  const typed = useRef('');
  const isChecking = useRef(false);
  const [isWrong, setIsWrong] = useState(false);
  const [refusal, setRefusal] = useState<PasscodeRefusal>();
  useAnnouncement(refusal && [refusal.text, refusal.detail].join(' '));

  const type = (next: string) => {
    typed.current = next;
    circles.current.forEach((circle, index) => circle?.setFilled(index < next.length));
  };

  const onKey = useEventCallback(async (key: NumpadKeyValue) => {
    if (isChecking.current) return;
    if (key === 'delete') return type(typed.current.slice(0, -1));
    if (typeof key !== 'number') return onCustomKeyPress?.();
    if (typed.current.length === digits) return;
    type(typed.current + key);
    setRefusal(undefined);
    if (typed.current.length < digits) return;

    isChecking.current = true;
    const result = await onPasscodeEntered(typed.current);
    if (!result.ok) {
      setRefusal(result.error);
      setIsWrong(true);
      shakeable.current?.shake();
      await delay(LOOK);
      setIsWrong(false);
      type('');
    }
    isChecking.current = false;
  });
  useTypedKeys(listenToTypedDigits, onKey);

  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1 }} bounces={false}>
      <CoreView height={spaceAbove} />
      <CoreView paddingHorizontal={20} alignItems="center">
        <CoreText.Heading
          role="heading"
          textAlign="center"
          lineHeight="compact"
          // A second line would push the last keys out of view.
          {...(spaceAbove === 0 && { numberOfLines: 1, adjustsFontSizeToFit: true })}
        >
          {title}
        </CoreText.Heading>
        <CoreAnimations.Shakeable ref={shakeable} style={{ flexDirection: 'row', gap: 20, marginTop: 36 }}>
          {Array.from({ length: digits }, (_, index) => (
            <Circle
              key={index}
              ref={(circle) => void (circles.current[index] = circle)}
              activeColor={isWrong ? colors.negative : colors.text1}
              inactiveColor={colors.underlineNeutral}
            />
          ))}
        </CoreAnimations.Shakeable>
        <CoreView minHeight={40} marginTop={20} role="status">
          {refusal ? (
            <CoreText.DescriptionLight textAlign="center" lineHeight="compact" color="text2">
              <CoreText.DescriptionLight lineHeight="compact" color="negative">
                {refusal.text}
              </CoreText.DescriptionLight>
              {refusal.detail ? ` ${refusal.detail}` : ''}
            </CoreText.DescriptionLight>
          ) : (
            <CoreText.DescriptionLight textAlign="center" lineHeight="compact" color="text2">
              {hint ?? ''}
            </CoreText.DescriptionLight>
          )}
        </CoreView>
      </CoreView>
      <CoreView flex={1} justifyContent="flex-end">
        <CoreView height={keysHeight}>
          <Numpad mode="keylock" onPress={onKey} CustomKeyComponent={CustomKeyComponent} />
        </CoreView>
      </CoreView>
      <CoreView height={FOOTER_HEIGHT} alignItems="center" justifyContent="center">
        {children}
      </CoreView>
    </CoreScrollView>
  );
}
