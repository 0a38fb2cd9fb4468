import selection from '~/assets/icons/selection.json';

/** The same icons as a font, for what can draw only text. @public */
export const icomoon: number = require('~/assets/icons/icomoon.ttf');

const glyphMap: Readonly<Record<string, number>> = Object.fromEntries(
  selection.icons.map(({ properties }) => [properties.name, properties.code]),
);

/** @public */
export const getIcomoonFontFamily = (): string => selection.metadata.name;
export const getIcomoonGlyphMap = () => glyphMap;
