import { memo, useEffect, useState } from 'react';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedReaction, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useGestureInteraction } from '@/core/layout/interactions';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { EdgeFade } from '@/core/ui/EdgeFade';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { getStepActions } from '@/core/ui/slider/CoreSlider';
import { touchAction } from '@/core/ui/touchAction';
import { range } from '@/core/util/collections';
import { useEventCallback } from '@/core/util/hooks';

const SPACING = 14;
/** Drawn to either side; when the needle has come half as far, others are. */
const REACH = 32;
const LABEL_EVERY = 5;
const LABEL_WIDTH = 70;
const HEIGHT = 62;
const MARK_WIDTH = 160;
const FADE = 36;
/** In lines from the needle on, the market's price stands on the mark's inner side: centred, the ruler's end would cut its figures. */
const MARK_TURNS_AT = 6;

function placeMark(distance: number) {
  if (Math.abs(distance) < MARK_TURNS_AT) return { alignItems: 'center', marginLeft: -MARK_WIDTH / 2 } as const;
  return distance > 0 ? ({ alignItems: 'flex-end', marginLeft: -MARK_WIDTH } as const) : ({ alignItems: 'flex-start' } as const);
}

type Props = {
  price: number;
  /** Whether that is a choice already, and not just where the ruler starts. */
  isSet: boolean;
  /** Between two lines. */
  tick: number;
  /** Where the market stands. */
  mark?: { price: number; text: string };
  format: (price: number) => string;
  onChange: (price: number) => void;
  'aria-label': string;
  'aria-valuetext': string;
  testID?: string;
};

const Lines = memo(function Lines({ centre, tick, format }: { centre: number; tick: number; format: (price: number) => string }) {
  return range(Math.max(0, centre - REACH), centre + REACH).map((index) => {
    const isLabelled = index % LABEL_EVERY === 0;
    const left = (index - centre) * SPACING;
    return (
      <CoreView key={index} position="absolute" left={left - LABEL_WIDTH / 2} top={22} width={LABEL_WIDTH} alignItems="center">
        <CoreView
          width={1}
          height={isLabelled ? 16 : 12}
          marginTop={isLabelled ? 0 : 4}
          backgroundColor={isLabelled ? 'strongStroke' : 'underlineNeutral'}
        />
        {isLabelled && (
          <CoreText.FinePrint
            color="text2"
            monospacedDigits
            numberOfLines={1}
            lineHeight="compact"
            marginTop={4}
            maxFontSizeMultiplier={MostFontScaleInBars}
          >
            {format(index * tick)}
          </CoreText.FinePrint>
        )}
      </CoreView>
    );
  });
});

const MarkText = ({ text }: { text: string }) => (
  <CoreText.FinePrint color="text2" monospacedDigits numberOfLines={1} lineHeight="compact" maxFontSizeMultiplier={MostFontScaleInBars}>
    {text}
  </CoreText.FinePrint>
);

/** Moves under a needle that stays where it is. */
export function PriceRuler({ price, isSet, tick, mark, format, onChange, ...props }: Props) {
  const interaction = useGestureInteraction();
  const target = price / tick;
  /** What is under the needle, counted in lines. */
  const position = useSharedValue(target);
  const start = useSharedValue(0);
  const [centre, setCentre] = useState(Math.round(target));
  const [isSliding, setIsSliding] = useState(false);
  const [width, setWidth] = useState(Infinity);
  const markDistance = mark ? mark.price / tick - target : 0;
  /** Beyond the ruler's end its text stays there: half of it would be another price. */
  const isMarkInView = Math.abs(markDistance) * SPACING < Math.min(width / 2, REACH * SPACING);

  useEffect(() => {
    if (!isSliding) position.value = withTiming(target, { duration: getMotionDuration(150) });
  }, [target, isSliding, position]);
  const report = useEventCallback((index: number) => onChange(index * tick));
  const begin = useEventCallback(() => {
    interaction.begin();
    setIsSliding(true);
  });
  const end = useEventCallback(() => {
    interaction.end();
    setIsSliding(false);
  });
  useAnimatedReaction(
    () => Math.round(position.value),
    (index) => {
      if (Math.abs(index - centre) > REACH / 2) scheduleOnRN(setCentre, index);
    },
    [centre],
  );
  const drag = usePanGesture({
    [touchAction]: 'pan-y',
    activeOffsetX: [-4, 4],
    failOffsetY: [-14, 14],
    onActivate() {
      start.value = position.value;
      scheduleOnRN(begin);
    },
    onUpdate({ translationX }) {
      const before = Math.round(position.value);
      position.value = Math.max(1, start.value - translationX / SPACING);
      const next = Math.round(position.value);
      if (next !== before) scheduleOnRN(report, next);
    },
    onDeactivate() {
      scheduleOnRN(end);
    },
  });
  const linesStyle = useAnimatedStyle(() => ({ transform: [{ translateX: (centre - position.value) * SPACING }] }));
  return (
    <GestureDetector gesture={drag}>
      <CoreView
        {...props}
        height={HEIGHT}
        overflow="hidden"
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        role="slider"
        accessible
        {...getStepActions((difference) => report(Math.max(1, Math.round(target) + difference)))}
      >
        <Animated.View style={[{ position: 'absolute', left: '50%', top: 0, height: HEIGHT }, linesStyle]}>
          <Lines centre={centre} tick={tick} format={format} />
          {mark && isMarkInView && (
            <CoreView position="absolute" left={(mark.price / tick - centre) * SPACING} width={MARK_WIDTH} {...placeMark(markDistance)}>
              <MarkText text={mark.text} />
              <CoreView width={1} height={22} backgroundColor="text1" />
            </CoreView>
          )}
        </Animated.View>
        {/* Half a price would be another one. */}
        <EdgeFade color="mainBackground" towards="left" left={0} top={0} bottom={0} width={FADE} />
        <EdgeFade color="mainBackground" towards="right" right={0} top={0} bottom={0} width={FADE} />
        {mark && !isMarkInView && (
          <CoreView position="absolute" top={0} {...(markDistance < 0 ? { left: 0 } : { right: 0 })}>
            <MarkText text={mark.text} />
          </CoreView>
        )}
        <CoreView
          position="absolute"
          left="50%"
          top={18}
          width={3}
          height={24}
          marginLeft={-1.5}
          borderRadius={1.5}
          backgroundColor={isSet ? 'brand' : 'altIcon'}
          pointerEvents="none"
        />
      </CoreView>
    </GestureDetector>
  );
}
