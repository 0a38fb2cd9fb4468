/*
 * Shows how far a value has moved from an older one, as a percentage or as an amount with the
 * percentage behind it. Two factories take a preset of text style, icon and spacing and return a
 * component; each works out the deviation, formats it and leaves the drawing to ChangeRow.
 * Matching skeletons reserve the same line height while the values are on their way.
 */
import type { ReactNode } from 'react';
import { useNumberFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { CoreText, type CoreTextProps, type LineHeightFamily, getLineHeight, withCompact } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { type Deviation, calculateDeviation } from './calculateDeviation';

const DeviationPercentTextPresets = { neutralColorName: 'text2' } as const;

/**
 * Neutral has no entry, so a direction has to be checked before it is looked up here.
 */
const IconNameByPercentDirection = {
  small: { up: 'diagonal-up-width-thick-size-small', down: 'diagonal-down-width-thick-size-small' },
  medium: { up: 'diagonal-up-width-thin-size-large', down: 'diagonal-down-width-thin-size-large' },
  large: { up: 'diagonal-up-width-thick-size-large', down: 'diagonal-down-width-thick-size-large' },
} as const;

/**
 * What tells one variant from another. The gap lies between the arrow, the text and the suffix
 * alike.
 */
type Preset = {
  Text: (props: CoreTextProps) => ReactNode;
  iconSet: keyof typeof IconNameByPercentDirection;
  iconSize: number;
  gap: number;
};
type Values = { newValue: number | undefined; oldValue: number | undefined; testID?: string };

/** The arrow and the colour say the direction; the text has no sign, but for a screen reader. */
type RowProps = { deviation: Deviation; preset: Preset; text: string; suffix?: string; testID?: string };

function ChangeRow({ deviation, preset, text, suffix, testID }: RowProps) {
  const colors = useColors();
  const { Text, iconSet, iconSize, gap } = preset;
  const { direction, colorName, percent } = deviation;
  // The label needs its own formatter, since the visible text comes without a sign. A fall of
  // 1.25% shows a down arrow and 1.25%, while the label keeps the minus; zero gets no sign.
  const formatSigned = usePercentFormatter('const-precision', 2, 'exceptZero');
  return (
    <CoreRow gap={gap}>
      {direction !== 'neutral' && <Icon name={IconNameByPercentDirection[iconSet][direction]} size={iconSize} color={colorName} />}
      <Text color={colors[colorName]} monospacedDigits numberOfLines={1} aria-label={formatSigned(percent)} testID={testID}>
        {text}
      </Text>
      {suffix && (
        <CoreText.DescriptionLight plain color="text2" lineHeight="compact" numberOfLines={1} flexShrink={1}>
          {suffix}
        </CoreText.DescriptionLight>
      )}
    </CoreRow>
  );
}

/**
 * Call it at module level, as below. Called during a render it would make a new component type
 * each time, and React would mount the text afresh instead of updating it.
 */
const createPercentText = (preset: Preset) =>
  function PercentText({ newValue, oldValue, testID }: Values) {
    // No deviation comes out of values that can't be compared, and then a blank stands in for the
    // text. The colour name passed here is for a move that is neutral.
    const deviation = calculateDeviation(newValue, oldValue, DeviationPercentTextPresets.neutralColorName);
    const format = usePercentFormatter('const-precision', 2, 'never');
    // The line keeps its height.
    if (!deviation) return <preset.Text testID={testID}> </preset.Text>;
    return <ChangeRow deviation={deviation} preset={preset} text={format(deviation.percent)} testID={testID} />;
  };

/** How far a price has moved, in percent. */
export const DeviationPercentText = {
  CaptionStrong: createPercentText({ Text: CoreText.CaptionStrong, iconSet: 'small', iconSize: 8, gap: 3 }),
  CaptionStrongCompact: createPercentText({ Text: withCompact(CoreText.CaptionStrong), iconSet: 'small', iconSize: 8, gap: 3 }),
  DescriptionStrongCompact: createPercentText({ Text: withCompact(CoreText.DescriptionStrong), iconSet: 'medium', iconSize: 10, gap: 4 }),
  DescriptionLightCompact: createPercentText({ Text: withCompact(CoreText.DescriptionLight), iconSet: 'medium', iconSize: 10, gap: 5 }),
};

/**
 * Works like the percentage factory, but the caller chooses the decimals of the amount; the
 * percentage keeps two. A move from 100 to 102.5 with precision 2 reads 2.50 (2.50%).
 */
const createAmountText = (preset: Preset) =>
  function AmountText({ newValue, oldValue, precision, suffix, testID }: Values & { precision: number; suffix?: string }) {
    const deviation = calculateDeviation(newValue, oldValue, DeviationPercentTextPresets.neutralColorName);
    const formatAmount = useNumberFormatter('const-precision', precision, 'never');
    const formatPercent = usePercentFormatter('const-precision', 2, 'never');
    // Unlike the percentage alone, a missing deviation takes up no line here. The exit stands
    // after the formatter hooks, which have to run on each render.
    if (!deviation) return null;
    const text = `${formatAmount(deviation.value)} (${formatPercent(deviation.percent)})`;
    return <ChangeRow deviation={deviation} preset={preset} text={text} suffix={suffix} testID={testID} />;
  };

/** The same as an amount, with the percentage behind it. */
export const DeviationText = {
  DescriptionStrongCompact: createAmountText({ Text: withCompact(CoreText.DescriptionStrong), iconSet: 'large', iconSize: 10, gap: 5 }),
};

/**
 * The bone is 12 high but sits centred in a box as high as a line of the given text family. Family
 * and density have to match the text that replaces it, or the layout jumps when the values arrive.
 */
const createSkeleton = (width: number, family: LineHeightFamily, density?: 'compact') =>
  function DeviationSkeleton() {
    return (
      <CoreView height={getLineHeight(family, density)} justifyContent="center">
        <Skeleton.Bone width={width} height={12} />
      </CoreView>
    );
  };

/**
 * The names mirror those of DeviationPercentText, so a caller can pick the skeleton by the name of
 * its text.
 */
export const DeviationPercentTextSkeleton = {
  CaptionStrong: createSkeleton(46, 'Caption'),
  CaptionStrongCompact: createSkeleton(46, 'Caption', 'compact'),
  DescriptionStrongCompact: createSkeleton(58, 'Description', 'compact'),
  DescriptionLightCompact: createSkeleton(58, 'Description', 'compact'),
};

export const DeviationTextSkeleton = { DescriptionStrongCompact: createSkeleton(78, 'Description', 'compact') };
