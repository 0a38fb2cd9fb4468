import { memo, useEffect, useState } from 'react';
import { type AccessibilityActionEvent, Platform } from 'react-native';
import { GestureDetector, PointerType, useCompetingGestures, usePanGesture, useTapGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useGestureInteraction } from '@/core/layout/interactions';
import { useEventCallback } from '@/core/util/hooks';
import { getMotionDuration } from '../animations/motion';
import { CoreView, type CoreViewProps } from '../CoreView';
import { touchAction } from '../touchAction';
import { CoreSliderThumb, ThumbWidth, useCoreSliderColors } from './CoreSliderThumb';

export type CoreSliderProps = Pick<CoreViewProps, 'paddingTop' | 'paddingBottom' | 'testID' | 'aria-label' | 'aria-valuetext'> & {
  /** Counted in steps; a fraction lies between two of them. */
  value: number;
  /** The index of the last step. */
  maxValue: number;
  /** Told once for each step that the thumb comes to, also while it is dragged. */
  onChange: (stepIndex: number) => void;
  onSlidingStart?: () => void;
  onSlidingComplete?: () => void;
  disabled?: boolean;
  containerHeight?: number;
  /** How much of the track can be filled, in per cent; the rest is paler. */
  maxFillableTrackPercent?: number;
};

const TRACK_HEIGHT = 3;
const { KEY } = PointerType;
const keys: Readonly<Record<string, number>> = { ArrowRight: 1, ArrowUp: 1, PageUp: 5, ArrowLeft: -1, ArrowDown: -1, PageDown: -5 };
const ends: typeof keys = { Home: -Infinity, End: Infinity };

/** Moves over steps. The thumb follows the finger without a detour through the app's logic. */
export const CoreSlider = memo(function CoreSlider({
  value,
  maxValue,
  onChange,
  onSlidingStart,
  onSlidingComplete,
  disabled = false,
  containerHeight = 60,
  maxFillableTrackPercent = 100,
  ...props
}: CoreSliderProps) {
  const colors = useCoreSliderColors();
  const isDisabled = disabled || maxValue < 1;
  const share = maxValue > 0 ? Math.min(1, Math.max(0, value / maxValue)) : 0;
  /** From 0 at the left to 1. */
  const position = useSharedValue(share);
  const width = useSharedValue(0);
  /** Between the finger and the middle of the thumb that it took hold of. */
  const grip = useSharedValue(0);
  const step = useSharedValue(0);
  const [isSliding, setIsSliding] = useState(false);
  const interaction = useGestureInteraction();

  const report = useEventCallback((index: number) => onChange(Math.min(maxValue, Math.max(0, index))));
  const start = useEventCallback(() => {
    interaction.begin();
    setIsSliding(true);
    onSlidingStart?.();
  });
  const complete = useEventCallback(() => {
    interaction.end();
    setIsSliding(false);
    onSlidingComplete?.();
  });
  const duration = getMotionDuration(150);
  useEffect(() => {
    if (!isSliding) position.value = withTiming(share, { duration });
  }, [share, isSliding, position, duration]);

  const moveTo = (x: number) => {
    'worklet';
    const room = width.value - ThumbWidth;
    if (room <= 0) return;
    position.value = Math.min(1, Math.max(0, (x - ThumbWidth / 2) / room));
    const next = Math.round(position.value * maxValue);
    if (next === step.value) return;
    step.value = next;
    scheduleOnRN(report, next);
  };
  const drag = usePanGesture({
    [touchAction]: 'pan-y',
    enabled: !isDisabled,
    activeOffsetX: [-4, 4],
    failOffsetY: [-14, 14],
    onBegin({ x }) {
      const distance = x - (ThumbWidth / 2 + position.value * (width.value - ThumbWidth));
      grip.value = Math.abs(distance) < ThumbWidth ? distance : 0;
    },
    onActivate() {
      const exact = position.value * maxValue;
      // Between two steps the thumb is at neither: the first that it comes to is told.
      step.value = Math.abs(exact - Math.round(exact)) < 0.001 ? Math.round(exact) : -1;
      scheduleOnRN(start);
    },
    onUpdate({ x }) {
      moveTo(x - grip.value);
    },
    onDeactivate() {
      scheduleOnRN(complete);
    },
  });
  const tap = useTapGesture({
    [touchAction]: 'pan-y',
    enabled: !isDisabled,
    onActivate({ x, pointerType }) {
      // Enter and Space count as a tap on the middle: £150 would become £1,800.
      if (pointerType === KEY) return;
      step.value = -1;
      moveTo(x);
      // A step that the amount has already changes nothing else that would bring the thumb there.
      if (step.value >= 0) position.value = withTiming(step.value / maxValue, { duration });
    },
  });

  const thumbStyle = useAnimatedStyle(() => ({ transform: [{ translateX: position.value * Math.max(0, width.value - ThumbWidth) }] }));
  const fillStyle = useAnimatedStyle(() => ({ width: ThumbWidth / 2 + position.value * Math.max(0, width.value - ThumbWidth) }));
  const track = { position: 'absolute', left: 0, height: TRACK_HEIGHT, borderRadius: TRACK_HEIGHT / 2 } as const;
  return (
    <GestureDetector gesture={useCompetingGestures(drag, tap)}>
      <CoreView
        {...props}
        height={containerHeight}
        justifyContent="center"
        role="slider"
        accessible
        aria-valuemin={0}
        aria-valuemax={maxValue}
        aria-valuenow={Math.round(value)}
        aria-disabled={isDisabled}
        onLayout={({ nativeEvent }) => (width.value = nativeEvent.layout.width)}
        {...(!isDisabled &&
          getStepActions((difference) => report((difference > 0 ? Math.floor(value) : Math.ceil(value)) + difference), {
            ...keys,
            ...ends,
          }))}
      >
        <CoreView height={20} justifyContent="center">
          <CoreView {...track} right={0} backgroundColor={colors.disabledTrack} />
          {!isDisabled && (
            <>
              <CoreView {...track} width={`${maxFillableTrackPercent}%`} backgroundColor={colors.fillableTrack} />
              <Animated.View style={[track, { backgroundColor: colors.filledTrack }, fillStyle]} />
            </>
          )}
          <Animated.View style={[{ alignSelf: 'flex-start', opacity: isDisabled ? 0.4 : 1 }, thumbStyle]}>
            <CoreSliderThumb />
          </Animated.View>
        </CoreView>
      </CoreView>
    </GestureDetector>
  );
});

/** For the keyboard in a browser, and for a phone's screen reader. Prices go on for ever: theirs have no ends. */
export const getStepActions = (stepBy: (difference: number) => void, stepsByKey = keys): object =>
  Platform.OS === 'web'
    ? {
        tabIndex: 0,
        onKeyDown(event: KeyboardEvent) {
          const difference = stepsByKey[event.key];
          if (difference === undefined) return;
          event.preventDefault();
          stepBy(difference);
        },
      }
    : {
        accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
        onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) => stepBy(nativeEvent.actionName === 'increment' ? 1 : -1),
      };
