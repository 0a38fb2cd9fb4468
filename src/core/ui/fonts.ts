import type { TextStyle } from 'react-native';
import { z } from 'zod';
import { fallbackFonts } from '@/platform/fallbackFonts';

const FONT_WEIGHTS = [350, 400, 420, 450, 500, 600] as const;
export const FontWeightSchema = z.union(FONT_WEIGHTS.map((weight) => z.literal(weight)));
export type FontWeight = (typeof FONT_WEIGHTS)[number];

export type FontVariant = NonNullable<Exclude<TextStyle['fontVariant'], string>>[number];

export const DefaultFontVariants: readonly FontVariant[] = [];
/** None of the languages so far needs other letter shapes than the typeface has. */
export const LanguageSpecificStylisticSets: Readonly<Record<string, readonly FontVariant[]>> = {};

export const getFontFamilyForWeight = (weight: FontWeight): string => `ZelvioSans${weight}${fallbackFonts}`;

/** Small text needs air, large text less of it. */
export function getLetterSpacingForFontSize(fontSize: number): number {
  if (fontSize >= 28) return -0.022 * fontSize;
  if (fontSize >= 20) return -0.35;
  if (fontSize >= 17) return -0.2;
  if (fontSize >= 15) return -0.1;
  return 0;
}

export function getDefaultFontVariants(
  monospacedDigits: boolean | undefined,
  languageCode: string | undefined,
  base: readonly FontVariant[] = DefaultFontVariants,
): { fontVariant: FontVariant[] } {
  return {
    fontVariant: [
      ...base,
      ...(LanguageSpecificStylisticSets[languageCode ?? ''] ?? []),
      ...(monospacedDigits ? (['tabular-nums'] as const) : []),
    ],
  };
}

export function getFontPropertiesForWeight(weight: FontWeight, monospacedDigits?: boolean, languageCode?: string) {
  return { fontFamily: getFontFamilyForWeight(weight), ...getDefaultFontVariants(monospacedDigits, languageCode) };
}

export function getFontPropertiesForSizeAndWeight(fontSize: number, weight: FontWeight, monospacedDigits?: boolean, languageCode?: string) {
  return {
    fontSize,
    letterSpacing: getLetterSpacingForFontSize(fontSize),
    ...getFontPropertiesForWeight(weight, monospacedDigits, languageCode),
  };
}

const STYLISTIC_SETS =
  'one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen eighteen nineteen twenty'.split(
    ' ',
  );

/** The typeface's own names of the variants, quoted as style sheets take them. */
export function getFontFeatureSettingsFromVariants(variants: readonly string[] | undefined): string[] {
  return (variants ?? []).map((variant) => {
    const set = STYLISTIC_SETS.indexOf(variant.replace('stylistic-', '')) + 1;
    return set > 0 ? `"ss${String(set).padStart(2, '0')}"` : '"tnum"';
  });
}

/** @public */
export function calculateWebFontSizeForWidth(): never {
  throw new Error("calculateWebFontSizeForWidth is not supported on 'android'");
}
