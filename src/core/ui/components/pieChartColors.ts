import Color from 'color';
import type { ColorCode } from '../palettes';
import { useThemeContentType } from '../theme';

type ContentType = 'dark' | 'light';

/** By what is drawn on the theme: the pie itself is content. */
export const PieChartColors: Readonly<Record<ContentType, readonly ColorCode[]>> = {
  light: ['#29aaf5', '#dc3df8', '#8235ff', '#3edae9', '#f65b3e', '#eaba53', '#64c168', '#f49169', '#af6abc', '#704bb1', '#0776b5'],
  dark: ['#0b9ef3', '#dd62f3', '#7730e8', '#69dae5', '#fd775e', '#ef9ee6', '#78cd7b', '#e5a287', '#ba63ca', '#6e4ea1', '#0776b5'],
};

/** Of the slice at that place. Past the eleventh the same colours come again, a little darker and then lighter. */
export function getPieChartColor(contentType: ContentType, index: number): ColorCode {
  const palette = PieChartColors[contentType];
  const color = palette[index % palette.length]!;
  const round = index / palette.length;
  const change = round >= 1 && round < 2 ? -1.2 * round : round >= 2 && round < 5 ? 1.2 * (round - 2) : 0;
  if (change === 0) return color;
  const hsv = Color(color).hsv();
  return hsv
    .value(Math.min(100, Math.max(0, hsv.value() + change)))
    .rgb()
    .string() as ColorCode;
}

export const usePieChartColor = (index: number): ColorCode => getPieChartColor(useThemeContentType(), index);
