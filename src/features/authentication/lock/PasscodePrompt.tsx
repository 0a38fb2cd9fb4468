import { type ReactNode, useRef, useState } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useFocusEffect } from '@/core/layout/screenFocus';
import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Numpad } from '@/core/ui/numpad/Numpad';
import type { CustomKeyComponent, NumpadKeyValue } from '@/core/ui/numpad/NumpadButton';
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
/** Of all but the space above the title, with the keys at their full height and at their lowest. */
const USUAL_HEIGHT = 590;
const LEAST_HEIGHT = 515;

/** One question, the digits, and the keys, which are at the same place on every such screen. It stands below a header. */
export function PasscodePrompt({ title, digits, hint, onPasscodeEntered, CustomKeyComponent, onCustomKeyPress, children }: Props) {
  const colors = useColors();
  const { height } = useContainerDimensions();
  const headerHeight = useScreenHeaderHeight();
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
  useFocusEffect(() => listenToTypedDigits(onKey));

  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, minHeight: LEAST_HEIGHT }} bounces={false}>
      {/* On a low screen the free space above goes first. */}
      <CoreView height={Math.max(0, Math.min(100, height - headerHeight - USUAL_HEIGHT))} />
      <CoreView paddingHorizontal={20} alignItems="center">
        <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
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
            <CoreText.DescriptionLight textAlign="center" lineHeight="compact" color={colors.text2}>
              <CoreText.DescriptionLight lineHeight="compact" color={colors.negative}>
                {refusal.text}
              </CoreText.DescriptionLight>
              {refusal.detail ? ` ${refusal.detail}` : ''}
            </CoreText.DescriptionLight>
          ) : (
            <CoreText.DescriptionLight textAlign="center" lineHeight="compact" color={colors.text2}>
              {hint ?? ''}
            </CoreText.DescriptionLight>
          )}
        </CoreView>
      </CoreView>
      <CoreView flex={1} justifyContent="flex-end">
        <Numpad mode="keylock" onPress={onKey} CustomKeyComponent={CustomKeyComponent} />
      </CoreView>
      <CoreView height={FOOTER_HEIGHT} alignItems="center" justifyContent="center">
        {children}
      </CoreView>
    </CoreScrollView>
  );
}
