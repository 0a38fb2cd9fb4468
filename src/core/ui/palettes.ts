import { z } from 'zod';

export const ThemeNameSchema = z.enum(['light', 'dark', 'navy']);
export type ThemeName = z.infer<typeof ThemeNameSchema>;

const light = {
  mainBackground: '#FFFFFF',
  altBackground: '#F4F5F8',
  lightBackground: '#FAFAFC',
  widgetBackground: '#FFFFFF',
  invertedBackground: '#12151D',
  /** For full surfaces in the brand's colour, with `white` on them: as deep in a dark theme. */
  brandBackground: '#4A3FE0',
  overlayBackground: 'rgba(255, 255, 255, 0.92)',
  overlay: 'rgba(15, 19, 32, 0.46)',
  hover: 'rgba(18, 21, 29, 0.04)',
  skeleton: '#E8EAF0',

  text1: '#12151D',
  text2: '#646B7C',
  invertedText: '#FFFFFF',
  icon: '#12151D',
  altIcon: '#868DA0',
  underlineNeutral: '#B9BECB',

  stroke: '#E5E7EE',
  strongStroke: '#8D95A8',
  lightStroke: '#EFF0F5',
  overlayStroke: 'rgba(18, 21, 29, 0.08)',
  /** Where a shadow can't be seen, a line takes its place. */
  shadowSubstituteStroke: 'rgba(0, 0, 0, 0)',

  brand: '#4A3FE0',
  highlightBrand: '#EFEEFD',
  positive: '#067A55',
  highlightPositive: '#E7F6F0',
  negative: '#C72847',
  highlightNegative: '#FDECEF',
  warning: '#A84F08',
  highlightWarning: '#FDF3E4',
  amber: '#E99A1C',
  dusk: '#7F50BC',
  overnight: '#3F64C9',
  highlightOvernight: '#EBF0FC',
  highlightNeutral: '#EFF0F5',

  white: '#FFFFFF',
  black: '#000000',
  transparent: 'rgba(0, 0, 0, 0)',
} satisfies Record<string, ColorCode>;

/** As a style takes it. */
export type ColorCode = `#${string}` | `rgb${string}`;
export type ColorName = keyof typeof light;
export type Palette = Record<ColorName, ColorCode>;
/** What texts and views take: a colour of the theme by its name, or any other. */
export type Paint = ColorName | ColorCode;

const dark: Palette = {
  ...light,
  mainBackground: '#0F1117',
  altBackground: '#171A22',
  lightBackground: '#13151C',
  widgetBackground: '#1F2430',
  invertedBackground: '#F5F6FA',
  overlayBackground: 'rgba(23, 26, 34, 0.92)',
  overlay: 'rgba(3, 4, 8, 0.64)',
  hover: 'rgba(255, 255, 255, 0.05)',
  skeleton: '#2C3241',

  text1: '#F3F4F8',
  text2: '#989FB1',
  invertedText: '#12151D',
  icon: '#F3F4F8',
  altIcon: '#7D8498',
  underlineNeutral: '#4E5568',

  stroke: '#262A36',
  strongStroke: '#5A6277',
  lightStroke: '#1E212B',
  overlayStroke: 'rgba(255, 255, 255, 0.1)',
  shadowSubstituteStroke: '#262A36',

  brand: '#9188FF',
  highlightBrand: '#211F42',
  positive: '#3CC693',
  highlightPositive: '#102E26',
  negative: '#FF7189',
  highlightNegative: '#3A1A23',
  warning: '#F3A94A',
  highlightWarning: '#35260F',
  amber: '#F5B041',
  dusk: '#B794EA',
  overnight: '#86A4F8',
  highlightOvernight: '#1A2440',
  highlightNeutral: '#20232E',
};

const navy: Palette = {
  ...dark,
  mainBackground: '#0B1430',
  altBackground: '#111C3E',
  lightBackground: '#0E1838',
  widgetBackground: '#1A2A57',
  overlayBackground: 'rgba(17, 28, 62, 0.92)',
  overlay: 'rgba(3, 7, 22, 0.64)',
  skeleton: '#27386F',
  text2: '#9CA9CF',
  altIcon: '#8492BD',
  underlineNeutral: '#4A5A8C',
  stroke: '#213060',
  strongStroke: '#5468A3',
  lightStroke: '#182550',
  shadowSubstituteStroke: '#213060',
  highlightBrand: '#22245E',
  highlightNeutral: '#1A2852',
  highlightOvernight: '#1A2C60',
};

/** `contentType` is the colour of what is drawn on the theme: dark content on the light one. */
export type Theme = { name: ThemeName; contentType: 'dark' | 'light'; colors: Palette };

export const ThemesByName: Record<ThemeName, Theme> = {
  light: { name: 'light', contentType: 'dark', colors: light },
  dark: { name: 'dark', contentType: 'light', colors: dark },
  navy: { name: 'navy', contentType: 'light', colors: navy },
};
