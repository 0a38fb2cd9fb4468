/** What a style names after the typeface, for while it is missing. */
export const fallbackFonts: string = '';
