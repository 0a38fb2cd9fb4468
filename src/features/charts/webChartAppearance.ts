import { useMemo } from 'react';
import { getLocaleFromLanguageCode } from '@/core/l10n/locales';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { useFontScale } from '@/core/ui/fontScale';
import type { ThemeName } from '@/core/ui/palettes';
import { useTheme } from '@/core/ui/theme';
import type { ChartAppearance, WebChartTheme } from './chartProtocol';

const themes: Readonly<Record<ThemeName, WebChartTheme>> = { light: 'aurora', dark: 'eclipse', navy: 'navy' };
export const getWebChartTheme = (theme: ThemeName): WebChartTheme => themes[theme];

export function useChartAppearance(): ChartAppearance {
  const { name, colors } = useTheme();
  const languageCode = getLocaleFromLanguageCode(useTranslationLanguageCode());
  const fontScale = useFontScale();
  return useMemo(
    () => ({
      theme: getWebChartTheme(name),
      languageCode,
      fontScale,
      colors: {
        background: colors.mainBackground,
        surface: colors.altBackground,
        text: colors.text1,
        weakText: colors.text2,
        stroke: colors.stroke,
        strongStroke: colors.strongStroke,
        icon: colors.altIcon,
        brand: colors.brand,
        onBrand: name === 'light' ? colors.white : colors.invertedText,
        highlight: colors.highlightBrand,
        positive: colors.positive,
        negative: colors.negative,
        inverted: colors.invertedBackground,
        onInverted: colors.invertedText,
        skeleton: colors.skeleton,
      },
    }),
    [name, colors, languageCode, fontScale],
  );
}
