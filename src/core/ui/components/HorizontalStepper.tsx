import { useEffect, useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useEventCallback } from '@/core/util/hooks';
import { dismissKeyboard } from '@/platform/keyboard';
import { CoreView } from '../CoreView';
import { Icon } from '../Icon';

type Stage = { untilMs: number; updatesPerSecond: number; deltaMultiplier: number };

/** The longer a button is held, the faster it goes. */
export const DefaultLongPressTickConfig: readonly Stage[] = [
  { untilMs: 1500, updatesPerSecond: 10, deltaMultiplier: 1 },
  { untilMs: 3000, updatesPerSecond: 30, deltaMultiplier: 1 },
  { untilMs: Infinity, updatesPerSecond: 50, deltaMultiplier: 3 },
];
/** Until a press counts as held. */
const HOLD_DELAY = 400;

type ButtonProps = {
  direction: 'down' | 'up';
  iconName: string;
  delta: number;
  /** By how much, with its sign. */
  onTick: (change: number) => void;
  style?: StyleProp<ViewStyle>;
};

export function StepperButton({ direction, iconName, delta, onTick, style }: ButtonProps) {
  const translate = useTranslate();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasTicked = useRef(false);
  const tick = useEventCallback((factor: number) => onTick((direction === 'up' ? 1 : -1) * delta * factor));
  const stop = () => clearTimeout(timer.current);
  useEffect(() => stop, []);

  // By the clock: a busy phone ticks later than it was told to.
  const hold = (since: number) => {
    const heldMs = Date.now() - since;
    const stage = DefaultLongPressTickConfig.find(({ untilMs }) => heldMs < untilMs)!;
    hasTicked.current = true;
    tick(stage.deltaMultiplier);
    timer.current = setTimeout(() => hold(since), 1000 / stage.updatesPerSecond);
  };
  return (
    <CoreView
      width={50}
      height={40}
      alignItems="center"
      justifyContent="center"
      backgroundColor="altBackground"
      hoverPressBaseColor="hover"
      aria-label={translate(direction === 'up' ? 'Accessibility.increase' : 'Accessibility.decrease')}
      pressDebounceDuration={0}
      onPressIn={() => {
        hasTicked.current = false;
        timer.current = setTimeout(() => hold(Date.now()), HOLD_DELAY);
      }}
      onPressOut={stop}
      onPress={() => hasTicked.current || tick(1)}
      style={style}
      testID={`stepper-${direction}`}
    >
      <Icon name={iconName} size={20} color="icon" />
    </CoreView>
  );
}

type Props = { delta: number; onStepperChange: (change: number) => void };

/** Less and more of a number, by one step a press. */
export function HorizontalStepper({ delta, onStepperChange }: Props) {
  const onTick = (change: number) => {
    // On a phone the number's field would keep the focus, and what was typed.
    dismissKeyboard();
    onStepperChange(change);
  };
  return (
    <CoreView flexDirection="row" gap={1} borderRadius={12} overflow="hidden">
      <StepperButton direction="down" iconName="actions-utilities-stepper-minus" {...{ delta, onTick }} />
      <StepperButton direction="up" iconName="actions-utilities-stepper-plus" {...{ delta, onTick }} />
    </CoreView>
  );
}
