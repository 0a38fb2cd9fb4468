/*
 * Builds the table of account logos: for each name a width, a height and a function that draws the
 * picture from a theme's colours. The widths table decides which pictures there are; its form
 * names choose between the upright layout and the one in a row, with or without the brand's mark.
 * Both layouts set the same emblem beside or above the account's name, which is turned into
 * outlines with the font read here on loading. The font's path is relative, so the script must be
 * started from the root of the repo.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { mark } from './brand.mjs';
import { box, dot, group, shape, stroke } from './shapes.mjs';

const opentype = createRequire(import.meta.url)('opentype.js');
const file = readFileSync('assets/fonts/ZelvioSans600.ttf');
/**
 * A Buffer can be a window onto a larger block of memory. Cutting by its offset and length gives
 * the parser the font's bytes and nothing around them.
 */
const font = opentype.parse(file.buffer.slice(file.byteOffset, file.byteOffset + file.byteLength));

/** Words as outlines, since a picture has no typeface. */
const words = (text, x, y, size, color, anchor = 'start') => {
  const glyphs = [...text].map((letter) => font.charToGlyph(letter));
  // Each letter takes its advance less 0.012 em, which sets the words a little tighter. An advance
  // of 600 in 1000 units at size 18 gives (0.6 - 0.012) * 18 = 10.584.
  const widths = glyphs.map((glyph) => (glyph.advanceWidth / font.unitsPerEm - 0.012) * size);
  let left = anchor === 'middle' ? x - widths.reduce((sum, width) => sum + width, 0) / 2 : x;
  const paths = glyphs.map((glyph, index) => {
    const path = glyph.getPath(left, y, size).toPathData(2);
    // Moves the pen on for the next letter, so the glyphs must be gone through in order.
    left += widths[index];
    return path;
  });
  return shape(paths.join(''), color);
};

const line = (d) => stroke(d, '#FFFFFF', 3);

/** Each kind of account has a colour and a sign, drawn in a square of 34. */
const accounts = {
  invest: ['Invest', ['#6E64F1', '#4A3FE0'], line('M9 23.5C18 23.5 16 10.5 25 10.5')],
  'stocks-isa': ['Stocks ISA', ['#23A87C', '#08805A'], line('M10.5 24V19.500M17 24V14.500M23.5 24V9.5')],
  'cash-isa': ['Cash ISA', ['#5B82E6', '#3F64C9'], line('M10 12a7 3 0 0 0 14 0a7 3 0 0 0 -14 0V22a7 3 0 0 0 14 0V12M10 17a7 3 0 0 0 14 0')],
  sipp: ['Pension', ['#F5B243', '#E08A17'], line('M8 23H26M11 18a6 6 0 0 1 12 0M17 7.500V8.500M9.5 11L10 11.500M24.5 11L24 11.5')],
  cfd: ['CFD', ['#4A5168', '#2B3042'], line('M12.5 24V11M8.5 14.500L12.5 10.500L16.5 14.500M21.5 10V23M17.5 19.500L21.5 23.500L25.5 19.5')],
  crypto: ['Crypto', ['#A877E0', '#8250C0'], line('M17 8L25 12.500V21.500L17 26L9 21.500V12.500z') + dot(17, 17, 2.5, '#FFFFFF')],
};

const emblem = ([, [from, to], sign]) =>
  `<defs><linearGradient id="account" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>${box(0, 0, 34, 34, 11, 'url(#account)')}${sign}`;

/** The longer form begins with the brand's mark. */
const horizontal = (account, withMark) => (t) =>
  (withMark ? mark(2, 6, 22, t.brand, t.logoCoin) + box(35, 6, 1.5, 22, 0.75, t.logoLine) : '') +
  group(`translate(${withMark ? 45 : 0} 0)`, emblem(account), words(account[0], 42, 23.3, 18, t.logoText));

/**
 * The emblem is 34 * 0.94 = 31.96 wide, and half of that is taken from the middle: at a width of
 * 69 it starts at 34.5 - 15.98 = 18.52. CFD, with just 32, barely holds it and gets smaller
 * letters.
 */
const vertical = (account, width) => (t) =>
  group(`translate(${width / 2 - 17 * 0.94} 0) scale(0.94)`, emblem(account)) +
  words(account[0], width / 2, 53, account[0] === 'CFD' ? 14.5 : 16, t.logoText, 'middle');

/**
 * A form that is left out for an account yields no picture. The big widths hold after scaling: 301
 * for the cash ISA is about 170.6 in the units it is drawn in, close to the 169 of its small form.
 */
const widths = {
  'cash-isa': { 'horizontal-big': 301, 'horizontal-small': 169, 'short-horizontal-small': 124, 'vertical-small': 69 },
  cfd: { 'horizontal-big': 219, 'horizontal-medium': 155, 'horizontal-small': 125, 'short-horizontal-small': 80, 'vertical-small': 32 },
  crypto: { 'horizontal-big': 277, 'horizontal-small': 152, 'short-horizontal-small': 107, 'vertical-small': 77.8173828125 },
  invest: { 'horizontal-big': 265, 'horizontal-medium': 155, 'horizontal-small': 149, 'short-horizontal-small': 105, 'vertical-small': 54 },
  sipp: { 'horizontal-big': 284, 'horizontal-small': 161, 'short-horizontal-small': 116, 'vertical-small': 69 },
  'stocks-isa': { 'horizontal-big': 343, 'horizontal-small': 191, 'short-horizontal-small': 146, 'vertical-small': 88 },
};

export const accountLogos = Object.fromEntries(
  Object.entries(widths).flatMap(([kind, forms]) =>
    Object.entries(forms).map(([form, width]) => {
      const account = accounts[kind];
      // Only the short forms go without the mark, and their emblem then starts at 0 instead of 45.
      const draw = horizontal(account, !form.startsWith('short'));
      return [
        `account-logo-${kind}-${form}`,
        form === 'vertical-small'
          ? [width, 59, vertical(account, width)]
          : form === 'horizontal-big'
            ? [width, 60, (t) => group(`scale(${60 / 34})`, draw(t))]
            : [width, 34, draw],
      ];
    }),
  ),
);
