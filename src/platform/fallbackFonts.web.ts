/*
 * Names a browser's fallback fonts, with a leading comma to follow the typeface.
 */
import type * as phone from './fallbackFonts';

export const fallbackFonts: typeof phone.fallbackFonts = ', system-ui, sans-serif';
