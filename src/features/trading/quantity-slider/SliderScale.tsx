import { memo, useState } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useFontScale } from '@/core/ui/fontScale';
import { ThumbWidth } from '@/core/ui/slider/CoreSliderThumb';
import { useColors } from '@/core/ui/theme';
import { uniq } from '@/core/util/collections';
import { type SliderStep, getSliderRawValue } from '@/core/util/sliderSteps';
import { dismissKeyboard } from '@/platform/keyboard';

export type ScaleStop = { value: number; /** Of the track, from 0 to 1. */ position: number; isMaximum: boolean };

/** A few steps to press on: the least, the most that can be had, and round ones between them. */
export function getScaleStops(steps: readonly SliderStep[], maxAmount: number): ScaleStop[] {
  const last = steps.length - 1;
  const least = steps.findIndex(({ value }) => value > 0);
  const most = steps.findLastIndex(({ value }) => value <= maxAmount);
  if (last < 1 || least < 0 || most < least) return [];
  /** 300 has one, 350 two. */
  const getDigits = (index: number) =>
    String(steps[index]!.value)
      .replace('.', '')
      .replace(/^0+|0+$/g, '').length;
  const getRoundest = (index: number) =>
    [index, index + 1, index - 1, index + 2, index - 2].reduce((best, near) => (getDigits(near) < getDigits(best) ? near : best));
  const between = [0.25, 0.5, 0.75].map((share) => Math.round(share * most)).filter((index) => index - 2 > least && index + 2 < most);
  return uniq([least, ...between.map(getRoundest), most]).map((index) => ({
    value: steps[index]!.value,
    position: index / last,
    isMaximum: index === most,
  }));
}

const MARGIN = 20;
/** Of a digit in the labels' usual size. */
const DIGIT_WIDTH = 7.5;
const LABEL_GAP = 8;

type Props = {
  steps: readonly SliderStep[];
  stops: readonly ScaleStop[];
  chosen: ScaleStop | undefined;
  /** How the most that can be had is called. */
  maximumText: string;
  format: (value: number) => string;
  onChange: (value: number) => void;
  /** A line on the track. */
  mark?: { value: number; text: string };
};

/** Stands under a slider and names some of its steps. */
export const SliderScale = memo(function SliderScale({ steps, stops, chosen, maximumText, format, onChange, mark }: Props) {
  const colors = useColors();
  const [width, setWidth] = useState(0);
  const digitWidth = DIGIT_WIDTH * useFontScale();
  const getCentre = (position: number) => ThumbWidth / 2 + position * (width - ThumbWidth);
  const markPosition = mark && steps.length > 1 ? getSliderRawValue(steps, mark.value) / (steps.length - 1) : 0;

  /** Where the label before it ends: one that would touch it is left out. */
  let end = -Infinity;
  const labels = stops.flatMap((stop, index, all) => {
    const text = stop.isMaximum ? maximumText : format(stop.value);
    const textWidth = text.length * digitWidth;
    const left = Math.min(width - textWidth, Math.max(0, getCentre(stop.position) - textWidth / 2));
    const next = all.at(-1)!;
    const isBeforeLast = stop !== next;
    const lastLeft = Math.min(width - maximumText.length * digitWidth, getCentre(next.position) - (maximumText.length * digitWidth) / 2);
    if (left < end + LABEL_GAP || (isBeforeLast && left + textWidth + LABEL_GAP > lastLeft)) return [];
    end = left + textWidth;
    return [{ ...stop, text, left: left - LABEL_GAP / 2, width: textWidth + LABEL_GAP, key: index }];
  });
  return (
    <CoreView height={44} marginTop={-12} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {/* What there is to press reaches into the page's margins, and no further: it would scroll. */}
      <CoreView position="absolute" top={0} bottom={0} left={-MARGIN} right={-MARGIN} overflow="hidden">
        {width > 0 &&
          labels.map(({ key, text, left, width: labelWidth, value: stopValue }) => {
            const Text = stopValue === chosen?.value ? CoreText.FinePrintStrong : CoreText.FinePrint;
            return (
              <CoreView
                key={key}
                position="absolute"
                left={MARGIN + left}
                width={labelWidth}
                height={44}
                alignItems="center"
                justifyContent="center"
                onPress={() => {
                  // A field that is typed into keeps its own text.
                  dismissKeyboard();
                  onChange(stopValue);
                }}
                aria-pressed={stopValue === chosen?.value}
                testID={`scale-stop-${key}`}
              >
                <Text monospacedDigits numberOfLines={1} color={stopValue === chosen?.value ? colors.text1 : colors.text2}>
                  {text}
                </Text>
              </CoreView>
            );
          })}
      </CoreView>
      {mark && width > 0 && markPosition > 0.03 && markPosition < 0.97 && (
        <CoreView position="absolute" top={-62} left={0} right={0} height={44} pointerEvents="none">
          <CoreView
            position="absolute"
            left={getCentre(markPosition) - 1}
            top={20}
            width={2}
            height={22}
            borderRadius={1}
            backgroundColor="strongStroke"
          />
          <CoreText.FinePrint
            monospacedDigits
            numberOfLines={1}
            color="text2"
            style={{
              position: 'absolute',
              // Larger letters grow away from the line.
              bottom: 24,
              left: Math.min(
                width - mark.text.length * digitWidth,
                Math.max(0, getCentre(markPosition) - (mark.text.length * digitWidth) / 2),
              ),
            }}
          >
            {mark.text}
          </CoreText.FinePrint>
        </CoreView>
      )}
    </CoreView>
  );
});
