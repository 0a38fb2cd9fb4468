import { memo, useMemo } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import type { NumberPart, SignDisplay } from '@/core/l10n/platformNumberFormatter';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { FittingText } from '@/platform/FittingText';
import { CoreText } from './CoreText';
import { CoreView, type CoreViewProps } from './CoreView';
import { type FontWeight, getFontPropertiesForSizeAndWeight } from './fonts';
import type { Paint } from './palettes';
import { Skeleton } from './Skeleton';
import { readColor } from './theme';

type Font = { fontSize: number; fontWeight: FontWeight };
type Preset = { textPreset: { currency: Font; amount: Font }; height: number; marginVertical: number };

export const CurrencyAmountPresets = {
  Large: {
    textPreset: { currency: { fontSize: 24, fontWeight: 600 }, amount: { fontSize: 42, fontWeight: 420 } },
    height: 59,
    marginVertical: -7,
  },
  ExtraLarge: {
    textPreset: { currency: { fontSize: 24, fontWeight: 600 }, amount: { fontSize: 48, fontWeight: 420 } },
    height: 67,
    marginVertical: -8,
  },
} satisfies Record<string, Preset>;

export type CurrencyAmountProps = {
  value?: number | null;
  currency: string | undefined;
  /** Both the least and the most decimals. */
  precision?: number;
  signDisplay?: SignDisplay;
  color?: Paint;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

export type AmountSegment = { isSymbol: boolean; text: string };

/** The currency's symbol, with the space beside it, apart from the number. */
export function splitAmount(parts: readonly NumberPart[]): AmountSegment[] {
  const segments: AmountSegment[] = [];
  for (const [index, { type, value }] of parts.entries()) {
    const isBesideSymbol = parts[index - 1]?.type === 'currency' || parts[index + 1]?.type === 'currency';
    const isSymbol = type === 'currency' || (type === 'literal' && isBesideSymbol);
    const last = segments.at(-1);
    if (last?.isSymbol === isSymbol) last.text += value;
    else segments.push({ isSymbol, text: value });
  }
  return segments;
}

export function useAmountSegments({ value, currency, precision, signDisplay }: CurrencyAmountProps): AmountSegment[] {
  const languageCode = useTranslationLanguageCode();
  return useMemo(() => {
    if (value == null) return [];
    const digits = precision === undefined ? {} : { minimumFractionDigits: precision, maximumFractionDigits: precision };
    const formatter = NumberFormatters.localised.currency.custom(languageCode, currency, {
      ...digits,
      ...(signDisplay && { signDisplay }),
    });
    return splitAmount(formatter.formatToParts(value));
  }, [languageCode, value, currency, precision, signDisplay]);
}

export const CurrencyAmountBase = memo(function CurrencyAmountBase({
  textPreset,
  height,
  marginVertical,
  color,
  style,
  testID,
  ...amount
}: CurrencyAmountProps & Preset) {
  const ink = readColor(color ?? 'text1');
  const segments = useAmountSegments(amount);
  const [symbolStyle, numberStyle] = useMemo((): TextStyle[] => {
    const { currency, amount: number } = textPreset;
    return [
      { ...getFontPropertiesForSizeAndWeight(currency.fontSize, currency.fontWeight), color: ink },
      { ...getFontPropertiesForSizeAndWeight(number.fontSize, number.fontWeight, true), letterSpacing: -1, color: ink },
    ];
  }, [textPreset, ink]);
  return (
    <CoreView width="100%" justifyContent="center" {...{ height, marginVertical, style, testID }}>
      {segments.length > 0 && (
        <FittingText>
          {segments.map(({ isSymbol, text }, index) => (
            // It is as large as its place.
            <CoreText.Master key={index} allowFontScaling={false} lineHeight="inherited" style={isSymbol ? symbolStyle : numberStyle}>
              {text}
            </CoreText.Master>
          ))}
        </FittingText>
      )}
    </CoreView>
  );
});

/** A large amount of money, its currency smaller. */
export const CurrencyAmount = {
  Large: (props: CurrencyAmountProps) => <CurrencyAmountBase {...props} {...CurrencyAmountPresets.Large} />,
  ExtraLarge: (props: CurrencyAmountProps) => <CurrencyAmountBase {...props} {...CurrencyAmountPresets.ExtraLarge} />,
};

type SkeletonProps = Pick<CoreViewProps, 'width'> & { marginTop?: number; marginBottom?: number };

const createSkeleton = ({ height, marginVertical }: Preset, boneWidth: number, boneHeight: number) =>
  function AmountSkeleton({ width = boneWidth, marginTop = 0, marginBottom = 0 }: SkeletonProps) {
    const margin = (height - boneHeight) / 2 + marginVertical;
    return (
      <CoreView justifyContent="center" marginTop={margin + marginTop} marginBottom={margin + marginBottom}>
        <Skeleton.Bone width={width} height={boneHeight} />
      </CoreView>
    );
  };

/** Takes just the room of the amount that is loading. */
export const CurrencyAmountSkeleton = {
  Large: createSkeleton(CurrencyAmountPresets.Large, 200, 36),
  ExtraLarge: createSkeleton(CurrencyAmountPresets.ExtraLarge, 227, 41),
};
