import { useState } from 'react';
import { type StyleProp, TextInput, type TextStyle } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useAnimatedProps, useAnimatedStyle, useDerivedValue, useSharedValue } from 'react-native-reanimated';
import Svg, { Path, Rect } from 'react-native-svg';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useContainerDimensions } from '@/core/layout/container';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { getFontPropertiesForSizeAndWeight } from '@/core/ui/fonts';
import { Icon } from '@/core/ui/Icon';
import { useColors } from '@/core/ui/theme';
import { touchAction } from '@/core/ui/touchAction';
import { ServerTime } from '@/core/util/serverTime';
import { getMinutesSinceDayStart } from '@/core/util/timestamps';
import { TradingHoursTrack } from '@/features/instruments/TradingHoursWidget';

export const MinutesInDay = 1440;

/** The time of day at a place on the day's line: "06:00" a quarter of the way along. */
export function convertPositionToTime(position: number, height: number, offset: number): string {
  'worklet';
  const minutes = Math.floor(((MinutesInDay - 1) * (position - offset)) / height + 0.5);
  const toTwoDigits = (value: number) => (value < 10 ? `0${value}` : `${value}`);
  return `${toTwoDigits(Math.floor(minutes / 60))}:${toTwoDigits(minutes % 60)}`;
}

const AnimatedTextInput = Animated.createAnimatedComponent(TextInput);

/** Follows the value without being drawn anew. */
export function AnimatedValueText({ text, style }: { text: SharedValue<string>; style?: StyleProp<TextStyle> }) {
  const [first] = useState(() => text.value);
  // A text input is what takes its text as a property.
  const animatedProps = useAnimatedProps(() => ({ text: text.value, defaultValue: text.value }) as object);
  return (
    <AnimatedTextInput editable={false} tabIndex={-1} defaultValue={first} animatedProps={animatedProps} style={[{ padding: 0 }, style]} />
  );
}

export function SelectorLine({ containerProps, lineProps }: { containerProps?: CoreViewProps; lineProps?: CoreViewProps }) {
  return (
    <CoreView width={3} alignItems="center" backgroundColor="mainBackground" {...containerProps}>
      <CoreView width={1} flex={1} borderRadius={0.5} backgroundColor="brand" {...lineProps} />
    </CoreView>
  );
}

/** What the finger takes hold of. */
export function ExchangeTradingHoursThumb() {
  const { brand, white } = useColors();
  return (
    <Svg width={19} height={30}>
      <Path d="M9.5 0L19 10.8V28a2 2 0 0 1-2 2H2a2 2 0 0 1-2-2V10.8Z" fill={brand} />
      {[5, 9, 13].map((x) => (
        <Rect key={x} x={x} y={16} width={1} height={8} rx={0.5} fill={white} />
      ))}
    </Svg>
  );
}

type SelectorProps = {
  /** The row that the time stands in. */
  selectedIndex: number;
  itemHeight: number;
  text: SharedValue<string>;
};

export function Selector({ selectedIndex, itemHeight, text }: SelectorProps) {
  const { text1 } = useColors();
  const languageCode = useTranslationLanguageCode();
  const top = selectedIndex * itemHeight;
  return (
    <CoreView width={60} flex={1} alignItems="center">
      <SelectorLine containerProps={{ height: Math.max(0, top - 5), marginBottom: 10 + itemHeight }} />
      <SelectorLine containerProps={{ flex: 1 }} />
      <ExchangeTradingHoursThumb />
      <CoreView position="absolute" top={top} left={0} right={0} height={itemHeight} alignItems="center" pointerEvents="none">
        <Icon name="arrow-indicator" size={14} color="icon" marginTop={8} />
        <AnimatedValueText
          text={text}
          style={{
            ...getFontPropertiesForSizeAndWeight(12, 500, true, languageCode),
            width: 60,
            height: 14,
            marginTop: 8,
            textAlign: 'center',
            color: text1,
          }}
        />
      </CoreView>
    </CoreView>
  );
}

/** Lies over the days' lines and can be drawn along them, to see which session a time of day falls into. */
export function TradingHoursTimeSelector({ selectedIndex, itemHeight }: Omit<SelectorProps, 'text'>) {
  const { start, margins } = TradingHoursTrack;
  const width = Math.max(1, useContainerDimensions().width - margins);
  const [now] = useState(() => getMinutesSinceDayStart(ServerTime.date()) / (MinutesInDay - 1));
  const position = useSharedValue(start + now * width);
  const grip = useSharedValue(0);
  const text = useDerivedValue(() => convertPositionToTime(position.value, width, start));
  const drag = usePanGesture({
    [touchAction]: 'pan-y',
    activeOffsetX: [-4, 4],
    failOffsetY: [-14, 14],
    onActivate() {
      grip.value = position.value;
    },
    onUpdate({ translationX }) {
      position.value = Math.min(start + width, Math.max(start, grip.value + translationX));
    },
  });
  const style = useAnimatedStyle(() => ({ transform: [{ translateX: position.value - 30 }] }));
  return (
    <GestureDetector gesture={drag}>
      <Animated.View style={[{ position: 'absolute', left: 0, top: 0, bottom: -34, width: 60 }, style]}>
        <Selector selectedIndex={selectedIndex} itemHeight={itemHeight} text={text} />
      </Animated.View>
    </GestureDetector>
  );
}
