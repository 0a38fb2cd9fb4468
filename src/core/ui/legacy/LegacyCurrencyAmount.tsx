import type { SignDisplay } from '@/core/l10n/platformNumberFormatter';
import { FittingText } from '@/platform/FittingText';
import { growWithFontScale } from '@/platform/fontScale';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { type AmountSegment, type CurrencyAmountProps, useAmountSegments } from '../CurrencyAmount';
import { getLetterSpacingForFontSize } from '../fonts';
import { useFontScale } from '../fontScale';
import type { ColorName } from '../palettes';
import { type ScalingThresholds, scaleFontSize } from '../scaleFontSize';
import { useColors } from '../theme';

export const CurrentAmountConfig = {
  'title-max': { fontSize: 42, smallFontSize: 24, lineHeight: 56.67 },
  'extra-large': { fontSize: 34, smallFontSize: 22, lineHeight: 44 },
  title: { fontSize: 27, smallFontSize: 19, lineHeight: 36 },
  'title-lite': { fontSize: 20, smallFontSize: 15, lineHeight: 28 },
} as const;

type Props = Omit<CurrencyAmountProps, 'color' | 'signDisplay'> & {
  size: keyof typeof CurrentAmountConfig;
  color?: ColorName;
  sign?: SignDisplay;
  scalingThresholds?: ScalingThresholds;
  /** Keeps the line's height when a long text makes the font smaller. */
  fixedHeight?: boolean;
  /** The last digits of a price, drawn small. */
  insignificantDigits?: number;
  /** The currency in the size of the number, as lists show prices. */
  lowercaseOnly?: boolean;
};

/** Cuts the last digits off the number; what isn't a digit goes with the digit before it. */
export function splitInsignificantDigits(
  segments: readonly AmountSegment[],
  count: number,
): (AmountSegment & { isInsignificant?: boolean })[] {
  const last = segments.findLastIndex(({ isSymbol }) => !isSymbol);
  const { text = '' } = segments[last] ?? {};
  let at = text.length;
  for (let left = count; left > 0 && at > 0; at--) if (/\d/.test(text[at - 1]!)) left--;
  if (at === text.length) return [...segments];
  return segments.flatMap((segment, index) =>
    index === last
      ? [
          { isSymbol: false, text: text.slice(0, at) },
          { isSymbol: false, text: text.slice(at), isInsignificant: true },
        ]
      : [segment],
  );
}

/** The older large amount. */
export function LegacyCurrencyAmount({
  size,
  color = 'text1',
  sign,
  scalingThresholds,
  fixedHeight,
  insignificantDigits = 0,
  lowercaseOnly,
  style,
  testID,
  ...amount
}: Props) {
  const colors = useColors();
  const fontScale = useFontScale();
  const segments = splitInsignificantDigits(useAmountSegments({ ...amount, signDisplay: sign }), insignificantDigits);
  const length = segments.reduce((sum, { text }) => sum + text.length, 0);
  const { fontSize, smallFontSize, lineHeight } = CurrentAmountConfig[size];
  const scaled = scaleFontSize(fontSize, length, scalingThresholds);
  const height = fixedHeight ? lineHeight : (lineHeight * scaled) / fontSize;
  return (
    <CoreView minHeight={height * fontScale} justifyContent="center" {...{ style, testID }}>
      {length > 0 && (
        <FittingText style={growWithFontScale({ lineHeight: height })}>
          {segments.map(({ isSymbol, isInsignificant, text }, index) => {
            const segmentSize = isInsignificant || (isSymbol && !lowercaseOnly) ? (smallFontSize * scaled) / fontSize : scaled;
            return (
              <CoreText.Master
                key={index}
                color={colors[color]}
                weight={isSymbol ? 500 : 420}
                fontSize={segmentSize}
                letterSpacing={getLetterSpacingForFontSize(segmentSize)}
                lineHeight="inherited"
                monospacedDigits
              >
                {text}
              </CoreText.Master>
            );
          })}
        </FittingText>
      )}
    </CoreView>
  );
}
